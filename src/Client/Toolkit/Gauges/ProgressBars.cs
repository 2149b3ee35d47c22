using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Draws the value of a bar to its goal like a spring.</summary>
public class WidgetAnimatedProgressBar : Component
{
    const float Tolerance = 0.01f;

    Action? onFinished;

    /// <summary>The one whose end is being told: a handler shared by several bars sees which one it was.</summary>
    public static WidgetAnimatedProgressBar? current { get; private set; }

    /// <summary>The bar on its own object where none is named.</summary>
    public Bar? targetObject { get; set; }
    public float targetValue { get; set; }
    public float strength { get; set; } = 10;

    /// <summary>A bar that moves already gets a new goal, and a new handler.</summary>
    public static WidgetAnimatedProgressBar Begin(
        Bar targetObject,
        float targetValue,
        float strength,
        Action? finishCallback = null
    )
    {
        var animation = targetObject.Object.GetOrAdd<WidgetAnimatedProgressBar>();
        (animation.targetObject, animation.targetValue, animation.strength, animation.onFinished) = (
            targetObject,
            targetValue,
            strength,
            finishCallback
        );
        animation.IsEnabled = true;
        if (finishCallback != null && !animation.Object.ActiveInHierarchy)
            animation.Finish(targetObject); // somebody waits for it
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
            Log.TryRun(onFinished, $"{this}, its end");
        current = null;
    }
}

/// <summary>
/// Moves the value of the bar on its object in a given time. A curve that goes too far stops at the ends.
/// </summary>
public class WidgetTweenProgressBar : Tween<float>
{
    Bar? Bar => field ??= Object.Get<Bar>();

    public override float Value
    {
        get => Bar?.Value ?? 1;
        set => Bar?.Value = value;
    }

    /// <summary>From where it stands to another value; without a duration it is there at once.</summary>
    public static WidgetTweenProgressBar Begin(SceneObject go, float duration, float targetValue, float delay = 0)
    {
        var tween = go.GetOrAdd<WidgetTweenProgressBar>();
        tween.PlayTo(targetValue, duration, duration > 0 ? delay : 0);
        return tween;
    }

    protected override float Lerp(float from, float to, float fraction) =>
        Blend.Lerp(from, to, Math.Clamp(fraction, 0, 1));
}
