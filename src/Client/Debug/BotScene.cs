using Orrik.Host;

namespace Velmora;

/// <summary>
/// Base class of the bot's handlers for certain scenes. A handler performs a random action every few seconds, and
/// blocks the player's touches if <see cref="LockInput"/> is set.
/// </summary>
public abstract class BotScene : Component
{
    const double ActionIntervalSeconds = 3;

    double lastProcessTime;
    InputLock? inputLock;

    /// <summary>An action that the bot may perform.</summary>
    /// <param name="Probability">Weight of the action, relative to the weights of the others.</param>
    public sealed record BotAction(float Probability, Action Action);

    protected List<BotAction> Actions { get; } = [];
    protected double SceneEnterTime { get; private set; }

    /// <summary>Whether to stop performing actions.</summary>
    protected bool BlockUpdate { get; set; }

    /// <summary>Whether the player's touches are blocked while the bot is active.</summary>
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

    /// <summary>Blocks the player's touches if <see cref="LockInput"/> is set, or stops blocking them.</summary>
    internal void SetInputBlocked(bool isBlocked)
    {
        if (isBlocked)
        {
            if (LockInput)
                inputLock ??= InputLock.Acquire(this);
            return;
        }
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

    /// <summary>
    /// Performs the first action whose weight, added to the weights before it, reaches the given number.
    /// </summary>
    public void ProcessAction(float threshold)
    {
        float sum = 0;
        foreach (var action in Actions)
        {
            sum += action.Probability;
            if (sum < threshold)
                continue;
            action.Action();
            return;
        }
    }

    public float CalcTotalProbability() => Actions.Sum(static action => action.Probability);
}
