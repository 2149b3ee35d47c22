using Velmora.Data;

namespace Velmora;

/// <summary>Parameters of the popup that selects the difficulty of duels.</summary>
public sealed class GhostPVPSongDifficultySelectPopupParam : PopupParam
{
    /// <summary>Called with the new difficulty after the server has saved it.</summary>
    public Action<StageDifficulty>? ChangeAction { get; init; }
}

/// <summary>The player's records that others can challenge.</summary>
public sealed class GhostPVPSongRecordPopupParam : PopupParam
{
    public required IReadOnlyList<PvpRecord> RecordList { get; init; }
}

/// <summary>Parameters of the popup that explains the tiers.</summary>
public sealed class GhostPVPRankDetailPopupParam : PopupParam
{
    /// <summary>The player's tier, or 0 if they have none.</summary>
    public int MyRankingGrade { get; init; }
}
