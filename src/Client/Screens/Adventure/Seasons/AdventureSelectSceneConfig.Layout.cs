using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class AdventureSelectSceneConfig
{
    const string Intro = "INTRO";
    const float CardWidth = 620;
    const float CardHeight = 820;
    const float CardX = 560;
    const float CardY = -40;
    const float Tilt = 3;
    const float NameSize = 104;
    const float NameWidth = 980;
    const float TextLeft = 96;
    const float TextTop = 236;
    const float StartWidth = 560;
    const float DotsBottom = 34;
    const int MostRewards = 3;

    readonly Image StageTexture = new();
    readonly Image leaving = new();
    readonly Image CharacterTexture = new()
    {
        Width = CardWidth - 28,
        Height = CardHeight - 28,
        Radius = Theme.Cards.LargeRadius - 14,
    };
    readonly Label StageName = new()
    {
        Size = NameSize,
        Italic = true,
        Gradient = (SKColors.White, Theme.Rgb(0xffe2a0)),
        Outline = (Theme.Rgb(0x5a23c4), 16),
        Shadow = (Theme.Rgb(0x1a0a45), 0, 10, 0),
        MaxWidth = NameWidth,
    };
    readonly Label CharacterName = new()
    {
        Size = 44,
        Color = SKColors.White,
        Outline = (Theme.Night, 8),
    };
    readonly Mark RemainTime = Pill("clock", Theme.Notes.Tap, "");
    readonly MissionRewardSlot[] RewardSlots =
    [
        .. Enumerable.Range(0, MostRewards).Select(static _ => new MissionRewardSlot()),
    ];
    readonly Row pageDots = Row(16);
    readonly SceneHostDynamicSlot<AdventureSeasonBaseInfoData, PageDotSlot>.Grid pageGrid;
    readonly ClipPlayer ani;
    float rollFrom;

    public AdventureSelectSceneConfig()
    {
        pageGrid = new(CreateSlot, static slot => slot.Object.Destroy());
        ani = Object.Add<ClipPlayer>();
    }

    protected override void Build()
    {
        var planet = new Widget().With(StageTexture.Covering());
        var old = new Widget().With(leaving.Covering());
        var card = new Shape(CardWidth, CardHeight, SKColors.White, Theme.Cards.LargeRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        }
            .With(CharacterTexture)
            .At(CardX, CardY);
        card.Object.Angles = new(0, 0, -Tilt);
        var start = Button("ADVENTURE_START".UiLocalize(), Look.Go, StartWidth, Theme.Buttons.LargestHeight)
            .Then(OnClickAdventureMain);
        start.Label.Size = 72;
        var words = Column(22, StageName, CharacterName, RemainTime, Row(16, RewardSlots), start).AlignStart();
        var page = new Widget().With(words.From(TextLeft, TextTop));
        CharacterTexture.Part = SKRect.Create(0.28f, 0, 0.44f, 1); // the legend stands in the middle of a wide picture

        Object.With(
            new NightSky(),
            old,
            planet,
            new Shape(
                0,
                0,
                new Gradient(90, (0, Theme.Night.WithAlpha(0xb0)), (0.6f, Theme.Night.WithAlpha(0)))
            ).Covering(),
            card,
            page,
            pageDots.Hung(bottom: DotsBottom),
            new Panel { Depth = 1 }.With(
                new TopFrameComponent("ADVENTURE_TITLE", TopPart.ActionPoint, TopPart.Gold, TopPart.Prism)
                {
                    More = [RoundButton("help", Look.Dark).Then(OnClickHelp)],
                }
            )
        );
        Object.Add<SwipeDetector>().onSwipe.Add(OnSwipe);

        ani.Add(
            new Clip(Intro, 0.9, Repeat.Hold)
                .Number(way => planet.Object.X = rollFrom * (1 - way), 0, 1, Ease.OutCubic)
                .Number(way => old.Object.X = -rollFrom * way, 0, 1, Ease.OutCubic)
                .Slide(card, new(900, 0), default, Ease.OutBack, (0.1, 0.8))
                .Slide(page, new(-300, 0), default, Ease.OutCubic, (0.1, 0.6))
                .Fade(page, 0, 1, during: (0.1, 0.5))
        );
        var drift = planet.Object.Add<ClipPlayer>();
        drift.DefaultClip = "Drift";
        drift.Add(
            new Clip("Drift", 24, Repeat.Loop).Number(
                way =>
                    StageTexture.Part = SKRect.Create(
                        0.03f + 0.03f * MathF.Sin(way * MathF.Tau),
                        0.03f + 0.02f * MathF.Cos(way * MathF.Tau),
                        0.94f,
                        0.94f
                    ),
                0,
                1
            )
        );
    }

    /// <summary>The planet that shows rolls away, and the next one comes from the other side.</summary>
    void RollOut(int step)
    {
        rollFrom = step * Screen.VisibleWidth;
        (leaving.Sprite, leaving.Part) = (StageTexture.Sprite, StageTexture.Part);
    }

    void UpdateSeasonInfo()
    {
        foreach (var page in seasonInfoDataList)
            (page.Select, page.Invalidate) = (page == Current, true);
        pageGrid.ApplyList(seasonInfoDataList);
        if (Current is not { } season)
            return;
        foreach (
            var (picture, name) in new[]
            {
                (CharacterTexture, season.UI.LegendStarTexture),
                (StageTexture, season.UI.PlaneTexture),
            }
        )
        {
            picture.Object.Active = false;
            VL2Util.SetAdventureImage(
                picture,
                name,
                () =>
                {
                    picture.Object.Active = true;
                    picture.Object.Need<AlphaTween>().Play(0, 1, 0.1);
                }
            );
        }
        StageName.Text = season.UI.StageName;
        CharacterName.Text = "";
        if (season.LegendCharacterData is { } legend)
            CharacterName.ApplyName(legend);
        for (int i = 0; i < RewardSlots.Length; i++)
        {
            var reward = season.UI.Rewards.ElementAtOrDefault(i);
            RewardSlots[i].Object.Active = reward is { RewardType: not Data.RewardType.RT_NONE };
            if (RewardSlots[i].Object.Active)
                RewardSlots[i].OnPropertyChanged(VL2Util.MakeRewardData(reward!.RewardType, reward.Id, reward.Value));
        }
        UpdateRemainTime();
    }

    void UpdateRemainTime()
    {
        if (Current is not { } season)
            return;
        var text = RemainTimeOf(
            season.SeasonInfo,
            ServiceInfo.Instance.GetABTestInfoValue("ADVENTURE_SHOW_REMAINTOOPEN_MINDAY", UsualDays)
        );
        RemainTime.Object.Active = text != null;
        RemainTime.Text = text ?? "";
    }

    PageDotSlot CreateSlot(AdventureSeasonBaseInfoData data)
    {
        var dot = new PageDotSlot();
        pageDots.With(dot);
        dot.SetData(data);
        return dot;
    }
}

