using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>A component of which one at most stands on the screen, made and destroyed on demand.</summary>
public abstract class ComponentSingleton<T> : Component
    where T : ComponentSingleton<T>, new()
{
    static T? instance;

    /// <summary>Null until it is made; never makes one.</summary>
    public static T? Instance => instance;
    public static T? Inst => instance;

    public static bool IsValid => instance is { IsAlive: true };

    public static T CreateInstance() => instance = Template.Create<T>(GameHost.Current?.UiRoot);

    public static void DestroyInstance()
    {
        if (IsValid)
            instance!.Object.Destroy();
        instance = null;
    }
}
