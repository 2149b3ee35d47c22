using System.Numerics;

namespace Orrik.Host;

/// <summary>A bar whose value follows the finger.</summary>
public class Slider : Bar
{
    /// <summary>At either end half of the thumb stands outside.</summary>
    private protected virtual float TouchMargin => 24;

    /// <summary>The finger let go.</summary>
    public HandlerList Released { get; } = new();

    /// <summary>The value, from 0 to 1, that a touch at this point of the field sets.</summary>
    public virtual float ValueAt(Vector2 point)
    {
        var local = Camera.ToLocalPoint(Object, point);
        return Math.Clamp(
            IsVertical ? (local.Y + PaintBounds.Bottom) / Height : (local.X - PaintBounds.Left) / Width,
            0,
            1
        );
    }

    protected override void Created()
    {
        var trigger = Object.GetOrAdd<Trigger>();
        (trigger.DragThreshold, trigger.TouchMargin) = (0, TouchMargin);
        trigger.Pressed.Add(UpdateValue);
        trigger.Dragged.Add(UpdateValue);
        trigger.Released.Add(() => Released.Run(this));
    }

    void UpdateValue() => Value = ValueAt(Touches.LastPosition);
}
