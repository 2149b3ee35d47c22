using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Opens the list of opponents.</summary>
public sealed class GhostPVPSceneParam : SceneParam;

/// <summary>Opens the songs of the rehearsal.</summary>
public sealed class GhostPVPRehearsalSceneParam : SceneParam;

/// <summary>What the last week of ghost PVP earned.</summary>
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

/// <summary>The player has reached a higher tier of ghost PVP.</summary>
public sealed class GhostPVPRankUpPopupParam : PopupParam
{
    public int PreviousRankingGrade { get; init; }
    public int NewRankingGrade { get; init; }
}
