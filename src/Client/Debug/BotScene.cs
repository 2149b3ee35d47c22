using Orrik.Host;

namespace Velmora;

/// <summary>
/// Plays one kind of screen by chance: every few seconds it does one of its actions, and nobody else can touch the
/// screen.
/// </summary>
public abstract class BotScene : Component
{
    const double ActionIntervalSeconds = 3;

    double lastProcessTime;
    InputLock? inputLock;

    public sealed record BotAction(float Probability, Action Action);

    protected List<BotAction> Actions { get; } = [];
    protected double SceneEnterTime { get; private set; }

    /// <summary>It does nothing more.</summary>
    protected bool BlockUpdate { get; set; }

    /// <summary>Whether it keeps touches away while it plays.</summary>
    public bool LockInput { get; private set; } = true;

    public void Initialize(SceneHostConfig? sceneConfig)
    {
        SceneEnterTime = lastProcessTime = Clock.UnscaledTime;
        OnEnter(sceneConfig);
    }

    public void SetLockInput(bool value)
    {
        LockInput = value;
        SetInputBlocked(value);
    }

    /// <summary>Takes the lock, or gives it back; once.</summary>
    internal void SetInputBlocked(bool isBlocked)
    {
        if (isBlocked && LockInput)
            inputLock ??= InputLock.Acquire(this);
        if (isBlocked)
            return;
        inputLock?.Dispose();
        inputLock = null;
    }

    public void OnBotUpdate()
    {
        if (BlockUpdate || Clock.UnscaledTime - lastProcessTime < ActionIntervalSeconds)
            return;
        lastProcessTime = Clock.UnscaledTime;
        ProcessAction();
    }

    public abstract void OnEnter(SceneHostConfig? sceneConfig);

    public virtual void OnExit() { }

    public virtual void ProcessAction() => ProcessAction(Random.Shared.NextSingle() * CalcTotalProbability());

    /// <summary>Does the first action whose weight, with all before it, reaches the number.</summary>
    public void ProcessAction(float threshold)
    {
        float sum = 0;
        Actions.Find(action => (sum += action.Probability) >= threshold)?.Action();
    }

    public float CalcTotalProbability() => Actions.Sum(static action => action.Probability);
}
