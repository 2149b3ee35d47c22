using System.Numerics;

namespace Orrik.Host;

/// <summary>Two fingers, or the wheel over its widget, as one zoom.</summary>
public sealed class Zoom : Component
{
    /// <summary>A step of the wheel spreads the fingers so far, and a zoom by wheel ends after such a pause.</summary>
    const float UnitsPerStep = 60;
    const double WheelPause = 0.3;

    double wheelEnds;
    float turned;
    float? apart;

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
        var trigger = Object.Need<Trigger>();
        trigger.Wheeled.Add(() =>
        {
            turned += trigger.WheelSteps * UnitsPerStep;
            wheelEnds = Clock.FrameStart + WheelPause;
        });
    }

    protected override void Frame()
    {
        if (!Touches.ReachWidgets)
            End();
        else if (Touches.FirstTwo is (var a, var b))
        {
            float distance = Vector2.Distance(a.Position, b.Position);
            apart ??= distance - Spread;
            Follow(distance - apart.Value);
        }
        else if (apart == null && Clock.FrameStart < wheelEnds)
            Follow(turned);
        else
            End();
    }

    protected override void Disabled() => End();

    void Follow(float spread)
    {
        if (!IsRunning)
        {
            IsRunning = true;
            Begun.Run(this);
        }
        if (Spread == spread)
            return;
        Spread = spread;
        Changed.Run(this);
    }

    void End()
    {
        (turned, wheelEnds, apart) = (0, 0, null);
        if (!IsRunning)
            return;
        IsRunning = false;
        if (Alive)
            Ended.Run(this);
        Spread = 0;
    }
}
