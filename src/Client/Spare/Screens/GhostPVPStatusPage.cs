/*
 * Shows the score of a duel with a short scaling animation and holds back the button to the next
 * page until that has ended. Initialize fills in the score, StartAnimation plays the clip, and the
 * clip's end event comes back through OnAnimationEventImpl, which requests the unlock popups and
 * reveals the button. Build has to run before Initialize, because it creates the button that
 * Initialize hides.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Result page of a duel. Shows the score, and then popups about the contents that were unlocked.</summary>
public sealed class GhostPVPStatusPage : StageClearScenePageBase, IAnimationEventTarget
{
    const string ScoreClip = "ani_ingame_GhostPVP_result_expup_defult";
    const string EndEvent = "UserExpAniEnd";
    const float ScoreSize = 120;

    readonly Label TotalScoreLabel = Text("", ScoreSize);
    readonly AnimationPlayer animationSet = new();
    VL2ButtonDirection nextButton = null!;
    GhostPVPStatusPageInitData initData = null!;

    public override void Initialize(InitDataBase data)
    {
        initData = (GhostPVPStatusPageInitData)data;
        TotalScoreLabel.Text = $"{initData.TotalScore:N0}";
        nextButton.Object.Active = false;
    }

    public void OnAnimationEventImpl(string text)
    {
        // Events with another text are ignored, so the popups depend on the clip sending exactly
        // EndEvent.
        if (text == EndEvent)
            ShowPopups();
    }

    /// <summary>Continues with the next page.</summary>
    public void OnClickRightArrow()
    {
        OnSequenceNext();
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
    }

    protected override void StartAnimation() => animationSet.Play(ScoreClip);

    protected override void Build()
    {
        this.FillVirtualScreen();
        nextButton = ResultLayout.CreateNextButton("STAGECLEAR_NEXT", OnClickRightArrow);
        // The clip is registered under the name that StartAnimation plays. Its end event is
        // addressed to this page's Object, where OnAnimationEventImpl receives it.
        animationSet.Add(
            new Clip(ScoreClip, 0.8, Repeat.Hold)
                .Scale(TotalScoreLabel, 0.6f, 1, Ease.OutBack, (0, 0.5))
                .AtEnd(EndEvent, Object)
        );
        Object.With(
            ResultLayout.PageCard(Title("STAGECLEAR_SCORE".UiLocalize()).At(0, 160), TotalScoreLabel),
            nextButton,
            animationSet
        );
    }

    void ShowPopups()
    {
        Orrik.Foundation.Debug.Log("GhostPVPStatusPage.ShowPopups");
        initData.Parent.ShowMenuContentsUnlockPopup();
        initData.Parent.ShowSongUnlockPopup();
        initData.Parent.ShowStoryEpisodeUnlockPopup();
        // Comes last, so the player cannot move on before the three popup calls have returned.
        nextButton.Object.Active = true;
    }
}

public sealed class GhostPVPStatusPageInitData(StageClearSceneConfig parent) : PageInitData(parent)
{
    public int TotalScore { get; init; }
}
