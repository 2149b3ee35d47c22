using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Draws a panel with its contents to a place while the region stays where it is, and waits while a finger holds them.
/// Its rest is always reported, also when something cuts it short.
/// </summary>
public class PanelSpring : Component
{
    const float MinDistance = 0.1f;

    Action? settledCallback;
    long startFrame;

    /// <summary>The one whose rest is being reported.</summary>
    public static PanelSpring? Current { get; private set; }

    /// <summary>Where the panel's object will stand, as its parent sees it.</summary>
    public Vector3 Target { get; private set; }
    public double Strength { get; private set; }
    public bool IsMoving { get; private set; }

    /// <summary>
    /// Starts from where the panel stands; it takes the place of one that runs. On an inactive panel it is there at
    /// once.
    /// </summary>
    public static PanelSpring Start(SceneObject panel, Vector3 target, double strength = 10, Action? onSettled = null)
    {
        var spring = panel.GetOrAdd<PanelSpring>();
        var previousCallback = spring.settledCallback;
        (spring.Target, spring.Strength, spring.settledCallback) = (target, strength, onSettled);
        (spring.startFrame, spring.IsMoving) = (Clock.FrameCount, true);
        spring.IsEnabled = true;
        spring.Notify(previousCallback);
        if (!panel.ActiveInHierarchy)
            spring.Finish();
        return spring;
    }

    /// <summary>Leaves the panel where it is.</summary>
    public void Stop()
    {
        if (!IsMoving)
            return;
        IsMoving = false;
        IsEnabled = false;
        var callback = settledCallback;
        settledCallback = null;
        Notify(callback);
    }

    /// <summary>Moves the contents; the region stays where it is.</summary>
    internal static void MoveTo(SceneObject sceneObject, Vector3 position)
    {
        var offset = position - sceneObject.Position;
        sceneObject.Position = position;
        if (sceneObject.Get<Panel>() is { } panel)
            panel.Offset -= new Vector2(offset.X, offset.Y) / new Vector2(sceneObject.Scale.X, sceneObject.Scale.Y);
    }

    protected override void LateFrame()
    {
        if (!IsMoving || startFrame == Clock.FrameCount || Object.Get<ScrollView>() is { IsHeld: true })
            return;
        var position = Spring.Approach(Object.Position, Target, Strength, Clock.UnscaledDeltaTime);
        if (Vector3.DistanceSquared(position, Target) < MinDistance * MinDistance)
            Finish();
        else
            MoveTo(Object, position);
    }

    protected override void Disabled()
    {
        if (IsMoving)
            Finish();
    }

    void Finish()
    {
        MoveTo(Object, Target);
        Stop();
    }

    void Notify(Action? callback)
    {
        if (callback == null)
            return;
        var previous = Current;
        Current = this;
        Log.TryRun(callback, $"{this}, at rest");
        Current = previous;
    }
}
