using System.Numerics;

namespace Orrik.Host;

/// <summary>Two fingers, or the wheel over its widget, as one zoom.</summary>
public sealed class Zoom : Component
{
    /// <summary>A step of the wheel spreads the fingers so far, and a zoom by wheel ends after such a pause.</summary>
    const float UnitsPerStep = 60;
    const double WheelPauseSeconds = 0.3;

    double wheelEndsAt;
    float wheelSpread;
    float? zeroDistance;

    public HandlerList Begun { get; } = new();
    public HandlerList Changed { get; } = new();
    public HandlerList Ended { get; } = new();

    public bool IsRunning { get; private set; }

    /// <summary>
    /// How much further apart the fingers are than at the start, in units of the field; below 0 they closed in.
    /// </summary>
    public float Spread { get; private set; }

    protected override void Created()
    {
        var trigger = Object.GetOrAdd<Trigger>();
        trigger.Wheeled.Add(() =>
        {
            wheelSpread += trigger.WheelSteps * UnitsPerStep;
            wheelEndsAt = Clock.FrameStartTime + WheelPauseSeconds;
        });
    }

    protected override void Frame()
    {
        if (!Touches.ReachWidgets)
            End();
        else if (Touches.FirstTwo is (var first, var second))
        {
            float distance = Vector2.Distance(first.Position, second.Position);
            zeroDistance ??= distance - Spread;
            UpdateSpread(distance - zeroDistance.Value);
        }
        else if (zeroDistance == null && Clock.FrameStartTime < wheelEndsAt)
            UpdateSpread(wheelSpread);
        else
            End();
    }

    protected override void Disabled() => End();

    void UpdateSpread(float newSpread)
    {
        if (!IsRunning)
        {
            IsRunning = true;
            Begun.Run(this);
        }
        if (Spread == newSpread)
            return;
        Spread = newSpread;
        Changed.Run(this);
    }

    void End()
    {
        (wheelSpread, wheelEndsAt, zeroDistance) = (0, 0, null);
        if (!IsRunning)
            return;
        IsRunning = false;
        if (IsAlive)
            Ended.Run(this);
        Spread = 0;
    }
}
