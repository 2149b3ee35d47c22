using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Shows which part of a list is in view, from 0 (left, top) to 1, and moves the list when a finger moves it. Its thumb
/// is as long as that part.
/// </summary>
public class ScrollBar : Slider
{
    const float MinThumbLength = 40;

    public ScrollBar() => IsVertical = true;

    /// <summary>How much of the whole is in view, from 0 to 1.</summary>
    public float VisibleFraction
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            UpdateParts();
        }
    } = 1;

    public override float ValueAt(Vector2 point)
    {
        var local = Camera.ToLocalPoint(Object, point);
        float distance = IsVertical ? -local.Y - PaintBounds.Top : local.X - PaintBounds.Left;
        return Length > ThumbLength ? Math.Clamp((distance - ThumbLength / 2) / (Length - ThumbLength), 0, 1) : 0;
    }

    // Its thumb stays inside, and beside it lies the list.
    private protected override float TouchMargin => 0;

    float Length => IsVertical ? Height : Width;
    float ThumbLength => Math.Min(Length, Math.Max(MinThumbLength, Length * VisibleFraction));

    private protected override void UpdateParts()
    {
        if (Thumb is not { } thumb)
            return;
        float thumbStart = (Length - ThumbLength) * Math.Clamp(Value, 0, 1);
        if (IsVertical)
        {
            thumb.Height = ThumbLength;
            thumb.Object.Y = -PaintBounds.Top - thumbStart - thumb.PivotY * ThumbLength;
        }
        else
        {
            thumb.Width = ThumbLength;
            thumb.Object.X = PaintBounds.Left + thumbStart + thumb.PivotX * ThumbLength;
        }
    }
}
