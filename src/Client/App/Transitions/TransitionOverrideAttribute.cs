namespace Velmora;

/// <summary>
/// What covers the screen on the way to a scene: "TYPE_A" wipes with the scene's name (the key of a UI string),
/// "TYPE_B" shows a star.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TransitionOverrideAttribute(string key, object? param = null) : Attribute
{
    public string Key => key;
    public object? Param => param;
}
