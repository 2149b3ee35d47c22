using Orrik.Host;

namespace Velmora;

/// <summary>The states of a transition cover, in the order in which it passes through them.</summary>
public enum SceneTransitionState
{
    None,
    Opening,
    Full,
    Closing,
    PostDelay,
    Closed,
}

/// <summary>A cover that hides the screen during scene changes. It is above all screens and popups.</summary>
public abstract class SceneTransition : Component
{
    internal const int Depth = 5000;

    protected AnimationPlayer Clips { get; private set; } = null!;
    protected Panel Panel { get; private set; } = null!;

    /// <summary>
    /// Sets the parameter that the next scene passes by its <see cref="TransitionOverrideAttribute"/>.
    /// </summary>
    public virtual void SetParameter(object? param) { }

    /// <summary>Called when the cover enters a state, to start the animation of that state.</summary>
    public abstract void OnBeginState(SceneTransitionState state);

    /// <summary>Called in every frame. Returns whether the current state is completed.</summary>
    public virtual bool OnUpdateState(SceneTransitionState state) => !Clips.IsPlaying;

    /// <summary>Hides the cover immediately.</summary>
    public virtual void OnTerminate() => Object.Active = false;

    protected override void Build()
    {
        Panel = Object.Add<Panel>();
        Panel.Depth = Depth;
        Clips = Object.Add<AnimationPlayer>();
        Toast.SuspendWhile(this); // A toast could disappear before the next screen is visible.
    }
}
