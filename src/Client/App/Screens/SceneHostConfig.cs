using Orrik.Host;

namespace Velmora;

/// <summary>The root of a scene's layout.</summary>
public abstract partial class SceneHostConfig : Component
{
    /// <summary>Forgets the function that runs every minute.</summary>
    public static void ClearScehduling() { }
}
