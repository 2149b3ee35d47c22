using Velmora.Data;

namespace Velmora;

/// <summary>An opponent as the list shows her, or the button that asks for new ones.</summary>
public sealed class GhostPvpMatchListData : IReuseCellData
{
    public int StageId { get; init; }
    public IPvpMatchListItem? PvpMatchListItem { get; init; }
    public SongBase? SongBase { get; init; }

    /// <summary>Null for one that the tables don't know: it can't be played.</summary>
    public SongPatternBase? Chart { get; init; }

    /// <summary>Null for a star that the tables don't know.</summary>
    public CharacterData? LeaderCharacter { get; init; }

    public int DeckPower { get; init; }

    /// <summary>This is the button.</summary>
    public bool RefreshCell { get; init; }

    public AssetType RefreshAssetType { get; init; } = AssetType.Gold;
    public int RefreshCost { get; init; }
    public bool EnoughAsset { get; init; } = true;
    public int TryMaxValuePerOneOpposite { get; init; } = 3;
    public int Index { get; set; }

    public bool CanTry => PvpMatchListItem?.PlayCount < TryMaxValuePerOneOpposite;
}

/// <summary>Another player's attack.</summary>
public sealed class GhostPvpDefenseListData : IReuseCellData
{
    public int StageId { get; init; }
    public required IPvpDefenseListItem PvpDefenseListItem { get; init; }
    public SongBase? SongBase { get; init; }
    public SongPatternBase? Chart { get; init; }
    public CharacterData? LeaderCharacter { get; init; }
    public int Index { get; set; }
}

/// <summary>A place of the ranking.</summary>
public sealed class GhostPvpRankingListData : IReuseCellData
{
    public required IPvpRankingListItem PvpRankingItem { get; init; }

    /// <summary>The player's own row.</summary>
    public bool Focused { get; set; }

    public CharacterData? CharacterData { get; init; }
    public int Index { get; set; }
}

/// <summary>A song of the rehearsal.</summary>
public sealed record GhostPvpRehearsalSongData(
    int StageId,
    SongBase? Song,
    StageDifficulty Difficulty,
    int Score,
    bool Cleared
);

/// <summary>A song with which the player meets others, and the deck that played it.</summary>
public sealed class GhostPvpSongRecordListData : IReuseCellData
{
    public SongBase? Song { get; init; }
    public int Score { get; init; }
    public UserDeckInfo? Deck { get; init; }

    /// <summary>By place; null for an empty one.</summary>
    public IReadOnlyList<CharacterData?> DeckCharacters { get; init; } = [];
    public int DeckPower { get; init; }
    public int Index { get; set; }
}
