using Orrik.Host;

namespace Velmora;

/// <summary>What each star earned with the last note, over her panel.</summary>
public sealed partial class UIInGame_PerformanceSet : Component
{
    public void SetPerformance(int idx, int perf) { }
}
