namespace Velmora;

/// <summary>What a duel did to both players. A higher tier is a better one.</summary>
public sealed record PVPRankUpResult(
    int NewElo,
    int NewOpponentElo,
    int PrevElo,
    int PrevOpponentElo,
    int PrevRankGrade,
    int NewRankGrade,
    int PrevOpponentRankGrade,
    int NewOpponentRankGrade
);

/// <summary>Takes over the ratings after a duel, and keeps those of before for the screen that compares them.</summary>
public sealed class PVPRankUpProcessor(IUserGhostPVPMapper userGhostPvpMapper)
{
    public PVPRankUpResult? Result { get; private set; }

    public void ProcessRankUp(
        int elo,
        int opponentElo,
        int prevElo,
        int prevOpponentElo,
        int ranking,
        int rankingGrade,
        int opponentRankingGrade
    ) =>
        Result = userGhostPvpMapper.UpdateRanking(
            elo,
            opponentElo,
            prevElo,
            prevOpponentElo,
            ranking,
            rankingGrade,
            opponentRankingGrade
        );

    /// <summary>Nothing has changed.</summary>
    public void ProcessNullResult()
    {
        var (elo, player) = userGhostPvpMapper.GetMyRankingInfo() is { } GetSelectedMatchItem
            ? (GetSelectedMatchItem.Elo, GetSelectedMatchItem.RankingGrade)
            : default;
        var (opponentElo, opponentGrade) = userGhostPvpMapper.GetSelectedMatchItem() is { } opponent
            ? (opponent.OpponentElo, opponent.OpponentRankingGrade)
            : default;
        Result = new(elo, opponentElo, elo, opponentElo, player, player, opponentGrade, opponentGrade);
    }
}

/// <summary>The player's place of the week before and after a play. A smaller one is a better one.</summary>
public sealed record RankUpResult(int PrevRank, int NewRank);

/// <summary>
/// Takes over the place after a rank play, and compares it with the one of before. That is read when this is made: the
/// answer to a play may bring the new one twice.
/// </summary>
public sealed class RankUpProcessor(IUserRankPlayMapper userRankPlayMapper)
{
    readonly int previousRank = userRankPlayMapper.GetCurrentRank();

    public RankUpResult? Result { get; private set; }

    /// <summary>The first place that a player reaches is better than none.</summary>
    public void Process(int newRank)
    {
        userRankPlayMapper.UpdateRank(newRank);
        Result = new(previousRank == 0 ? int.MaxValue : previousRank, newRank);
    }
}
