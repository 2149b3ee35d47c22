using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Shows and controls the position of a list, from 0 (left or top) to 1. The length of its thumb shows how much of the
/// list is visible.
/// </summary>
public class ScrollBar : Slider
{
    /// <summary>The minimum length of the thumb, in units.</summary>
    const float MinThumbLength = 40;

    public ScrollBar() => IsVertical = true;

    /// <summary>The visible fraction of the list, from 0 to 1.</summary>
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

    // The thumb never extends beyond the bar, and touches beside the bar belong to the list.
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
