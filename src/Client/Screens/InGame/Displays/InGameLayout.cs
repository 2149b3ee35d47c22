using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Layout methods that the displays and popups of a play share.</summary>
static class InGameLayout
{
    /// <summary>The sky with which the intro movie begins and ends.</summary>
    static readonly Gradient curtainColors = new(
        180,
        (0, Theme.Rgb(0x120a33)),
        (0.5f, Theme.Rgb(0x3a1f8f)),
        (1, Theme.Rgb(0x1a0f4a))
    );

    /// <summary>Creates a dark, translucent panel. Its position is that of its upper left corner.</summary>
    public static Shape InGamePanel(float width, float height) =>
        new(width, height, Theme.Rgb(0x0e0828, 0xb8), 28) { Pivot = Pivot.TopLeft };

    /// <summary>Creates a text whose position is that of its left or right end.</summary>
    public static Label ValueLabel(float size, SKColor color, Pivot pivot = Pivot.Left) =>
        new()
        {
            Size = size,
            Color = color,
            Pivot = pivot,
        };

    public static T WithPivot<T>(this T widget, Pivot pivot)
        where T : Widget
    {
        widget.Pivot = pivot;
        return widget;
    }

    /// <summary>
    /// Creates the animations that show the displays while the lanes unfold, and hide them after the song.
    /// </summary>
    public static AnimationPlayer CreateIntro(Widget displays)
    {
        var clips = new AnimationPlayer();
        clips.Add(new Clip("Ani_UIIngamePrologue00").Fade(displays, 0, 0));
        clips.Add(new Clip("Ani_UIIngamePrologue01", 0.8).Fade(displays, 0, 1).Slide(displays, new(0, 120), new(0, 0)));
        clips.Add(new Clip("Ani_UIIngamePrologue02", 0.6).Fade(displays, 1, 0).Slide(displays, new(0, 0), new(0, 120)));
        return clips;
    }

    /// <summary>
    /// Creates a cover that hides the change from the loading screen to the intro movie, and from there to the stage.
    /// </summary>
    public static Shape CreateCurtain() => new Shape { Fill = curtainColors, IsTouchable = false }.Anchored(0, 0, 0, 0);

    public static VL2ButtonDirection PauseButton() =>
        RoundButton("")
            .With(Row(8, new Shape(9, 34, Theme.TextColor, 4), new Shape(9, 34, Theme.TextColor, 4)))
            .At(872, 472);

    public static Bar Gauge(float width, float height, SKColor track, Gradient fill, float fraction = 0) =>
        new()
        {
            Width = width,
            Height = height,
            Value = fraction,
            Track = new Shape(0, height, track, Shape.Round),
            Fill = new Shape(0, height, fill, Shape.Round),
        };

    /// <summary>Creates an overlay that darkens the whole window and blocks touches behind it.</summary>
    public static Shape CreateOverlay()
    {
        var overlay = new Shape(0, 0, Theme.Popups.OverlayColor);
        overlay.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        overlay.Object.Add<Trigger>();
        return overlay;
    }

    /// <summary>Creates a white card, which is meant to be shown in front of an overlay.</summary>
    public static Column CreateOverlayCard(params ReadOnlySpan<Component> children) =>
        Column(Theme.Gap, children)
            .Padded(56, 44)
            .WithBackground(new(0, 0, SKColors.White, Theme.Cards.LargeRadius) { Shadows = [Theme.Cards.Shadow] });
}
