namespace Velmora;

/// <summary>
/// Selects the cover of the transition to a scene: "TYPE_A" shows the name of the scene, whose key in the UI strings is
/// the parameter. "TYPE_B" shows the loading screen.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TransitionOverrideAttribute(string key, object? param = null) : Attribute
{
    public string Key => key;
    public object? Param => param;
}
