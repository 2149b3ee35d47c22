namespace Orrik.Foundation;

/// <summary>Moves a value to a target over time, one step per frame.</summary>
public class Interpolator<T>
{
    T beginValue = default!;
    T targetValue = default!;
    T currentValue = default!;

    /// <summary>Progress of the movement, from 0 to 1.</summary>
    float currentLerpTime;

    /// <summary>Increase of the progress per second.</summary>
    float speed = 1;

    /// <summary>
    /// Returns the value between the start value and the target value at a progress from 0 to 1. Has to be set before
    /// the first update.
    /// </summary>
    public Func<T, T, float, T>? InterpolateFunc { get; set; }

    /// <summary>Called when the target is reached, but not by <see cref="Skip"/>.</summary>
    public Action? OnCompleteCallback { get; set; }

    public bool IsRunning { get; private set; }

    public T GetValue() => currentValue;

    public void Initialize(T initialValue) => currentValue = beginValue = initialValue;

    /// <summary>Starts to move from the current value to the target.</summary>
    /// <param name="progressPerSecond">Speed of the movement: at 2, it takes half a second.</param>
    public void Begin(T target, float progressPerSecond)
    {
        beginValue = currentValue;
        targetValue = target;
        currentLerpTime = 0;
        speed = progressPerSecond;
        IsRunning = true;
    }

    /// <summary>
    /// Sets the value for the current progress and then increases the progress. The first update therefore still
    /// results in the start value.
    /// </summary>
    public void UpdateValue(float deltaTime)
    {
        if (!IsRunning)
            return;
        if (InterpolateFunc == null)
            throw new InvalidOperationException(
                "The interpolator has no InterpolateFunc. Set it before the first update."
            );
        currentValue = InterpolateFunc(beginValue, targetValue, currentLerpTime);
        currentLerpTime += speed * deltaTime;
        if (currentLerpTime < 1)
            return;

        currentValue = targetValue;
        currentLerpTime = 1;
        OnCompleteCallback?.Invoke();
        IsRunning = false; // Also stops a movement that the callback has started.
    }

    /// <summary>Stops at the current value.</summary>
    public void Stop() => IsRunning = false;

    /// <summary>Jumps to the target value and stops there.</summary>
    public void Skip()
    {
        currentValue = targetValue;
        currentLerpTime = 1;
        IsRunning = false;
    }
}

/// <summary>Moves a number to a target over time, linearly unless another function is set.</summary>
public sealed class Interpolator : Interpolator<float>
{
    public Interpolator() =>
        InterpolateFunc = (begin, target, progress) => begin + (target - begin) * Math.Clamp(progress, 0, 1);
}
