using System.Numerics;

namespace Orrik.Host;

/// <summary>A bar whose value the player sets by touching or dragging.</summary>
public class Slider : Bar
{
    /// <summary>
    /// How far outside the widget a touch still counts. At both ends, half of the thumb lies outside.
    /// </summary>
    private protected virtual float TouchMargin => 24;

    /// <summary>Raised when the player releases the slider.</summary>
    public HandlerList Released { get; } = new();

    /// <summary>Returns the value from 0 to 1 that a touch at this point of the virtual screen sets.</summary>
    public virtual float ValueAt(Vector2 point)
    {
        var local = Camera.ToLocalPoint(Object, point);
        float value = IsVertical ? (local.Y + PaintBounds.Bottom) / Height : (local.X - PaintBounds.Left) / Width;
        return Math.Clamp(value, 0, 1);
    }

    protected override void Created()
    {
        var trigger = Object.GetOrAdd<Trigger>();
        trigger.DragThreshold = 0;
        trigger.TouchMargin = TouchMargin;
        trigger.Pressed.Add(UpdateValue);
        trigger.Dragged.Add(UpdateValue);
        trigger.Released.Add(() => Released.Run(this));
    }

    void UpdateValue() => Value = ValueAt(Touches.LastPosition);
}
