/*
 * Lays out the popup as one sheet with three rows: navigation buttons and title, the web page, and
 * the address beside the button that opens it. Most controls are created with the fields, but the
 * close button needs the sheet and so comes from Build, which has to run before Created attaches
 * the click handlers.
 */
using Orrik.Host;

namespace Velmora;

// Creates the controls of the popup.
partial class NewWebViewPopup
{
    const float SheetWidth = 1400;
    const float SheetHeight = 900;
    const float FootHeight = 76;

    readonly Label titleLabel = new()
    {
        Size = Theme.FontSizes.Title,
        Color = Theme.TextColor,
        MaxWidth = 800,
    };
    readonly Label addressLabel = new()
    {
        Size = Theme.FontSizes.Small,
        Bold = false,
        Color = Theme.SecondaryTextColor,
        MaxWidth = 800,
    };
    /// <summary>
    /// Takes the sheet's width without both side paddings, and the height left by the top padding,
    /// a bottom padding equal to a side padding, the foot row and one gap.
    /// </summary>
    readonly WebViewAdaptor webview = new(
        SheetWidth - 2 * Theme.Popups.SheetPaddingSide,
        SheetHeight - Theme.Popups.SheetPaddingTop - Theme.Popups.SheetPaddingSide - FootHeight - Theme.ListGap
    );
    readonly VL2ButtonDirection backButtonObj = SubtleButton("back");
    readonly VL2ButtonDirection forwardButtonObj = SubtleButton("next");
    readonly VL2ButtonDirection refreshButton = SubtleButton("retry");
    readonly VL2ButtonDirection openButton = Button("", width: 420, height: 64).Localized("WEB_PAGE_OPEN");
    VL2ButtonDirection closeButton = null!;

    protected override void Build()
    {
        var sheet = PopupSheet(
            SheetWidth,
            SheetHeight,
            Row(Theme.Gap, Row(12, backButtonObj, forwardButtonObj, refreshButton), titleLabel),
            webview,
            Row(0, addressLabel, openButton)
                .Spread(SheetWidth - 2 * Theme.Popups.SheetPaddingSide)
                .Sized(SheetWidth - 2 * Theme.Popups.SheetPaddingSide, FootHeight)
        );
        closeButton = CloseButton(sheet);
        SetContent(sheet);
    }
}
