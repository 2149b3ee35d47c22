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
    const float GuideShown = 440;
    const float GuideLeft = -22;
    const float ListLeft = 24;
    const float ListTop = 146;
    const float ListWidth = 760;
    const float ListGap = 18;
    const float PlanetSize = 760;
    const float PlanetLeft = -20;
    const float PlanetBottom = -430;
    const float DetailsLeft = 802;
    const float SlideWay = 1200;
    const float SwitchTime = 0.4f;

    /// <summary>The stars who lead through the story, and through the side stories.</summary>
    const int Guide = 70;
    const int SideGuide = 352;
    const int UsualCostume = 1;

    readonly TopFrameComponent top = new("", TopPart.Stamina, TopPart.Gold, TopPart.Prism);
    readonly Centering planets;
    readonly Row planetLine = new();
    readonly Row questCards = Row(CardGap);
    readonly Column questLines = Column(ListGap).AlignStart();
    readonly Widget questPage = new();
    readonly Image questPlanet = Sprite("", PlanetSize, PlanetSize);
    readonly Image guide = new()
    {
        Width = GuideWidth,
        Height = GuideShown,
        Part = SKRect.Create(1, GuideShown / GuideHeight),
    };
    readonly Label episodeName = new()
    {
        Size = NameSize,
        Italic = true,
        Color = SKColors.White,
        Shadow = (Theme.Rgb(0x3a1c86), 0, 6, 0),
    };
    readonly Mark newMark = Count("NEW");
    readonly Shape clearMark = Dot("check", Theme.Good, 56);
    readonly StoryQuestCard details = new();
    readonly Meteor[] meteors = [new(1130, 250, 1), new(560, 260, 0.6f), new(1700, 180, 0.8f)];
    readonly (int Chapter, Shape Sky)[] skies =
    [
        (1, StoryRoad.Glow(0xff7fc4)),
        (2, StoryRoad.Glow(0x4fa8ff)),
        (MainQuestBase.SideStories, StoryRoad.Glow(0x3fcf9a)),
    ];
    readonly ClipPlayer pageTransitionAni;

    readonly SceneHostDynamicSlot<MainQuestEpisodeData, StoryModeEpisodeSlot>.Grid episodeGrid;
    readonly SceneHostDynamicSlot<MainQuestItemData, StoryModeEpisodeQuestSlot>.Grid episodeQuestGrid;
    readonly SceneHostDynamicSlot<MainQuestItemData, StoryModeQuestListItemSlot>.Grid questListGrid;

    public MainQuestSceneConfig()
    {
        planets = planetLine.Object.Add<Centering>();
        pageTransitionAni = Object.Add<ClipPlayer>();
        episodeGrid = new(
            episode => Show(new StoryModeEpisodeSlot(), episode, planetLine, (slot, _) => OnClickPlanet(slot)),
            Remove
        );
        episodeQuestGrid = new(
            quest => Show(new StoryModeEpisodeQuestSlot(), quest, questCards, (_, item) => SetFocusOnQuestPage(item)),
            Remove
        );
        questListGrid = new(
            quest => Show(new StoryModeQuestListItemSlot(), quest, questLines, (_, item) => SetFocusOnQuest(item)),
            Remove
        );
    }

    protected override void Build()
    {
        var sky = new NightSky();
        var left = new Widget().With(
            questPlanet.Hung(PlanetLeft, bottom: PlanetBottom),
            new ScrollView { Size = new(ListWidth, Screen.Height - ListTop) }
                .With(questLines.Padded(Theme.Margin - ListLeft, ListGap))
                .At(ListLeft + (ListWidth - Screen.Width) / 2, -ListTop / 2)
        );
        var right = new Widget().With(details.From(DetailsLeft, Theme.ContentTop));
        sky.Object.Add<Trigger>(); // what is touched here doesn't reach the planets
        foreach (var layer in (ReadOnlySpan<Component>)[questPage, top])
            layer.Object.Add<Panel>(); // over the planets, which have one too
        questPage.Object.Active = false;
        Object.With(
            new NightSky(),
            new Widget().With([.. skies.Select(static one => one.Sky.Covering())]),
            new StoryRoad(),
            new Widget().With(meteors),
            new ScrollView { Size = new(StripWidth, StripHeight), Axes = Axes.X }
                .With(planetLine)
                .At(0, (Screen.Height - StripHeight) / 2 - StripTop),
            guide.Hung(GuideLeft, bottom: GuideBottom),
            Row(20, episodeName, newMark, clearMark).At(0, Screen.Height / 2 - NameTop - NameSize / 2),
            questCards.Hung(Theme.Margin, bottom: CardsBottom),
            questPage.With(sky, left, right),
            top
        );

        planets.ChildCentred.Add(OnEpisodeCenter);
        details.StartButton.Then(OnClickStartQuest);
        pageTransitionAni.Add(
            new Clip(OpenQuests, SwitchTime, Repeat.Hold)
                .Fade(sky, 0, 1)
                .Slide(left, new(-SlideWay, 0), Vector2.Zero)
                .Slide(right, new(SlideWay, 0), Vector2.Zero)
        );
        pageTransitionAni.Add(
            new Clip(CloseQuests, SwitchTime, Repeat.Hold)
                .Fade(sky, 1, 0)
                .Slide(left, Vector2.Zero, new(-SlideWay, 0), Ease.InCubic)
                .Slide(right, Vector2.Zero, new(SlideWay, 0), Ease.InCubic)
        );
    }

    void ShowChapter()
    {
        bool isSide = InitData.SelectedChapter == MainQuestBase.SideStories;
        guide.MirroredSideways = isSide;
        VL2Util.SetCharacterFullImage(guide, isSide ? SideGuide : Guide, UsualCostume);
        ShowPlace();
    }

    void UpdateCurrentEpisode(MainQuestEpisodeData episode)
    {
        int number = episode.MainQuestEpisodeBase.Chapter;
        foreach (var (chapter, sky) in skies)
            sky.Object.Active = chapter == number;
        foreach (var meteor in meteors)
            meteor.IsEnabled = number != MainQuestBase.SideStories;
        episodeName.Text = "MAINQUEST_EPISODE_STR".UiLocalize(episode.MainQuestEpisodeBase.ChapterSequence);
        clearMark.Object.Active = episode is { AllClear: true, SubClear: true };
        newMark.Object.Active = episode.HasNew;
        questPlanet.SpriteName = StoryModeEpisodeSlot.PlanetOf(episode);
        ShowPlace();
    }

    /// <summary>The chapter over the planets, the episode over its quests.</summary>
    void ShowPlace(bool onMap = false) =>
        top.Place =
            questPage.Object.Active && !onMap
                ? episodeName.Text
                : $"MAINSTORY_TITLE_{InitData.SelectedChapter}".UiLocalize();

    static TSlot Show<TData, TSlot>(TSlot slot, TData data, Container into, Action<TSlot, TData> clicked)
        where TSlot : SceneHostDynamicSlot<TData, TSlot>
    {
        into.With(slot);
        slot.SetData(data, clicked);
        return slot;
    }

    static void Remove(Component slot) => slot.Object.Destroy();
}
