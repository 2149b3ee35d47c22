using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;
using static Velmora.StageClearSceneConfig;

namespace Velmora;

/// <summary>
/// Result page of an adventure stage. It reveals up to three stars one after another, and then the score and the
/// rewards.
/// </summary>
public sealed class AdventureResultPage : StageClearScenePageBase, IAnimationEventTarget
{
    const string WonClip = "ani_AdventureMode_StageCompletedStar_03";
    const string LostClip = "ani_AdventureMode_StageCompletedStar_Fail";
    const string EndEvent = "ALL_ANIMATION_END";
    const int MaxRewards = 6;
    const float StarSize = 260;
    const float ScoreSeconds = 0.8f;
    const double FirstStarTime = 0.3;
    const double StarInterval = 0.4;
    const double ScoreTime = 1.6;
    const double RewardTime = 2.3;

    readonly Label StageNameLabel = new() { Size = 40, Outline = (SKColors.White, 8) };
    readonly Shape[] StarObjects =
    [
        .. Enumerable
            .Range(0, AdventureRules.MaxStars)
            .Select(static _ => AdventureStars.Create(StarSize, Theme.Stars.GoldFrame)),
    ];
    readonly Shape[] emptyStars =
    [
        .. Enumerable
            .Range(0, AdventureRules.MaxStars)
            .Select(static _ => AdventureStars.Create(StarSize, Theme.BadgeStyles.TrackColor)),
    ];
    readonly RewardRow RewardGrid = new() { Gap = 16 };
    readonly VL2NumberScrollDirection ScoreLabel = new Label { Size = 104, Color = Theme.TextColor }.Counting("{0:N0}");
    AnimationPlayer Animation = null!;
    VL2ButtonDirection continueButton = null!;
    PageInitData data = null!;
    InputLock? inputLock;

    public override StageClearPageType CurrentPage => StageClearPageType.AdventureResultPage;

    public override void Initialize(InitDataBase initData)
    {
        data = (PageInitData)initData;
        var play = data.Play;
        if (play.StageData?.StageBase is AdventureStageBase stage)
            StageNameLabel.ApplyStageName(Object.GetOrAdd<VL2LabelColorSet>(), stage.StageType, stage.StageId);
        ScoreLabel.SetValue(0);
        ScoreLabel.PlayTime = ScoreSeconds;
        // In adventures, the class is the number of stars.
        int stars = play.Win ? Math.Clamp((int)play.Class, 0, StarObjects.Length) : 0;
        RewardGrid.Alpha = 0;
        RewardGrid.Show(data.Parent.MakeRewardDataList().Take(MaxRewards));

        var clip = new Clip(play.Win ? WonClip : LostClip, RewardTime + 0.5, Repeat.Hold);
        for (int i = 0; i < StarObjects.Length; i++)
        {
            StarObjects[i].Object.Active = false;
            if (!play.Win)
            {
                emptyStars[i].Fill = null;
                emptyStars[i].Stroke = new(8, Theme.BadgeStyles.TrackColor);
            }
            if (i >= stars)
                continue;
            double time = FirstStarTime + StarInterval * i;
            clip.Show(StarObjects[i], time)
                .Scale(StarObjects[i], 2.4f, 1, Ease.OutBounce, (time, time + 0.4))
                .At(time, $"STAR_{i + 1}_SOUND");
        }
        clip.At(ScoreTime, () => ScoreLabel.Play(play.TotalScore))
            .Fade(RewardGrid, 0, 1, during: (RewardTime, RewardTime + 0.2));
        Animation.Add(clip.AtEnd(EndEvent));
    }

    public void OnAnimationEventImpl(string text)
    {
        if (text.StartsWith("STAR_", StringComparison.Ordinal))
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Get);
        if (text != EndEvent)
            return;
        inputLock?.Dispose();
        StopFastForward();
        ScoreLabel.SetValue(data.Play.TotalScore);
        data.Parent.ShowAutoPlayOpenedPopup();
        continueButton.Object.Active = true;
    }

    protected override void StartAnimation()
    {
        inputLock = InputLock.Acquire(this);
        IsCanSkip = true;
        Animation.Play(data.Play.Win ? WonClip : LostClip);
    }

    protected override void Build()
    {
        this.FillVirtualScreen();
        continueButton = ResultLayout.CreateNextButton("STAGECLEAR_OK", () => data.Parent.OnClickOKButton());
        var starRow = Row(20);
        foreach (var (emptyStar, star) in emptyStars.Zip(StarObjects))
            starRow.With(emptyStar.With(star));
        Object.With(
            ResultLayout.PageCard(
                StageNameLabel.At(0, 360),
                starRow.At(0, 180),
                SmallText("STAGECLEAR_SCORE".UiLocalize()).At(0, -10),
                ScoreLabel.At(0, -84),
                RewardGrid.At(0, -270)
            ),
            continueButton
        );
        Animation = Object.Add<AnimationPlayer>();
        Animation.RequireEvent(EndEvent);
    }
}
