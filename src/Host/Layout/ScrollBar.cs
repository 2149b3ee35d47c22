using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Shows which part of a list is in view, from 0 (left, top) to 1, and moves the list when a finger moves it. Its thumb
/// is as long as that part.
/// </summary>
public class ScrollBar : Slider
{
    const float Shortest = 40;

    public ScrollBar() => Upright = true;

    /// <summary>How much of the whole is in view, from 0 to 1.</summary>
    public float Part
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Show();
        }
    } = 1;

    public override float ValueAt(Vector2 point)
    {
        var local = Camera.OnPlane(Object, point);
        float at = Upright ? -local.Y - Box.Top : local.X - Box.Left;
        return Length > ThumbLength ? Math.Clamp((at - ThumbLength / 2) / (Length - ThumbLength), 0, 1) : 0;
    }

    // Its thumb stays inside, and beside it lies the list.
    private protected override float Reach => 0;

    float Length => Upright ? Height : Width;
    float ThumbLength => Math.Min(Length, Math.Max(Shortest, Length * Part));

    private protected override void Show()
    {
        if (Thumb is not { } thumb)
            return;
        float start = (Length - ThumbLength) * Math.Clamp(Value, 0, 1);
        if (Upright)
        {
            thumb.Height = ThumbLength;
            thumb.Object.Y = -Box.Top - start - thumb.PivotY * ThumbLength;
        }
        else
        {
            thumb.Width = ThumbLength;
            thumb.Object.X = Box.Left + start + thumb.PivotX * ThumbLength;
        }
    }
}
