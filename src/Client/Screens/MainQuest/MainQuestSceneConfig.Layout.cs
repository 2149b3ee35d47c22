using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class MainQuestSceneConfig
{
    const float StripWidth = 3200;
    const float StripHeight = 620;
    const float StripTop = 116;
    const float NameTop = 700;
    const float NameSize = 64;
    const float CardsBottom = 66;
    const float CardGap = 24;
    const float GuideWidth = 473;
    const float GuideHeight = 1065;
    const float GuideBottom = 159;
    const float VisibleGuideHeight = 440;
    const float GuideLeft = -22;
    const float ListLeft = 24;
    const float ListTop = 146;
    const float ListWidth = 760;
    const float ListGap = 18;
    const float PlanetSize = 760;
    const float PlanetLeft = -20;
    const float PlanetBottom = -430;
    const float DetailsLeft = 802;
    const float SlideDistance = 1200;
    const float SwitchSeconds = 0.4f;

    // IDs of the stars who are displayed beside the chapters and beside the side stories.
    const int StoryGuideId = 70;
    const int SideStoryGuideId = 352;

    readonly TopFrameComponent topBar = new("", TopBarItem.Stamina, TopBarItem.Gold, TopBarItem.Prism);
    readonly Centering planets;
    readonly Row planetRow = new();
    readonly Row questCards = Row(CardGap);
    readonly Column questList = Column(ListGap).AlignStart();
    readonly Widget questPage = new();
    readonly Image questPlanet = Sprite("", PlanetSize, PlanetSize);
    readonly Image guideImage = new()
    {
        Width = GuideWidth,
        Height = VisibleGuideHeight,
        SourceRect = SKRect.Create(1, VisibleGuideHeight / GuideHeight),
    };
    readonly Label episodeName = new()
    {
        Size = NameSize,
        Italic = true,
        Color = SKColors.White,
        Shadow = (Theme.Rgb(0x3a1c86), 0, 6, 0),
    };
    readonly IconLabel newBadge = CountBadge("NEW");
    readonly Shape clearBadge = RoundIcon("check", Theme.SuccessColor, 56);
    readonly StoryQuestCard questCard = new();
    readonly Meteor[] meteors = [new(1130, 250, 1), new(560, 260, 0.6f), new(1700, 180, 0.8f)];
    readonly (int Chapter, Shape Light)[] chapterLights =
    [
        (1, StoryRoad.CreateGlow(0xff7fc4)),
        (2, StoryRoad.CreateGlow(0x4fa8ff)),
        (MainQuestBase.SideStoryChapter, StoryRoad.CreateGlow(0x3fcf9a)),
    ];
    readonly AnimationPlayer pageTransitionAni;

    readonly SceneHostDynamicSlot<MainQuestEpisodeData, StoryModeEpisodeSlot>.Grid episodeGrid;
    readonly SceneHostDynamicSlot<MainQuestItemData, StoryModeEpisodeQuestSlot>.Grid episodeQuestGrid;
    readonly SceneHostDynamicSlot<MainQuestItemData, StoryModeQuestListItemSlot>.Grid questListGrid;

    public MainQuestSceneConfig()
    {
        planets = planetRow.Object.Add<Centering>();
        pageTransitionAni = Object.Add<AnimationPlayer>();
        episodeGrid = new(
            episode => AddSlot(new StoryModeEpisodeSlot(), episode, planetRow, (slot, _) => OnClickPlanet(slot)),
            Remove
        );
        episodeQuestGrid = new(
            quest =>
                AddSlot(new StoryModeEpisodeQuestSlot(), quest, questCards, (_, item) => SetFocusOnQuestPage(item)),
            Remove
        );
        questListGrid = new(
            quest => AddSlot(new StoryModeQuestListItemSlot(), quest, questList, (_, item) => SetFocusOnQuest(item)),
            Remove
        );
    }

    protected override void Build()
    {
        var sky = new NightSky();
        var left = new Widget().With(
            questPlanet.Anchored(PlanetLeft, bottom: PlanetBottom),
            new ScrollView { Size = new(ListWidth, Screen.Height - ListTop) }
                .With(questList.Padded(Theme.Margin - ListLeft, ListGap))
                .At(ListLeft + (ListWidth - Screen.Width) / 2, -ListTop / 2)
        );
        var right = new Widget().With(questCard.AtTopLeft(DetailsLeft, Theme.ContentTop));
        // Prevents touches from reaching the planets below.
        sky.Object.Add<Trigger>();
        // The planets have a panel, so what is drawn above them needs one, too.
        foreach (var layer in (ReadOnlySpan<Component>)[questPage, topBar])
            layer.Object.Add<Panel>();
        questPage.Object.Active = false;
        Object.With(
            new NightSky(),
            new Widget().With([.. chapterLights.Select(static chapterLight => chapterLight.Light.CoveringWindow())]),
            new StoryRoad(),
            new Widget().With(meteors),
            new ScrollView { Size = new(StripWidth, StripHeight), Axes = Axes.X }
                .With(planetRow)
                .At(0, (Screen.Height - StripHeight) / 2 - StripTop),
            guideImage.Anchored(GuideLeft, bottom: GuideBottom),
            Row(20, episodeName, newBadge, clearBadge).At(0, Screen.Height / 2 - NameTop - NameSize / 2),
            questCards.Anchored(Theme.Margin, bottom: CardsBottom),
            questPage.With(sky, left, right),
            topBar
        );

        planets.ChildCentered.Add(OnEpisodeCenter);
        questCard.StartButton.OnClick(OnClickStartQuest);
        pageTransitionAni.Add(
            new Clip(OpenQuests, SwitchSeconds, Repeat.Hold)
                .Fade(sky, 0, 1)
                .Slide(left, new(-SlideDistance, 0), Vector2.Zero)
                .Slide(right, new(SlideDistance, 0), Vector2.Zero)
        );
        pageTransitionAni.Add(
            new Clip(CloseQuests, SwitchSeconds, Repeat.Hold)
                .Fade(sky, 1, 0)
                .Slide(left, Vector2.Zero, new(-SlideDistance, 0), Ease.InCubic)
                .Slide(right, Vector2.Zero, new(SlideDistance, 0), Ease.InCubic)
        );
    }

    void ShowChapter()
    {
        bool isSide = InitData.SelectedChapter == MainQuestBase.SideStoryChapter;
        guideImage.FlipX = isSide;
        VL2Util.SetCharacterFullImage(
            guideImage,
            isSide ? SideStoryGuideId : StoryGuideId,
            CharacterDataFactory.DefaultCostumeId
        );
        UpdateTitle();
    }

    void UpdateCurrentEpisode(MainQuestEpisodeData episode)
    {
        int currentChapter = episode.MainQuestEpisodeBase.Chapter;
        foreach (var (lightChapter, light) in chapterLights)
            light.Object.Active = lightChapter == currentChapter;
        foreach (var meteor in meteors)
            meteor.IsEnabled = currentChapter != MainQuestBase.SideStoryChapter;
        episodeName.Text = "MAINQUEST_EPISODE_STR".UiLocalize(episode.MainQuestEpisodeBase.ChapterSequence);
        clearBadge.Object.Active = episode is { AllClear: true, SubClear: true };
        newBadge.Object.Active = episode.HasNew;
        questPlanet.SpriteName = StoryModeEpisodeSlot.GetPlanetSprite(episode);
        UpdateTitle();
    }

    /// <summary>
    /// Updates the title: the chapter on the page with the planets, and the episode on that with quests.
    /// </summary>
    /// <param name="isClosingQuests">
    /// Whether the page with quests is closing, so that the chapter is shown already.
    /// </param>
    void UpdateTitle(bool isClosingQuests = false) =>
        topBar.Title =
            questPage.Object.Active && !isClosingQuests
                ? episodeName.Text
                : $"MAINSTORY_TITLE_{InitData.SelectedChapter}".UiLocalize();

    static TSlot AddSlot<TData, TSlot>(TSlot slot, TData data, Container container, Action<TSlot, TData> clicked)
        where TSlot : SceneHostDynamicSlot<TData, TSlot>
    {
        container.With(slot);
        slot.SetData(data, clicked);
        return slot;
    }

    static void Remove(Component slot) => slot.Object.Destroy();
}
