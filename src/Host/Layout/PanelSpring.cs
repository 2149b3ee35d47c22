using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Moves the contents of a panel smoothly to a position, while the visible region stays in place. Pauses while a finger
/// holds the contents. The callback for the end is always called, even if the movement is interrupted.
/// </summary>
public class PanelSpring : Component
{
    /// <summary>The distance in units at which the movement ends.</summary>
    internal const float MinDistance = 0.1f;

    Action? settledCallback;
    long startFrame;

    /// <summary>The spring whose callback for the end is running, if any.</summary>
    public static PanelSpring? Current { get; private set; }

    /// <summary>The target position of the panel's object, relative to its parent.</summary>
    public Vector3 Target { get; private set; }

    /// <summary>How fast the contents move. See <see cref="Spring"/>.</summary>
    public double Strength { get; private set; }
    public bool IsMoving { get; private set; }

    /// <summary>
    /// Starts a movement from the current position, and ends the one that is running. An inactive panel is moved at
    /// once.
    /// </summary>
    /// <param name="onSettled">Called when the movement has ended.</param>
    public static PanelSpring Start(SceneObject panel, Vector3 target, double strength = 10, Action? onSettled = null)
    {
        var spring = panel.GetOrAdd<PanelSpring>();
        var previousCallback = spring.settledCallback;
        spring.Target = target;
        spring.Strength = strength;
        spring.settledCallback = onSettled;
        spring.startFrame = Clock.FrameCount;
        spring.IsMoving = true;
        spring.IsEnabled = true;
        spring.Notify(previousCallback);
        if (!panel.ActiveInHierarchy)
            spring.Finish();
        return spring;
    }

    /// <summary>Ends the movement at the current position.</summary>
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

    /// <summary>
    /// Moves a panel's object with its contents, and moves the visible region back by the same distance.
    /// </summary>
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
        if (Vector3.Distance(position, Target) < MinDistance)
            Finish();
        else
            MoveTo(Object, position);
    }

    protected override void Disabled()
    {
        if (IsMoving)
            Finish();
    }

    /// <summary>Moves the contents to the target and ends the movement.</summary>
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
