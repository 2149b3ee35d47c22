using Orrik.Foundation;

namespace Velmora;

/// <summary>What the last rehearsal earned, until its screen has told it.</summary>
public sealed class RehearsalRewardState : GameState
{
    public bool RewardExists { get; set; }
    public int PeakPoint { get; set; }
}
