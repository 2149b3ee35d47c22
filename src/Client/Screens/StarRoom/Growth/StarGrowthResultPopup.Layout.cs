using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarGrowthResultPopup
{
    const float LightRadius = 900;
    const float LightY = 140;
    const float FigureWidth = 640;
    const float FigureHeight = 920;
    const float FigureY = 60;
    const float FadeFrom = -140;
    const float FadeTo = -290; // Behind the result, which hides the cut edge of long clothes.
    const float ResultOffset = 190;
    const float NoteOffset = 350;
    const float DetailsOffset = 430;
    const string RiseClip = "Rise";

    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureHeight,
        SourceRect = SKRect.Create(1, FigureHeight / (FigureWidth * StarPortrait.HeightToWidth)),
        Fade = (FadeFrom, FadeTo),
        Halo = new(0, 40, Theme.White(0xa0)),
    };
    readonly Icon noteIcon = new("", 44);
    readonly Label noteName = Text("", Theme.FontSizes.Body, SKColors.White);
    readonly Label noteIncrease = Text("", Theme.FontSizes.Title, Theme.Gold);
    readonly VL2NumberScrollDirection noteValue = Text("", 64, SKColors.White).Counting("{0:N0}");

    /// <summary>Large widget in front of the star with the result, such as her new level.</summary>
    protected abstract Widget ResultWidget { get; }

    /// <summary>Further widget below the note value, or null if there is none.</summary>
    protected virtual Widget? DetailsWidget => null;

    protected override void Build()
    {
        var clips = new AnimationPlayer { DefaultClip = RiseClip };
        clips.Add(
            new Clip(RiseClip, 0.6, Repeat.Hold)
                .Slide(figure, new(0, -220), default)
                .Fade(figure, 0, 1, during: (0, 0.25))
                .Scale(ResultWidget, 1.6f, 1, Ease.OutBack, (0.25, 0.6))
                .Fade(ResultWidget, 0, 1, during: (0.25, 0.35))
        );
        SetFullScreenContent(
            new Spotlight(LightRadius).At(0, LightY),
            figure.At(0, FigureY),
            new Sparkles { IsTouchable = false },
            ResultWidget.At(0, -ResultOffset),
            Row(Theme.ListGap, noteIcon, noteName, noteValue.Object.Get<Widget>()!, noteIncrease).At(0, -NoteOffset),
            (DetailsWidget ?? new Widget()).At(0, -DetailsOffset),
            clips
        );
    }
}
