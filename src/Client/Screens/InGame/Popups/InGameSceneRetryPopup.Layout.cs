/*
 * Builds the card shared by the popups that offer a retry. A derived popup calls SetCard from its
 * Build with its title, its own buttons and optional content, while the retry button is created
 * and wired here. The card is kept in a field so that StartCountdown can hide it before the song
 * continues.
 */
using Orrik.Host;
using static Velmora.InGameLayout;

namespace Velmora;

partial class InGameSceneRetryPopup
{
    const float ButtonHeight = Theme.Buttons.MainHeight;
    const float ContinueButtonWidth = 420;

    readonly StageSongFrameTypeB songFrame = new();
    readonly Label scoreLabel = Text("0", 76);
    readonly InGameSceneResumeCount resumeCount = new();
    readonly VL2ButtonDirection retryButton = Button("", width: 330, height: ButtonHeight)
        .Localized("INGAME_BUTTON_AGAIN");
    /// <summary>
    /// Null until SetCard has run, so a derived Build must call it before StartCountdown can be
    /// used.
    /// </summary>
    Column card = null!;

    protected static VL2ButtonDirection CreateGiveUpButton() =>
        Button("", width: 260, height: ButtonHeight).Localized("INGAME_BUTTON_GIVE_UP");

    protected static VL2ButtonDirection CreateContinueButton() =>
        Button("", ButtonStyles.Primary, ContinueButtonWidth, ButtonHeight).Localized("INGAME_BUTTON_GO_ON");

    /// <summary>
    /// Sets the content of the popup: the song on the left, the score on the right, and the buttons below them.
    /// </summary>
    protected void SetCard(
        string titleKey,
        Component? belowScore,
        VL2ButtonDirection giveUpButton,
        VL2ButtonDirection continueButton
    )
    {
        retryButton.OnClick(OnClickRetry);
        var score = Column(6, SmallText("").Localized("INGAME_SCORE"), scoreLabel);
        var scoreColumn = belowScore == null ? score : Column(Theme.Gap, score, belowScore);
        scoreColumn.Width = ContinueButtonWidth;
        card = CreateOverlayCard(
            Title("").Localized(titleKey),
            Row(56, songFrame, scoreColumn).Padded(0, 8, 0, 20),
            Row(Theme.Gap, giveUpButton, retryButton, continueButton)
        );
        // With one argument this calls the base method, which adds the overlay and the opening and
        // closing clips.
        SetCard(card);
        // The countdown sits beside the card, not inside it, so it stays visible when HideCard
        // deactivates the card.
        Object.With(resumeCount);
    }
}
