using Orrik.Host;

namespace Velmora;

public enum SceneTransitionState
{
    None,
    Opening,
    Full,
    Closing,
    PostDelay,
    Closed,
}

/// <summary>A cover that comes over the screen and goes again. It stands above all screens and popups.</summary>
public abstract class SceneTransition : Component
{
    internal const int Depth = 5000;

    protected AnimationPlayer Clips { get; private set; } = null!;
    protected Panel Panel { get; private set; } = null!;

    /// <summary>What the next scene says about its cover.</summary>
    public virtual void SetParameter(object? param) { }

    public abstract void OnBeginState(SceneTransitionState state);

    /// <summary>Asked in every frame: whether the state has done its work.</summary>
    public virtual bool OnUpdateState(SceneTransitionState state) => !Clips.IsPlaying;

    /// <summary>Out of sight, at once.</summary>
    public virtual void OnTerminate() => Object.Active = false;

    protected override void Build()
    {
        Panel = Object.Add<Panel>();
        Panel.Depth = Depth;
        Clips = Object.Add<AnimationPlayer>();
        Toast.SuspendWhile(this); // it would be gone before the next screen is there
    }
}
