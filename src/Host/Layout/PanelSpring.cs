using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Draws a panel with its contents to a place while the region stays where it is, and waits while a finger holds them.
/// Its rest is always reported, also when something cuts it short.
/// </summary>
public class PanelSpring : Component
{
    const float Nothing = 0.1f;

    Action? atRest;
    long since;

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
    public static PanelSpring Begin(SceneObject panel, Vector3 target, double strength = 10, Action? atRest = null)
    {
        var spring = panel.Need<PanelSpring>();
        var before = spring.atRest;
        (spring.Target, spring.Strength, spring.atRest) = (target, strength, atRest);
        (spring.since, spring.IsMoving) = (Clock.FrameCount, true);
        spring.IsEnabled = true;
        spring.Tell(before);
        if (!panel.ActiveInTree)
            spring.Land();
        return spring;
    }

    /// <summary>Leaves the panel where it is.</summary>
    public void Stop()
    {
        if (!IsMoving)
            return;
        IsMoving = false;
        IsEnabled = false;
        var told = atRest;
        atRest = null;
        Tell(told);
    }

    /// <summary>Moves the contents; the region stays where it is.</summary>
    internal static void MoveTo(SceneObject thing, Vector3 place)
    {
        var way = place - thing.Position;
        thing.Position = place;
        if (thing.Get<Panel>() is { } panel)
            panel.Offset -= new Vector2(way.X, way.Y) / new Vector2(thing.Scale.X, thing.Scale.Y);
    }

    protected override void LateFrame()
    {
        if (!IsMoving || since == Clock.FrameCount || Object.Get<ScrollView>() is { IsHeld: true })
            return;
        var place = Spring.Move(Object.Position, Target, Strength, Clock.UnscaledDelta);
        if (Vector3.DistanceSquared(place, Target) < Nothing * Nothing)
            Land();
        else
            MoveTo(Object, place);
    }

    protected override void Disabled()
    {
        if (IsMoving)
            Land();
    }

    void Land()
    {
        MoveTo(Object, Target);
        Stop();
    }

    void Tell(Action? told)
    {
        if (told == null)
            return;
        var outer = Current;
        Current = this;
        Log.Guard(told, $"{this}, at rest");
        Current = outer;
    }
}
