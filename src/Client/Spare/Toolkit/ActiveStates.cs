using Orrik.Host;

namespace Velmora;

/// <summary>Switches an object on and off with another one.</summary>
public class ActiveStateFollower : Component
{
    /// <summary>On while the other one is off.</summary>
    public bool reverse { get; set; }
    public SceneObject? refObject { get; set; }

    /// <summary>Its own object, if no other is named.</summary>
    public SceneObject? targetObject { get; set; }

    /// <summary>Follows in every frame, not only when it is enabled.</summary>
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

/// <summary>Shows one of three objects by chance.</summary>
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

/// <summary>The objects of a screen that a tutorial may switch on and off, by name.</summary>
public sealed class DisableTarget
{
    public Dictionary<string, DisableState> ControllableHostObjects { get; } = [];

    public void Register(string key, SceneObject target) =>
        ControllableHostObjects.Add(key, new() { TargetObject = target });
}

public sealed class DisableState
{
    public required SceneObject TargetObject { get; set; }
}
