using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A small cross on a circle, by which developers see where something lies on the field.</summary>
public sealed class LaneMark : Widget
{
    const float Size = 0.12f;

    public LaneMark() =>
        (Depth, Touchable, Object.Angles) = (PlayDepth.Displays, false, new(PlayField.CameraPitch, 0, 0));

    protected override void Paint(SKCanvas canvas)
    {
        canvas.DrawCircle(0, 0, Size, NoteInk.Plain(Theme.Pink));
        canvas.DrawRect(new SKRect(-Size, -Size / 8, Size, Size / 8), NoteInk.Plain(SKColors.White));
        canvas.DrawRect(new SKRect(-Size / 8, -Size, Size / 8, Size), NoteInk.Plain(SKColors.White));
    }
}
