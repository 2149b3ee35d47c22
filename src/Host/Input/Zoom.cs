using System.Numerics;

namespace Orrik.Host;

/// <summary>Combines a pinch with two fingers and the mouse wheel over the widget into one zoom gesture.</summary>
public sealed class Zoom : Component
{
    /// <summary>How much one step of the wheel changes <see cref="Spread"/>.</summary>
    const float UnitsPerStep = 60;

    /// <summary>A zoom by wheel ends after this many seconds without a step.</summary>
    const double WheelPauseSeconds = 0.3;

    double wheelEndsAt;

    /// <summary>How far the wheel was turned since the start of the gesture, as a <see cref="Spread"/>.</summary>
    float wheelSpread;

    /// <summary>The distance between the fingers that counts as a spread of 0. Null while there is no pinch.</summary>
    float? zeroDistance;

    public HandlerList Begun { get; } = new();
    public HandlerList Changed { get; } = new();
    public HandlerList Ended { get; } = new();

    public bool IsRunning { get; private set; }

    /// <summary>
    /// How much the distance between the fingers has grown since the start, in units of the virtual screen. Negative if
    /// the fingers moved closer together.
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
        wheelSpread = 0;
        wheelEndsAt = 0;
        zeroDistance = null;
        if (!IsRunning)
            return;
        IsRunning = false;
        if (IsAlive)
            Ended.Run(this);
        Spread = 0;
    }
}
