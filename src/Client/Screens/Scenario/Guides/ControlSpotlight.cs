using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Darkens the screen except for one control. Has to be placed at the position of that control.</summary>
sealed class ControlSpotlight : Widget
{
    const float CoverSize = 6000;
    const float Margin = 14;
    const float Radius = 40;
    const float DefaultControlSize = 120;

    static readonly SKPaint paint = new() { IsAntialias = true };

    SKRoundRect coverShape = new();
    SKRoundRect holeShape = new();

    public ControlSpotlight() => SetSize(CoverSize, CoverSize);

    /// <summary>Sets the control that stays bright, and returns the bright area.</summary>
    public Area SetControl(Widget? control)
    {
        var controlArea = control?.Area ?? Area.FromCenter(default, new(DefaultControlSize));
        var brightArea = controlArea.Deflate(new Vector2(-Margin));
        coverShape = new(PaintBounds);
        holeShape = new(brightArea.PaintRect, Radius);
        return brightArea;
    }

    protected override void Paint(SKCanvas canvas)
    {
        paint.Color = ApplyPaintAlpha(Theme.Night.WithAlpha(0xa8));
        canvas.DrawRoundRectDifference(coverShape, holeShape, paint);
    }
}
