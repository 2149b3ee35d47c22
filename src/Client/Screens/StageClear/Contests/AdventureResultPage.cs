using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;
using static Velmora.StageClearSceneConfig;

namespace Velmora;

/// <summary>
/// What a place of an adventure earned: up to three stars, one after another, then the score and gifts.
/// </summary>
public sealed class AdventureResultPage : StageClearScenePageBase, IAnimationEventTarget
{
    const string Won = "ani_AdventureMode_StageCompletedStar_03";
    const string Lost = "ani_AdventureMode_StageCompletedStar_Fail";
    const string End = "ALL_ANIMATION_END";
    const int MostGifts = 6;
    const float StarSize = 260;
    const float ScoreSeconds = 0.8f;
    const double FirstStar = 0.3;
    const double NextStar = 0.4;
    const double ScoreStart = 1.6;
    const double GiftStart = 2.3;

    readonly Label StageNameLabel = new() { Size = 40, Outline = (SKColors.White, 8) };
    readonly Shape[] StarObjects =
    [
        .. Enumerable
            .Range(0, AdventureRules.MostStars)
            .Select(static _ => AdventureStars.One(StarSize, Theme.Stars.Gold)),
    ];
    readonly Shape[] places =
    [
        .. Enumerable
            .Range(0, AdventureRules.MostStars)
            .Select(static _ => AdventureStars.One(StarSize, Theme.Marks.Track)),
    ];
    readonly MissionRewardSlot[] RewardSlots =
    [
        .. Enumerable.Range(0, MostGifts).Select(static _ => new MissionRewardSlot()),
    ];
    readonly Row RewardGrid = Row(16);
    readonly VL2NumberScrollDirection ScoreLabel = new Label { Size = 104, Color = Theme.Ink }.Counting("{0:N0}");
    readonly Shape shade = new(0, 0, Theme.Night.WithAlpha(0x90)) { Touchable = false };
    ClipPlayer Animation = null!;
    VL2ButtonDirection wayButton = null!;
    PageInitData data = null!;
    InputLock? locked;

    public override StageClearPageType CurrentPage => StageClearPageType.AdventureResultPage;

    public override void Initialize(InitDataBase initData)
    {
        data = (PageInitData)initData;
        var play = data.Play;
        if (play.StageData?.StageBase is AdventureStageBase stage)
            StageNameLabel.ApplyStageName(Object.Need<VL2LabelColorSet>(), stage.StageType, stage.StageId);
        ScoreLabel.SetValue(0);
        ScoreLabel.PlayTime = ScoreSeconds;
        int stars = play.Win ? Math.Clamp((int)play.Class, 0, StarObjects.Length) : 0;
        shade.Object.Active = !play.Win;
        var rewards = data.Parent.MakeRewardDataList();
        RewardGrid.Alpha = 0;
        for (int i = 0; i < MostGifts; i++)
        {
            RewardSlots[i].Object.Active = i < rewards.Count;
            if (i < rewards.Count)
                RewardSlots[i].OnPropertyChanged(rewards[i]);
        }

        var show = new Clip(play.Win ? Won : Lost, GiftStart + 0.5, Repeat.Hold);
        for (int i = 0; i < StarObjects.Length; i++)
        {
            StarObjects[i].Object.Active = false;
            if (!play.Win)
                (places[i].Fill, places[i].Stroke) = (null, new(8, Theme.Marks.Track));
            if (i >= stars)
                continue;
            double second = FirstStar + NextStar * i;
            show.Show(StarObjects[i], second)
                .Scale(StarObjects[i], 2.4f, 1, Ease.OutBounce, (second, second + 0.4))
                .At(second, $"STAR_{i + 1}_SOUND");
        }
        show.At(ScoreStart, () => ScoreLabel.Play(play.TotalScore))
            .Fade(RewardGrid, 0, 1, during: (GiftStart, GiftStart + 0.2));
        Animation.Add(show.AtEnd(End));
    }

    public void OnAnimationEventImpl(string text)
    {
        if (text.StartsWith("STAR_", StringComparison.Ordinal))
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Get);
        if (text != End)
            return;
        locked?.Dispose();
        EndShow();
        ScoreLabel.SetValue(data.Play.TotalScore);
        data.Parent.ShowAutoPlayOpenedPopup();
        wayButton.Object.Active = true;
    }

    protected override void Begin()
    {
        locked = InputLock.Take(this);
        IsCanSkip = true;
        Animation.Play(data.Play.Win ? Won : Lost);
    }

    protected override void Build()
    {
        this.Field();
        wayButton = ResultLook.Way("STAGECLEAR_OK", () => data.Parent.OnClickOKButton());
        var row = Row(20);
        foreach (var (place, star) in places.Zip(StarObjects))
            row.With(place.With(star));
        Object.With(
            shade.Covering(),
            ResultLook.PageCard(
                StageNameLabel.At(0, 360),
                row.At(0, 180),
                Small("STAGECLEAR_SCORE".UiLocalize()).At(0, -10),
                ScoreLabel.At(0, -84),
                RewardGrid.With(RewardSlots).At(0, -270)
            ),
            wayButton
        );
        Animation = Object.Add<ClipPlayer>();
        Animation.Needs(End);
    }
}
