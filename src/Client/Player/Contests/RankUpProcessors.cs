namespace Velmora;

/// <summary>The ratings and tiers of both players before and after a duel. A higher tier is better.</summary>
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

/// <summary>Updates the rank after a duel and keeps the previous values for the result screen.</summary>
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

    /// <summary>Sets a result in which nothing has changed.</summary>
    public void ProcessNullResult()
    {
        var player = userGhostPvpMapper.GetMyRankingInfo();
        var opponent = userGhostPvpMapper.GetSelectedMatchItem();
        int elo = player?.Elo ?? 0;
        int grade = player?.RankingGrade ?? 0;
        int opponentElo = opponent?.OpponentElo ?? 0;
        int opponentGrade = opponent?.OpponentRankingGrade ?? 0;
        Result = new(elo, opponentElo, elo, opponentElo, grade, grade, opponentGrade, opponentGrade);
    }
}

/// <summary>The player's rank of the week before and after a play. A lower number is better.</summary>
public sealed record RankUpResult(int PrevRank, int NewRank);

/// <summary>
/// Updates the rank after a rank play and keeps the previous one for the result screen. Create it before the play is
/// reported to the server, because the reply already changes the current rank.
/// </summary>
public sealed class RankUpProcessor(IUserRankPlayMapper userRankPlayMapper)
{
    readonly int previousRank = userRankPlayMapper.GetCurrentRank();

    public RankUpResult? Result { get; private set; }

    /// <summary>Sets the new rank. A player without a previous rank always improves.</summary>
    public void Process(int newRank)
    {
        userRankPlayMapper.UpdateRank(newRank);
        Result = new(previousRank == 0 ? int.MaxValue : previousRank, newRank);
    }
}
