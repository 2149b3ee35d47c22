using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// A component whose current instance is accessible from everywhere. It is created and destroyed on demand.
/// </summary>
public abstract class ComponentSingleton<T> : Component
    where T : ComponentSingleton<T>, new()
{
    static T? instance;

    /// <summary>The instance that was created last, or null. It may be destroyed: see <see cref="IsValid"/>.</summary>
    public static T? Instance => instance;

    /// <summary>A short name for <see cref="Instance"/>.</summary>
    public static T? Inst => instance;

    /// <summary>Whether there is an instance that has not been destroyed.</summary>
    public static bool IsValid => instance is { IsAlive: true };

    public static T CreateInstance() => instance = Template.Create<T>(GameHost.Current?.UiRoot);

    public static void DestroyInstance()
    {
        if (IsValid)
            instance!.Object.Destroy();
        instance = null;
    }
}
