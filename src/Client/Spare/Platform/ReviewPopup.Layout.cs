/*
 * Lays out the rating question as a card with one row of three equally wide buttons, to which
 * Created attaches the handlers that set the result.
 */
namespace Velmora;

partial class ReviewPopup
{
    const int ButtonCount = 3;
    /// <summary>
    /// Two gaps lie between three buttons, so the row fills ContentWidth exactly.
    /// </summary>
    const float ButtonWidth = (ContentWidth - (ButtonCount - 1) * Theme.Popups.ButtonGap) / ButtonCount;

    readonly VL2ButtonDirection cancelButton = Button("", width: ButtonWidth).Localized("REVIEW_LATER");
    readonly VL2ButtonDirection complainButton = Button("", width: ButtonWidth).Localized("REVIEW_COMPLAIN");
    readonly VL2ButtonDirection okButton = Button("", ButtonStyles.Primary, ButtonWidth).Localized("REVIEW_RATE");

    protected override void Build()
    {
        var card = PopupCard(
            "star",
            Title("").Localized("REVIEW_QUESTION"),
            Row(Theme.Popups.ButtonGap, cancelButton, complainButton, okButton)
        );
        card.Gap = GapAboveButtons;
        SetContent(card);
    }
}
