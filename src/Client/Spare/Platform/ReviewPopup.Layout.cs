namespace Velmora;

partial class ReviewPopup
{
    const int Buttons = 3;
    const float ButtonWidth = (InnerWidth - (Buttons - 1) * Theme.Popups.ButtonGap) / Buttons;

    readonly VL2ButtonDirection cancelButton = Button("", width: ButtonWidth).Localized("REVIEW_LATER");
    readonly VL2ButtonDirection sorryButton = Button("", width: ButtonWidth).Localized("REVIEW_COMPLAIN");
    readonly VL2ButtonDirection okButton = Button("", Look.Go, ButtonWidth).Localized("REVIEW_RATE");

    protected override void Build()
    {
        var card = PopupCard(
            "star",
            Title("").Localized("REVIEW_QUESTION"),
            Row(Theme.Popups.ButtonGap, cancelButton, sorryButton, okButton)
        );
        card.Gap = ButtonsDown;
        Dress(card);
    }
}
