using Orrik.Host;

namespace Velmora;

partial class NewCommonPopup
{
    // Derived classes with a layout of their own may leave these null.
    protected Label? titleLabel { get; set; }
    protected Label? contentLabel { get; set; }
    protected VL2ButtonDirection? positiveButton { get; set; }
    protected VL2ButtonDirection? negativeButton { get; set; }
    protected VL2ButtonDirection? closeButton { get; set; }

    /// <summary>Contains the title and the text. Derived classes can add further lines.</summary>
    protected Column textColumn { get; } = Column(TextGap);

    protected override void Build()
    {
        titleLabel = Title("");
        contentLabel = Message("", ContentWidth);
        negativeButton = Button("", width: Theme.Popups.ButtonWidth);
        positiveButton = Button("", ButtonStyles.Primary, Theme.Popups.ButtonWidth);
        bool isQuestion = Object.Template?.Variant == (int)BTN_TYPE.TWO_BTN; // The field 'openType' is set later.
        var card = PopupCard(
            isQuestion ? "?" : "info",
            textColumn.With(titleLabel, contentLabel),
            Row(Theme.Popups.ButtonGap, negativeButton, positiveButton)
        );
        card.Gap = GapAboveButtons;
        closeButton = CloseButton(card);
        SetContent(card);
    }

    protected override bool HasNextMessage => s_activePopups.Count > 1;
}
