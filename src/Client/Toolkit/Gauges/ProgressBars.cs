using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Moves the value of a bar towards a target, like a spring: fast at first, then ever slower.</summary>
public class WidgetAnimatedProgressBar : Component
{
    const float Tolerance = 0.01f;

    Action? onFinished;

    /// <summary>
    /// The instance whose callback is running, or null. It tells a callback that several bars share which one has
    /// finished.
    /// </summary>
    public static WidgetAnimatedProgressBar? current { get; private set; }

    /// <summary>Bar to move. By default, it is the one on the same object.</summary>
    public Bar? targetObject { get; set; }
    public float targetValue { get; set; }
    public float strength { get; set; } = 10;

    /// <summary>
    /// Starts to move a bar. If it is moving already, the new target and callback replace the old ones.
    /// </summary>
    public static WidgetAnimatedProgressBar Begin(
        Bar targetObject,
        float targetValue,
        float strength,
        Action? finishCallback = null
    )
    {
        var animation = targetObject.Object.GetOrAdd<WidgetAnimatedProgressBar>();
        animation.targetObject = targetObject;
        animation.targetValue = targetValue;
        animation.strength = strength;
        animation.onFinished = finishCallback;
        animation.IsEnabled = true;
        if (finishCallback != null && !animation.Object.ActiveInHierarchy)
            animation.Finish(targetObject); // A hidden bar doesn't move, but the caller waits for the callback.
        return animation;
    }

    protected override void Started() => targetObject ??= Object.Get<Bar>();

    protected override void Frame()
    {
        if (targetObject is not { IsAlive: true } bar)
            return;
        float old = bar.Value;
        float value = Spring.Approach(old, targetValue, strength, Clock.DeltaTime);
        bool hasArrived = Math.Abs(value - targetValue) < Tolerance || Math.Abs(value - old) < Tolerance;
        if (Log.IsOn)
            Debug.LogFormat("Progress : {0}", value - old);
        if (hasArrived)
            Finish(bar);
        else
            bar.Value = value;
    }

    void Finish(Bar bar)
    {
        bar.Value = targetValue;
        IsEnabled = false;
        current = this;
        if (onFinished != null)
            Log.TryRun(onFinished, $"The finish callback of {this} failed");
        current = null;
    }
}

/// <summary>
/// Moves the value of the bar on its object in a given time. Curves that overshoot are cut off at both ends.
/// </summary>
public class WidgetTweenProgressBar : Tween<float>
{
    Bar? Bar => field ??= Object.Get<Bar>();

    public override float Value
    {
        get => Bar?.Value ?? 1;
        set => Bar?.Value = value;
    }

    /// <summary>Moves a bar from its current value to another one, at once if the duration is 0.</summary>
    public static WidgetTweenProgressBar Begin(SceneObject go, float duration, float targetValue, float delay = 0)
    {
        var tween = go.GetOrAdd<WidgetTweenProgressBar>();
        tween.PlayTo(targetValue, duration, duration > 0 ? delay : 0);
        return tween;
    }

    protected override float Lerp(float from, float to, float fraction) =>
        Blend.Lerp(from, to, Math.Clamp(fraction, 0, 1));
}
