using Orrik.Foundation;

namespace Velmora;

/// <summary>Stores the reward of the last rehearsal until the screen of the rehearsal opens.</summary>
public sealed class RehearsalRewardState : GameState
{
    public bool RewardExists { get; set; }
    public int PeakPoint { get; set; }
}
