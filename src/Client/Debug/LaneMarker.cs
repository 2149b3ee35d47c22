using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A small cross on a circle that shows developers a position on the playing field.</summary>
public sealed class LaneMarker : Widget
{
    const float Size = 0.12f;

    public LaneMarker()
    {
        Depth = PlayDepth.Displays;
        IsTouchable = false;
        Object.EulerAngles = new(PlayField.CameraPitch, 0, 0);
    }

    protected override void Paint(SKCanvas canvas)
    {
        canvas.DrawCircle(0, 0, Size, NotePaints.ForColor(Theme.Pink));
        canvas.DrawRect(new SKRect(-Size, -Size / 8, Size, Size / 8), NotePaints.ForColor(SKColors.White));
        canvas.DrawRect(new SKRect(-Size / 8, -Size, Size / 8, Size), NotePaints.ForColor(SKColors.White));
    }
}
