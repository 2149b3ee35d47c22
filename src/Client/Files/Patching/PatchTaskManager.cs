using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Runs the routines of patches, whatever scene is open.</summary>
public sealed class PatchTaskManager : PersistentComponent<PatchTaskManager>
{
    public Routine AddTask(IEnumerator<object?> routine) => Run(routine);
}
