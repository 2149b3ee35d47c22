using Velmora.Data;

namespace Velmora;

/// <summary>Chooses how hard the songs of new rivals are.</summary>
public sealed class GhostPVPSongDifficultySelectPopupParam : PopupParam
{
    /// <summary>Called once the server knows another choice.</summary>
    public Action<StageDifficulty>? ChangeAction { get; init; }
}

/// <summary>The player's own records, which others meet.</summary>
public sealed class GhostPVPSongRecordPopupParam : PopupParam
{
    public required IReadOnlyList<PvpRecord> RecordList { get; init; }
}

/// <summary>Explains the tiers.</summary>
public sealed class GhostPVPRankDetailPopupParam : PopupParam
{
    /// <summary>0 for a player without a tier.</summary>
    public int MyRankingGrade { get; init; }
}
