using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>A component that survives all scenes, on an object of its own, made when it is first asked for.</summary>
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
