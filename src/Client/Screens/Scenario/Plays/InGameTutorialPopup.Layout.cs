using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class InGameTutorialPopup
{
    const float PageWidth = 1180;
    const float ImageSize = 512;
    const float TextWidth = 560;
    const int FramesPerSecond = 3;

    /// <summary>
    /// The pages of each lesson, with the key of the texts, the atlas, and the prefix of the frames in it. An empty
    /// prefix shows the whole atlas as an animation. The first lesson starts with a still image of a note.
    /// </summary>
    static readonly (string Key, string Atlas, string Frames)[][] lessons =
    [
        [("NOTE", "Tap", "tap_01"), ("TAP", "Tap", "")],
        [("LONG", "Long", ""), ("SLIDE", "Slide", "")],
        [("FLICK", "Flick", ""), ("LINECHANGE", "SuperFlick", ""), ("VIBRATO", "Vibrato", "")],
        [("LANES", "Tap", "")],
    ];

    readonly VL2ButtonDirection gameStartButton = Button("", ButtonStyles.Primary, Theme.Popups.ButtonWidth)
        .Localized("TUTORIAL_START");
    readonly List<(Image Image, string Atlas)> images = [];
    PageView pages = null!;

    /// <summary>Whether the song after the lesson plays itself, so that the player only watches.</summary>
    static bool IsSongDemonstration =>
        SceneManager.GetCurrentScene() is InGameScene { LD.m_InGameData.IsIntroductorySong: true };

    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Guides;
        var lesson = lessons[Object.Template!.Variant];
        pages = new(
            PageWidth,
            ImageSize,
            [.. lesson.Select(note => CreatePage(note.Key, note.Atlas, note.Frames, isLast: note == lesson[^1]))]
        );
        var dim = new Shape(0, 0, Theme.Night.WithAlpha(0xb0)).Anchored(0, 0, 0, 0);
        // Blocks touches on the play below.
        dim.Object.Add<Trigger>();
        gameStartButton.OnClick(EventGameStart);
        Object.With(
            dim,
            Column(0, pages)
                .Padded(Theme.Popups.PaddingSide, Theme.Popups.PaddingSide)
                .WithBackground(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] })
        );
        pages.Pages.OnUpdatePageCallback = SetPage;
    }

    protected override void Started()
    {
        pages.Pages.ForcePage(0);
        Run(LoadImages());
    }

    Widget CreatePage(string key, string atlas, string frames, bool isLast)
    {
        var image = new Image().Sized(ImageSize, ImageSize);
        var animation = image.Object.Add<VL2SpriteAnimation>();
        animation.fps = FramesPerSecond;
        animation.mSnap = false;
        animation.namePrefix = frames;
        images.Add((image, atlas));
        var title = Title("").Localized($"TUTORIAL_{key}_TITLE");
        var column = Column(Theme.Gap, title, CreateText(KeyboardPlayInput.Explain(key))).AlignStart();
        if (isLast && IsSongDemonstration)
            column.With(CreateText("TUTORIAL_TEXT_1".UiLocalize()));
        if (isLast)
            column.With(Row(0, gameStartButton).Padded(0, Theme.Gap, 0, 0));
        return Row(Theme.Popups.PaddingSide, image, column).Sized(PageWidth, ImageSize);
    }

    static Label CreateText(string text)
    {
        var label = Message(text, TextWidth);
        label.Align = TextAlign.Left;
        return label;
    }

    IEnumerator<object?> LoadImages()
    {
        foreach (var (image, atlas) in images)
            yield return NoteTutorialImages.Show(image, atlas);
    }
}
