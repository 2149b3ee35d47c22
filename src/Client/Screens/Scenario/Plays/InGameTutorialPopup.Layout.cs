using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class InGameTutorialPopup
{
    const float PageWidth = 1180;
    const float Picture = 512;
    const float TextWidth = 560;
    const int FramesASecond = 3;

    /// <summary>
    /// What each lesson explains: names of texts and of pictures. The first begins with what notes are.
    /// </summary>
    static readonly (string Key, string Atlas, string Frames)[][] lessons =
    [
        [("NOTE", "Tap", "tap_01"), ("TAP", "Tap", "")],
        [("LONG", "Long", ""), ("SLIDE", "Slide", "")],
        [("FLICK", "Flick", ""), ("LINECHANGE", "SuperFlick", ""), ("VIBRATO", "Vibrato", "")],
    ];

    readonly VL2ButtonDirection gameStartButton = Button("", Look.Go, Theme.Popups.ButtonWidth)
        .Localized("TUTORIAL_START");
    readonly List<(Image Picture, string Atlas)> pictures = [];
    PageView pages = null!;

    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Guides;
        var lesson = lessons[Object.Template!.Variant];
        pages = new(
            PageWidth,
            Picture,
            [.. lesson.Select(note => MakePage(note.Key, note.Atlas, note.Frames, isLast: note == lesson[^1]))]
        );
        var dim = new Shape(0, 0, Theme.Night.WithAlpha(0xb0)).Hung(0, 0, 0, 0);
        dim.Object.Add<Trigger>(); // nothing reaches the play below
        gameStartButton.Then(EventGameStart);
        Object.With(
            dim,
            Column(0, pages)
                .Padded(Theme.Popups.PaddingSide, Theme.Popups.PaddingSide)
                .On(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] })
        );
        pages.Pages.OnUpdatePageCallback = SetPage;
    }

    protected override void Started()
    {
        pages.Pages.ForcePage(0);
        Run(LoadPictures());
    }

    Widget MakePage(string key, string atlas, string frames, bool isLast)
    {
        var picture = new Image().Sized(Picture, Picture);
        var film = picture.Object.Add<VL2SpriteAnimation>();
        (film.fps, film.mSnap, film.namePrefix) = (FramesASecond, false, frames);
        pictures.Add((picture, atlas));
        var words = Message("", TextWidth).Localized($"TUTORIAL_{key}_EXPLAIN");
        words.Align = TextAlign.Left;
        var text = Column(Theme.Gap, Title("").Localized($"TUTORIAL_{key}_TITLE"), words).AlignStart();
        if (isLast)
            text.With(Row(0, gameStartButton).Padded(0, Theme.Gap, 0, 0));
        return Row(Theme.Popups.PaddingSide, picture, text).Sized(PageWidth, Picture);
    }

    IEnumerator<object?> LoadPictures()
    {
        foreach (var (picture, atlas) in pictures)
            yield return LessonPicture.Show(picture, atlas);
    }
}
