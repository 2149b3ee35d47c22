using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarGrowthResultPopup
{
    const float LightReach = 900;
    const float LightUp = 140;
    const float FigureWidth = 640;
    const float FigureHeight = 920;
    const float FigureUp = 60;
    const float FadeFrom = -140;
    const float FadeTo = -400;
    const float WordDown = 190;
    const float NotesDown = 350;
    const float MoreDown = 430;
    const string Rise = "Rise";

    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureHeight,
        Part = SKRect.Create(1, FigureHeight / (FigureWidth * 1278 / 568)),
        Fade = (FadeFrom, FadeTo),
        Halo = new(0, 40, Theme.White(0xa0)),
    };
    readonly Icon noteIcon = new("", 44);
    readonly Label noteName = Text("", Theme.Text.Body, SKColors.White);
    readonly Label noteUp = Text("", Theme.Text.Title, Theme.Gold);
    readonly VL2NumberScrollDirection noteValue = Text("", 64, SKColors.White).Counting("{0:N0}");

    /// <summary>Stands over her.</summary>
    protected abstract Widget Word { get; }

    /// <summary>Stands below what her notes are worth.</summary>
    protected virtual Widget? More => null;

    protected override void Build()
    {
        var clips = new ClipPlayer { DefaultClip = Rise };
        clips.Add(
            new Clip(Rise, 0.6, Repeat.Hold)
                .Slide(figure, new(0, -220), default)
                .Fade(figure, 0, 1, during: (0, 0.25))
                .Scale(Word, 1.6f, 1, Ease.OutBack, (0.25, 0.6))
                .Fade(Word, 0, 1, during: (0.25, 0.35))
        );
        Stage(
            new Spotlight(LightReach).At(0, LightUp),
            figure.At(0, FigureUp),
            new Sparkles { Touchable = false },
            Word.At(0, -WordDown),
            Row(Theme.ListGap, noteIcon, noteName, noteValue.Object.Get<Widget>()!, noteUp).At(0, -NotesDown),
            (More ?? new Widget()).At(0, -MoreDown),
            clips
        );
    }
}
