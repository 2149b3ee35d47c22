using Velmora.Data;

namespace Velmora;

/// <summary>A row in the list of opponents: either an opponent or the button that requests new ones.</summary>
public sealed class GhostPvpMatchListData : IReuseCellData
{
    public int StageId { get; init; }
    public IPvpMatchListItem? PvpMatchListItem { get; init; }
    public SongBase? SongBase { get; init; }

    /// <summary>The chart to play. If it is null because the tables don't have it, the duel cannot be played.</summary>
    public SongPatternBase? Chart { get; init; }

    /// <summary>The star who represents the opponent, or null if she is unknown.</summary>
    public CharacterData? LeaderCharacter { get; init; }

    public int DeckPower { get; init; }

    /// <summary>Whether this row is the button that requests new opponents.</summary>
    public bool RefreshCell { get; init; }

    public AssetType RefreshAssetType { get; init; } = AssetType.Gold;
    public int RefreshCost { get; init; }

    /// <summary>Whether the player can pay for new opponents.</summary>
    public bool EnoughAsset { get; init; } = true;

    /// <summary>Maximum number of duels against the same opponent.</summary>
    public int TryMaxValuePerOneOpposite { get; init; } = 3;
    public int Index { get; set; }

    public bool CanTry => PvpMatchListItem?.PlayCount < TryMaxValuePerOneOpposite;
}

/// <summary>A row in the list of attacks by other players.</summary>
public sealed class GhostPvpDefenseListData : IReuseCellData
{
    public int StageId { get; init; }
    public required IPvpDefenseListItem PvpDefenseListItem { get; init; }
    public SongBase? SongBase { get; init; }
    public SongPatternBase? Chart { get; init; }
    public CharacterData? LeaderCharacter { get; init; }
    public int Index { get; set; }
}

/// <summary>A row in the ranking.</summary>
public sealed class GhostPvpRankingListData : IReuseCellData
{
    public required IPvpRankingListItem PvpRankingItem { get; init; }

    /// <summary>Whether this is the player's own row.</summary>
    public bool Focused { get; set; }

    public CharacterData? CharacterData { get; init; }
    public int Index { get; set; }
}

/// <summary>A song of the rehearsal with the player's result.</summary>
public sealed record GhostPvpRehearsalSongData(
    int StageId,
    SongBase? Song,
    StageDifficulty Difficulty,
    int Score,
    bool Cleared
);

/// <summary>
/// The player's best play of a song, against which other players compete, with the deck that was used.
/// </summary>
public sealed class GhostPvpSongRecordListData : IReuseCellData
{
    public SongBase? Song { get; init; }
    public int Score { get; init; }
    public UserDeckInfo? Deck { get; init; }

    /// <summary>The stars of the deck by slot. An empty slot is null.</summary>
    public IReadOnlyList<CharacterData?> DeckCharacters { get; init; } = [];
    public int DeckPower { get; init; }
    public int Index { get; set; }
}
