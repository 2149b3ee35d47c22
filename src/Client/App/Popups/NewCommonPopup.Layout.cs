using Orrik.Host;

namespace Velmora;

partial class NewCommonPopup
{
    // A class with a layout of its own may do without any of them.
    protected Label? titleLabel { get; set; }
    protected Label? contentLabel { get; set; }
    protected VL2ButtonDirection? positiveButton { get; set; }
    protected VL2ButtonDirection? negativeButton { get; set; }
    protected VL2ButtonDirection? closeButton { get; set; }

    /// <summary>Title and text; a class with more to say adds its lines.</summary>
    protected Column textColumn { get; } = Column(TextGap);

    protected override void Build()
    {
        titleLabel = Title("");
        contentLabel = Message("", ContentWidth);
        negativeButton = Button("", width: Theme.Popups.ButtonWidth);
        positiveButton = Button("", ButtonStyles.Primary, Theme.Popups.ButtonWidth);
        var card = PopupCard(
            Object.Template?.Variant == (int)BTN_TYPE.TWO_BTN ? "?" : "info",
            textColumn.With(titleLabel, contentLabel),
            Row(Theme.Popups.ButtonGap, negativeButton, positiveButton)
        );
        card.Gap = GapAboveButtons;
        closeButton = CloseButton(card);
        SetContent(card);
    }

    protected override bool HasNextMessage => s_activePopups.Count > 1;
}
