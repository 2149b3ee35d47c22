namespace Orrik.Foundation;

/// <summary>Moves a value to a target over time, one step a frame.</summary>
public class Interpolator<T>
{
    T beginValue = default!;
    T targetValue = default!;
    T currentValue = default!;
    float currentLerpTime;
    float speed = 1;

    /// <summary>
    /// The value between begin and target at a progress from 0 to 1. There must be one before the first update.
    /// </summary>
    public Func<T, T, float, T>? InterpolateFunc { get; set; }

    /// <summary>Runs when the target is reached, not when it is skipped to.</summary>
    public Action? OnCompleteCallback { get; set; }

    public bool IsRunning { get; private set; }

    public T GetValue() => currentValue;

    public void Initialize(T initialValue) => currentValue = beginValue = initialValue;

    /// <summary>Starts from the current value; the speed is the share of the way covered in a second.</summary>
    public void Begin(T target, float progressPerSecond)
    {
        (beginValue, this.targetValue) = (currentValue, target);
        (currentLerpTime, this.speed) = (0, progressPerSecond);
        IsRunning = true;
    }

    /// <summary>
    /// Shows the progress made so far, then adds the step: the first update still gives the begin value.
    /// </summary>
    public void UpdateValue(float deltaTime)
    {
        if (!IsRunning)
            return;
        if (InterpolateFunc == null)
            throw new InvalidOperationException("The interpolator has no InterpolateFunc.");
        currentValue = InterpolateFunc(beginValue, targetValue, currentLerpTime);
        currentLerpTime += speed * deltaTime;
        if (currentLerpTime < 1)
            return;

        (currentValue, currentLerpTime) = (targetValue, 1);
        OnCompleteCallback?.Invoke();
        IsRunning = false; // also ends what the callback began
    }

    public void Stop() => IsRunning = false;

    public void Skip()
    {
        (currentValue, currentLerpTime) = (targetValue, 1);
        IsRunning = false;
    }
}

/// <summary>Interpolates a number, in a straight line unless its owner sets another curve.</summary>
public sealed class Interpolator : Interpolator<float>
{
    public Interpolator() =>
        InterpolateFunc = (begin, target, progress) => begin + (target - begin) * Math.Clamp(progress, 0, 1);
}