/// <summary>
/// Stands for a season below its page: pink for the one that shows, with a light while it runs, and a badge for its
/// missions.
/// </summary>
public sealed class PageDotSlot : SceneHostDynamicSlot<AdventureSeasonBaseInfoData, PageDotSlot>
{
    const float Size = 28;
    const float Light = 44;

    readonly Shape dot = new(Size, Size, SKColors.White, Shape.Round);
    readonly Shape openedTicker = new(Light, Light, null, Shape.Round) { Stroke = new(4, Theme.Gold) };
    readonly TickerComponent rewardTicker;
    double shown;

    public PageDotSlot()
    {
        var badge = Badge(22);
        Object.Add<Widget>().Sized(Light, Light).With(openedTicker, dot).Badged(badge);
        rewardTicker = Object.Add<TickerComponent>();
        rewardTicker.tickerObj = badge.Object;
        badge.Object.Active = false;
    }

    public override void OnSetData(AdventureSeasonBaseInfoData data)
    {
        rewardTicker.RefreshTickerKey(MissionTickers.KeyOf(data.SeasonInfo.SeasonID));
        UpdateUI();
    }

    /// <summary>A season may open or close while its dot is there.</summary>
    protected override void Frame()
    {
        if (Clock.FrameStart - shown >= 1)
            UpdateUI();
    }

    void UpdateUI()
    {
        shown = Clock.FrameStart;
        var season = GetData();
        dot.Fill = season.Select ? Theme.Pink : Theme.White(0x80);
        openedTicker.Object.Active = rewardTicker.IsEnabled = season.SeasonInfo.IsOpen;
    }
}
