using Orrik.Host;

namespace Velmora;

/// <summary>Runs the routines of patches on an object that survives all scenes.</summary>
public sealed class PatchTaskManager : Component
{
    static PatchTaskManager? instance;

    public static PatchTaskManager Instance
    {
        get
        {
            if (instance is { Alive: true }) return instance;
            instance = new PatchTaskManager();
            instance.Object.Stays = true;
            instance.Object.Parent = null;
            return instance;
        }
    }

    public Routine AddTask(IEnumerator<object?> routine) => Run(routine);
}
