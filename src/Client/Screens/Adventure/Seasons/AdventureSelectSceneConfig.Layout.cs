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
    const float CardBorderWidth = 14;
    const float Tilt = 3;
    const float NameSize = 104;
    const float NameWidth = 980;
    const float TextLeft = 96;
    const float TextTop = 236;
    const float StartWidth = 560;
    const float DotsBottom = 34;

    readonly Image StageTexture = new();
    readonly Image previousStageTexture = new();
    readonly Image CharacterTexture = new()
    {
        Width = CardWidth - 2 * CardBorderWidth,
        Height = CardHeight - 2 * CardBorderWidth,
        Radius = Theme.Cards.LargeRadius - CardBorderWidth,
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
    readonly IconLabel RemainTime = Pill("clock", Theme.Notes.Tap, "");
    readonly RewardRow rewardRow = new() { Gap = 16 };
    readonly Row pageDots = Row(16);
    readonly SceneHostDynamicSlot<AdventureSeasonBaseInfoData, PageDotSlot>.Grid pageGrid;
    readonly AnimationPlayer ani;
    float transitionOffset;

    public AdventureSelectSceneConfig()
    {
        pageGrid = new(CreateSlot, static slot => slot.Object.Destroy());
        ani = Object.Add<AnimationPlayer>();
    }

    protected override void Build()
    {
        var planet = new Widget().With(StageTexture.CoveringWindow());
        var previousPlanet = new Widget().With(previousStageTexture.CoveringWindow());
        var card = new Shape(CardWidth, CardHeight, SKColors.White, Theme.Cards.LargeRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        }
            .With(CharacterTexture)
            .At(CardX, CardY);
        card.Object.EulerAngles = new(0, 0, -Tilt);
        var start = Button("ADVENTURE_START".UiLocalize(), ButtonStyles.Primary, StartWidth, Theme.Buttons.MaxHeight)
            .OnClick(OnClickAdventureMain);
        start.Label.Size = 72;
        var texts = Column(34, StageName, CharacterName, RemainTime, rewardRow, start).AlignStart();
        var page = new Widget().With(texts.AtTopLeft(TextLeft, TextTop));
        // The image is wider than the card, and the legend stands in its center.
        CharacterTexture.SourceRect = SKRect.Create(0.28f, 0, 0.44f, 1);

        Object.With(
            new NightSky(),
            previousPlanet,
            planet,
            new Shape(
                0,
                0,
                new Gradient(90, (0, Theme.Night.WithAlpha(0xb0)), (0.6f, Theme.Night.WithAlpha(0)))
            ).CoveringWindow(),
            card,
            page,
            pageDots.Anchored(bottom: DotsBottom),
            new Panel { Depth = 1 }.With(
                new TopFrameComponent("ADVENTURE_TITLE", TopBarItem.ActionPoint, TopBarItem.Gold, TopBarItem.Prism)
                {
                    ExtraButtons = [RoundButton("help", ButtonStyles.Dark).OnClick(OnClickHelp)],
                }
            )
        );
        Object.Add<SwipeDetector>().onSwipe.Add(OnSwipe);

        ani.Add(
            new Clip(Intro, 0.9, Repeat.Hold)
                .Animate(progress => planet.Object.X = transitionOffset * (1 - progress), 0, 1, Ease.OutCubic)
                .Animate(progress => previousPlanet.Object.X = -transitionOffset * progress, 0, 1, Ease.OutCubic)
                .Slide(card, new(900, 0), default, Ease.OutBack, (0.1, 0.8))
                .Slide(page, new(-300, 0), default, Ease.OutCubic, (0.1, 0.6))
                .Fade(page, 0, 1, during: (0.1, 0.5))
        );
        var drift = planet.Object.Add<AnimationPlayer>();
        drift.DefaultClip = "Drift";
        drift.Add(
            new Clip("Drift", 24, Repeat.Loop).Animate(
                progress =>
                    StageTexture.SourceRect = SKRect.Create(
                        0.03f + 0.03f * MathF.Sin(progress * MathF.Tau),
                        0.03f + 0.02f * MathF.Cos(progress * MathF.Tau),
                        0.94f,
                        0.94f
                    ),
                0,
                1
            )
        );
    }

    /// <summary>
    /// Prepares the transition to another page, in which the current planet leaves the screen on one side and the next
    /// one enters on the other side.
    /// </summary>
    /// <param name="step">1 for the next page, -1 for the previous one.</param>
    void StartTransition(int step)
    {
        transitionOffset = step * Screen.VisibleWidth;
        previousStageTexture.Sprite = StageTexture.Sprite;
        previousStageTexture.SourceRect = StageTexture.SourceRect;
    }

    void UpdateSeasonInfo()
    {
        foreach (var page in seasonInfoDataList)
        {
            page.Select = page == Current;
            page.Invalidate = true;
        }
        pageGrid.ApplyList(seasonInfoDataList);
        if (Current is not { } season)
            return;
        FadeIn(CharacterTexture, season.UI.LegendStarTexture);
        FadeIn(StageTexture, season.UI.PlaneTexture);
        StageName.Text = season.UI.StageName;
        CharacterName.Text = "";
        if (season.LegendCharacterData is { } legend)
            CharacterName.ApplyName(legend);
        rewardRow.Show(
            season.UI.Rewards.Select(static reward =>
                VL2Util.MakeRewardData(reward.RewardType, reward.Id, reward.Value)
            )
        );
        UpdateRemainTime();
    }

    /// <summary>Loads a texture into a widget, which stays hidden until then.</summary>
    static void FadeIn(Image image, string texture)
    {
        image.Object.Active = false;
        VL2Util.SetAdventureImage(
            image,
            texture,
            () =>
            {
                image.Object.Active = true;
                image.Object.GetOrAdd<AlphaTween>().Play(0, 1, 0.1);
            }
        );
    }

    void UpdateRemainTime()
    {
        if (Current is not { } season)
            return;
        var text = GetRemainTimeText(
            season.SeasonInfo,
            ServiceInfo.Instance.GetABTestInfoValue("ADVENTURE_SHOW_REMAINTOOPEN_MINDAY", DefaultAnnouncementDays)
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
/// The dot that represents a season below the pages. It is pink while its page is shown. It has a ring while the season
/// is open, and a badge while the season has rewards to claim.
/// </summary>
public sealed class PageDotSlot : SceneHostDynamicSlot<AdventureSeasonBaseInfoData, PageDotSlot>
{
    const float Size = 28;
    const float RingSize = 44;

    readonly Shape dot = new(Size, Size, SKColors.White, Shape.Round);
    readonly Shape openedTicker = new(RingSize, RingSize, fill: null, Shape.Round) { Stroke = new(4, Theme.Gold) };
    readonly TickerComponent rewardTicker;
    double lastUpdateTime;

    public PageDotSlot()
    {
        var badge = Badge(22);
        Object.Add<Widget>().Sized(RingSize, RingSize).With(openedTicker, dot).WithBadge(badge);
        rewardTicker = Object.Add<TickerComponent>();
        rewardTicker.tickerObj = badge.Object;
        badge.Object.Active = false;
    }

    public override void OnSetData(AdventureSeasonBaseInfoData data)
    {
        rewardTicker.RefreshTickerKey(MissionTickers.GetKey(data.SeasonInfo.SeasonID));
        UpdateUI();
    }

    /// <summary>Updates the dot every second, because the season may open or close meanwhile.</summary>
    protected override void Frame()
    {
        if (Clock.FrameStartTime - lastUpdateTime >= 1)
            UpdateUI();
    }

    void UpdateUI()
    {
        lastUpdateTime = Clock.FrameStartTime;
        var season = GetData();
        dot.Fill = season.Select ? Theme.Pink : Theme.White(0x80);
        bool isOpen = season.SeasonInfo.IsOpen;
        rewardTicker.IsEnabled = isOpen;
        if (!isOpen)
            rewardTicker.TickerHandler(on: false, count: 0);
        openedTicker.Object.Active = isOpen;
    }
}
