using Orrik.Host;

namespace Velmora;

/// <summary>Shows or hides an object together with another one.</summary>
public class ActiveStateFollower : Component
{
    /// <summary>Whether the object is visible while the other one is hidden.</summary>
    public bool reverse { get; set; }

    /// <summary>The other object, whose state is copied.</summary>
    public SceneObject? refObject { get; set; }

    /// <summary>The object to show or hide. By default, it is the component's own object.</summary>
    public SceneObject? targetObject { get; set; }

    /// <summary>Whether to copy the state in every frame, and not only when the component is enabled.</summary>
    public bool onUpdate { get; set; }

    protected override void Enabled() => UpdateState();

    protected override void Frame() => UpdateState();

    void UpdateState()
    {
        targetObject ??= Object;
        if (!onUpdate)
            IsEnabled = false;
        if (refObject != null)
            targetObject.Active = refObject.Active != reverse;
    }
}

/// <summary>Shows one of three objects at random.</summary>
public class ZQ2_StateSelector : Component
{
    public SceneObject? o_State1 { get; set; }
    public SceneObject? o_State2 { get; set; }
    public SceneObject? o_State3 { get; set; }
    public float f_Random { get; private set; }

    protected override void Created()
    {
        f_Random = GameRandom.NextFloat(0, 3);
        o_State1?.Active = f_Random < 1;
        o_State2?.Active = f_Random is >= 1 and <= 2;
        o_State3?.Active = f_Random > 2;
    }
}

/// <summary>The objects of a screen that tutorials can show and hide, by name.</summary>
public sealed class DisableTarget
{
    public Dictionary<string, DisableState> ControllableHostObjects { get; } = [];

    public void Register(string key, SceneObject target) =>
        ControllableHostObjects.Add(key, new() { TargetObject = target });
}

/// <summary>An object that tutorials can show and hide.</summary>
public sealed class DisableState
{
    public required SceneObject TargetObject { get; set; }
}
