using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Parameter of the scene with the list of opponents.</summary>
public sealed class GhostPVPSceneParam : SceneParam;

/// <summary>Parameter of the scene with the songs of the rehearsal.</summary>
public sealed class GhostPVPRehearsalSceneParam : SceneParam;

/// <summary>The player's result in the last week of ghost PVP, and the reward for it.</summary>
public sealed class GhostPVPGetRewardPopupParam : PopupParam
{
    public int LastRanking { get; init; }
    public int LastRankingGrade { get; init; }
    public IRankTierRewardData? Reward { get; init; }
}

/// <summary>Whether the player came to the rehearsal from the lobby.</summary>
public sealed class RehearsalFromMainLobbyState : GameState
{
    public bool FromMainLobby { get; init; }
}
