using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>Keeps its object on the place of another one. While that is gone or switched off, it hides.</summary>
public class VL2TargetObjectTracker : Component
{
    bool sleepAndDetectTargetActive;

    public SceneObject? target { get; set; }

    bool HasTarget => target is { ActiveInHierarchy: true };

    /// <summary>Follows the target from now on, in place of any other.</summary>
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
            if (!sleepAndDetectTargetActive)
                Routine.Start(WakeUp()); // a hidden object runs none itself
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
