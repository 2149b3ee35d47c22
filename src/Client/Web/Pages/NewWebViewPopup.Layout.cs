/*
 * Lays out the sheet of the web popup: navigation buttons and title on top, the web view in the
 * middle, the address and the button for the browser at the foot. The controls exist from
 * construction on, except the close button, which Build makes from the finished sheet. Created
 * adds the click handlers, and Initialize fills in the texts.
 */
using Orrik.Host;

namespace Velmora;

partial class NewWebViewPopup
{
    const float SheetWidth = 1400;
    const float SheetHeight = 900;
    const float FootHeight = 76;

    readonly Label titleLabel = new()
    {
        Size = Theme.Text.Title,
        Color = Theme.Ink,
        MaxWidth = 800,
    };
    readonly Label addressLabel = new()
    {
        Size = Theme.Text.Small,
        Bold = false,
        Color = Theme.SoftInk,
        MaxWidth = 800,
    };
    /// <summary>
    /// Gets the height that margins, foot and gap leave: 900 - 76 = 824, less the theme's
    /// distances.
    /// </summary>
    readonly WebViewAdaptor webview = new(
        SheetWidth - 2 * Theme.Popups.SheetSide,
        SheetHeight - Theme.Popups.SheetTop - Theme.Popups.SheetSide - FootHeight - Theme.ListGap
    );
    readonly VL2ButtonDirection backButtonObj = QuietButton("back");
    readonly VL2ButtonDirection forwardButtonObj = QuietButton("next");
    readonly VL2ButtonDirection refreshButton = QuietButton("retry");
    readonly VL2ButtonDirection openButton = Button("", width: 420, height: 64).Localized("WEB_PAGE_OPEN");
    /// <summary>
    /// Null until Build has run; Created adds a handler to it, so Build must come first.
    /// </summary>
    VL2ButtonDirection closeButton = null!;

    protected override void Build()
    {
        var sheet = PopupSheet(
            SheetWidth,
            SheetHeight,
            Row(12, backButtonObj, forwardButtonObj, refreshButton, titleLabel),
            webview,
            Row(0, addressLabel, openButton)
                .Spread(SheetWidth - 2 * Theme.Popups.SheetSide)
                .Sized(SheetWidth - 2 * Theme.Popups.SheetSide, FootHeight)
        );
        closeButton = CloseButton(sheet);
        Dress(sheet);
    }
}
