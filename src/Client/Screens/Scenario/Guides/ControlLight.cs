using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Darkens all but one control. It stands on that one's place.</summary>
sealed class ControlLight : Widget
{
    const float Reach = 6000;
    const float Margin = 14;
    const float Radius = 40;
    const float Unknown = 120;

    static readonly SKPaint ink = new() { IsAntialias = true };

    SKRoundRect all = new();
    SKRoundRect lit = new();

    public ControlLight() => SetSize(Reach, Reach);

    /// <summary>Leaves the control in the light, and answers what is left.</summary>
    public Area Leave(Widget? control)
    {
        var left = (control?.Area ?? Area.Around(default, new(Unknown))).Inside(new Vector2(-Margin));
        (all, lit) = (new(Box), new(left.Painted, Radius));
        return left;
    }

    protected override void Paint(SKCanvas canvas)
    {
        ink.Color = Theme.Night.WithAlpha((byte)(0xa8 * Shade.Alpha / 255));
        canvas.DrawRoundRectDifference(all, lit, ink);
    }
}
