using Orrik.Host;
using static Velmora.InGameLayout;

namespace Velmora;

partial class InGameSceneRetryPopup
{
    const float ButtonHeight = Theme.Buttons.MainHeight;

    readonly StageSongFrameTypeB songFrame = new();
    readonly Label scoreLabel = Text("0", 76);
    readonly InGameSceneResumeCount resumeCount = new();
    readonly VL2ButtonDirection retryButton = Button("", width: 330, height: ButtonHeight)
        .Localized("INGAME_BUTTON_AGAIN");
    Column pauseUI = null!;

    protected static VL2ButtonDirection GiveUpButton() =>
        Button("", width: 260, height: ButtonHeight).Localized("INGAME_BUTTON_GIVE_UP");

    protected static VL2ButtonDirection GoOnButton() =>
        Button("", Look.Go, 420, ButtonHeight).Localized("INGAME_BUTTON_GO_ON");

    /// <summary>The song on the left, the score on the right, and below them the ways on.</summary>
    protected void Stand(string titleKey, Component? belowScore, VL2ButtonDirection giveUp, VL2ButtonDirection goOn)
    {
        retryButton.Then(OnClickRetry);
        var score = Column(6, Small("").Localized("INGAME_SCORE"), scoreLabel);
        pauseUI = VeilCard(
            Title("").Localized(titleKey),
            Row(56, songFrame, belowScore == null ? score : Column(Theme.Gap, score, belowScore)).Padded(0, 8, 0, 20),
            Row(Theme.Gap, giveUp, retryButton, goOn)
        );
        Stand(pauseUI);
        Object.With(resumeCount);
    }
}
