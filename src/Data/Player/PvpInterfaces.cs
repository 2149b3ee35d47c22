namespace Velmora.Data;

/// <summary>A duel with its opponent and result.</summary>
public interface IPvpMatchListItem
{
    int Sequence { get; }
    int SongId { get; }
    StageDifficulty Difficulty { get; }
    int OpponentGuid { get; }
    int OpponentElo { get; }
    int OpponentRankingGrade { get; }
    int OpponentScore { get; }
    DeckInfoResponse? OpponentDeckInfo { get; }

    /// <summary>Whether the player has played the duel.</summary>
    bool PlayStatus { get; }

    /// <summary>Whether the player has won the duel.</summary>
    bool WinStatus { get; }
    int PlayCount { get; }
    int CharacterId { get; }
    int CostumeId { get; }
    bool IsAwaken { get; }
    string Nickname { get; }
    int Level { get; }
}

/// <summary>An attack by another player, for which the player can take revenge.</summary>
public interface IPvpDefenseListItem : IPvpMatchListItem
{
    bool RevengeWin { get; }
}

/// <summary>The player's own rank.</summary>
public interface IPvpMyRankingInfo
{
    int TotalParticipant { get; }
    int Ranking { get; }
    int Elo { get; }
    int RankingGrade { get; }
}

/// <summary>A player in the ranking.</summary>
public interface IPvpRankingListItem
{
    int Guid { get; }
    int CharacterId { get; }
    int CostumeId { get; }
    int Grade { get; }
    bool IsAwaken { get; }
    int Elo { get; }
    int Level { get; }
    string Nickname { get; }
    int Ranking { get; }
    int RankingGrade { get; }
}
