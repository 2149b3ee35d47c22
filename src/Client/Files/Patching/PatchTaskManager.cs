using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Runs the routines of the patch system, independently of the current scene.</summary>
public sealed class PatchTaskManager : PersistentComponent<PatchTaskManager>
{
    public Routine AddTask(IEnumerator<object?> routine) => Run(routine);
}
