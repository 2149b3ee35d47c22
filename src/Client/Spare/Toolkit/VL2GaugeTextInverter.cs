using Orrik.Host;

namespace Velmora;

/// <summary>A scroll bar that scrolls smoothly to the tapped position instead of jumping there.</summary>
public class WidgetAnimatedScrollBar : ScrollBar
{
    const double Strength = 20;
    const float Tolerance = 0.01f;

    Routine? scrollRoutine;
    bool isPress;

    protected override void Created()
    {
        var trigger = Object.GetOrAdd<Trigger>();
        trigger.Pressed.Add(() => isPress = true);
        trigger.Released.Add(() =>
        {
            isPress = false;
            scrollRoutine?.Stop();
            scrollRoutine = Run(ScrollTo(ValueAt(Touches.LastPosition)));
        });
    }

    protected override void LateFrame()
    {
        if (isPress)
            Alpha = 1;
    }

    IEnumerator<object?> ScrollTo(float target)
    {
        // Stop at the target, or when the value hardly changes anymore.
        bool isMoving = true;
        while (isMoving && Math.Abs(target - Value) >= Tolerance)
        {
            float previous = Value;
            Value = Spring.Approach(previous, target, Strength, Clock.UnscaledDeltaTime);
            yield return null;
            isMoving = Math.Abs(Value - previous) >= Tolerance;
        }
        Released.Run(this);
    }
}

/// <summary>
/// Shows a text in a different color on the filled part of a bar. The component belongs to a panel with a second copy
/// of the text, at the left end of the bar.
/// </summary>
public class VL2GaugeTextInverter : Component
{
    Panel panel = null!;

    public required Bar progressBar { get; set; }

    protected override void Enabled()
    {
        panel = Object.GetOrAdd<Panel>();
        panel.Clipping = Clipping.Hard;
        panel.RegionSize = new(progressBar.Width, 2 * progressBar.Height);
        panel.RegionCenter = new(progressBar.Width / 2, 0);
        progressBar.Changed.Add(UpdateRegion);
        UpdateRegion();
    }

    protected override void Disabled() => progressBar.Changed.Remove(UpdateRegion);

    void UpdateRegion() => panel.Offset = new(-progressBar.Width * (1 - progressBar.Value), 0);
}
