using System.Numerics;

namespace Orrik.Host;

/// <summary>A bar whose value follows the finger.</summary>
public class Slider : Bar
{
    /// <summary>At either end half of the thumb stands outside.</summary>
    private protected virtual float Reach => 24;

    /// <summary>The finger let go.</summary>
    public HandlerList Released { get; } = new();

    /// <summary>The value, from 0 to 1, that a touch at this point of the field sets.</summary>
    public virtual float ValueAt(Vector2 point)
    {
        var local = Camera.OnPlane(Object, point);
        return Math.Clamp(Upright ? (local.Y + Box.Bottom) / Height : (local.X - Box.Left) / Width, 0, 1);
    }

    protected override void Created()
    {
        var trigger = Object.Need<Trigger>();
        (trigger.DragThreshold, trigger.Reach) = (0, Reach);
        trigger.Pressed.Add(Follow);
        trigger.Dragged.Add(Follow);
        trigger.Released.Add(() => Released.Run(this));
    }

    void Follow() => Value = ValueAt(Touches.LastPosition);
}
