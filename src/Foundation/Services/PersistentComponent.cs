using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// A component with a single instance that survives scene changes and restarts of the game. The instance is created on
/// first use, on an object of its own.
/// </summary>
public abstract class PersistentComponent<T> : Component
    where T : PersistentComponent<T>, new()
{
    static T? instance;

    public static T Instance
    {
        get
        {
            if (instance is { IsAlive: true })
                return instance;
            instance = new T();
            instance.Object.SurvivesRestart = true;
            instance.Object.Parent = null;
            return instance;
        }
    }
}
