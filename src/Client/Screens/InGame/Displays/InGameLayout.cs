using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What the displays of a play have in common.</summary>
static class InGameLayout
{
    /// <summary>A dark plate over the stage.</summary>
    public static Shape InGamePanel(float width, float height) =>
        new(width, height, Theme.Rgb(0x0e0828, 0xb8), 28) { Pivot = Pivot.TopLeft };

    /// <summary>A text that stands on its left or right end.</summary>
    public static Label Number(float size, SKColor color, Pivot pivot = Pivot.Left) =>
        new()
        {
            Size = size,
            Color = color,
            Pivot = pivot,
        };

    public static T Standing<T>(this T widget, Pivot pivot)
        where T : Widget
    {
        widget.Pivot = pivot;
        return widget;
    }

    /// <summary>How the displays around a field come when the gear unfolds, and go after the song.</summary>
    public static ClipPlayer Prologue(Widget displays)
    {
        var clips = new ClipPlayer();
        clips.Add(new Clip("Ani_UIIngamePrologue00").Fade(displays, 0, 0));
        clips.Add(new Clip("Ani_UIIngamePrologue01", 0.8).Fade(displays, 0, 1).Slide(displays, new(0, 120), new(0, 0)));
        clips.Add(new Clip("Ani_UIIngamePrologue02", 0.6).Fade(displays, 1, 0).Slide(displays, new(0, 0), new(0, 120)));
        return clips;
    }

    public static VL2ButtonDirection PauseButton() =>
        RoundButton("").With(Row(8, new Shape(9, 34, Theme.Ink, 4), new Shape(9, 34, Theme.Ink, 4))).At(872, 472);

    public static Bar Gauge(float width, float height, SKColor track, Gradient fill, float share = 0) =>
        new()
        {
            Width = width,
            Height = height,
            Value = share,
            Track = new Shape(0, height, track, Shape.Round),
            Fill = new Shape(0, height, fill, Shape.Round),
        };

    /// <summary>The field rests in the dark, and takes no touches.</summary>
    public static Shape Veil()
    {
        var night = new Shape(0, 0, Theme.Popups.Veil);
        night.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        night.Object.Add<Trigger>();
        return night;
    }

    /// <summary>A white card before it.</summary>
    public static Column VeilCard(params ReadOnlySpan<Component> children) =>
        Column(Theme.Gap, children)
            .Padded(56, 44)
            .On(new(0, 0, SKColors.White, Theme.Cards.LargeRadius) { Shadows = [Theme.Cards.Shadow] });
}
