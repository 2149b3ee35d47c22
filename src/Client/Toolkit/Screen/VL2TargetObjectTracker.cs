using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Keeps its object at the position of a target. The object is hidden while the target is inactive or destroyed.
/// </summary>
public class VL2TargetObjectTracker : Component
{
    bool sleepAndDetectTargetActive;

    public SceneObject? target { get; set; }

    bool HasTarget => target is { ActiveInHierarchy: true };

    /// <summary>Lets an object follow a target, instead of any previous one.</summary>
    public static VL2TargetObjectTracker Begin(SceneObject source, SceneObject target)
    {
        var tracker = source.GetOrAdd<VL2TargetObjectTracker>();
        tracker.target = target;
        tracker.IsEnabled = true;
        return tracker;
    }

    protected override void LateFrame()
    {
        if (!HasTarget)
        {
            Object.Active = false;
            // Without an owner, because routines of an inactive object do not run.
            if (!sleepAndDetectTargetActive)
                Routine.Start(WakeUp());
            return;
        }
        Object.WorldPosition = target!.WorldPosition;
        Object.Scale = Vector3.One;
        Object.Rotation = Quaternion.Identity;
    }

    IEnumerator<object?> WakeUp()
    {
        sleepAndDetectTargetActive = true;
        yield return Wait.Until(() => !IsAlive || HasTarget);
        sleepAndDetectTargetActive = false;
        if (IsAlive)
            Object.Active = true;
    }
}
