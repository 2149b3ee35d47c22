using Velmora.Data;

namespace Velmora.Server;

/// <summary>A duel with a rival, or the revenge for an attack.</summary>
/// <param name="sequence">Number of the rival or the attack.</param>
sealed class Duel(Call call, Player player, bool isRevenge, int sequence)
{
    readonly ContestPlayers players = new(call);
    readonly PvpOpponent opponent =
        (isRevenge ? player.Find<Attack>(sequence) : (PvpOpponent?)player.Find<Rival>(sequence))
        ?? throw CommandException.InvalidRequest($"The player has no {(isRevenge ? "attack" : "rival")} {sequence}.");

    GameData GameData => call.Server.GameData;

    /// <summary>Peak points for winning the duel. Higher difficulties give more.</summary>
    int PeakPoints => 10 * (opponent.Difficulty - StageDifficulty.SD_EASY + 1);

    /// <summary>Starts the duel, which costs duel stamina and an attempt. Each attack can be avenged once.</summary>
    public PvpPreviewResponse Start(int[][] deck)
    {
        CheckOpen(player);
        player.CheckDeck(deck);
        opponent.PlayCount++;
        switch (opponent)
        {
            case { WinStatus: true } or Attack { RevengeStatus: true }:
                throw CommandException.InvalidRequest($"The duel {sequence} was already won or avenged.");
            case Rival rival when rival.PlayCount > GameData.Tables.ConfigManager.GetMaxDuelAttempts():
                throw new CommandException(
                    ErrorCodes.NoAttemptsLeft,
                    $"The player has used all attempts against the rival {sequence}."
                );
            case Rival rival:
                rival.PlayStatus = true;
                break;
            case Attack attack:
                attack.RevengeStatus = true;
                break;
        }
        if (!player.PayDuelStamina(GameData.Tables.ConfigManager.GetDuelCost()))
            throw new CommandException(ErrorCodes.NoStamina, "The player has too little duel stamina.");
        // If this duel is still open, losing it changes the saved opponent, which must not be overwritten afterwards.
        SaveOpponent();
        LoseOpenDuel(call, player);
        SetOpenDuel(sequence);

        var chart = GameData.GetChart(opponent.SongId, opponent.Difficulty);
        return new()
        {
            PatternUrl = [QuickPlayCommands.CreateChartUrl(player, chart)],
            GameToken = player.OpenPlay(Kind, sequence, chart).Token,
            MatchPlayData = GetOpponentLog(),
        };
    }

    /// <summary>Applies the result of the duel. The player also wins with an equal score.</summary>
    public PvpResultResponse Finish(Outcome outcome, string log) =>
        player.ClosePlay(
            outcome.Token,
            IsThisDuel,
            _ =>
            {
                CheckStarted();
                var chart = GameData.GetChart(opponent.SongId, opponent.Difficulty);
                var stars = outcome.Check(player, chart);
                bool isWon = outcome.Tally.Score >= opponent.OpponentScore;
                var result = new PvpResultResponse
                {
                    IncExp = GameData.GetPlayReward(chart.Difficulty, chart.GetClassType(outcome.Tally.Score)).Exp,
                };
                player.SaveDuelRecord(chart, outcome, stars, log);
                SaveResult(result, isWon, outcome.Tally.Score, ShownDeck.Create(stars, outcome.Leader));

                if (isWon)
                {
                    result.PeakPoint = PeakPoints;
                    result.RewardList.Add(player.Earn(RewardType.RT_PEAK_POINT, 0, result.PeakPoint));
                }
                result.LevelUp = player.AddExp(result.IncExp);
                var summary = outcome.Tally.CreateSummary(GameData, chart, stars.OfType<Star>()) with
                {
                    Mode = StageModeType.GhostPvp,
                    IsRevenge = isRevenge,
                };
                player.Report(summary.ToQuestConditions());
                player.Report(QuestEvents.DuelCompleted(isWon, isRevenge));
                result.Level = player.Account.Level;
                result.UserExp = player.Account.Exp;
                return result;
            }
        );

    /// <summary>Counts the duel as lost.</summary>
    public PvpResultFailResponse GiveUp(string token) =>
        player.ClosePlay(
            token,
            IsThisDuel,
            _ =>
            {
                CheckStarted();
                return Lose();
            }
        );

    /// <summary>
    /// Counts a duel that was started but not finished as lost, for example after the game was closed. Returns false if
    /// there is none.
    /// </summary>
    public static bool LoseOpenDuel(Call call, Player player)
    {
        var duelist = player.Duelist;
        if (duelist.OpenDuel == 0)
            return false;
        new Duel(call, player, duelist.IsOpenRevenge, duelist.OpenDuel).Lose();
        return true;
    }

    /// <summary>Rejects new duels and rehearsals between the end of the duels and the next week.</summary>
    public static void CheckOpen(Player player)
    {
        if (player.Now >= ContestWeek.At(player.Now).DuelsEnd)
            throw new CommandException(ErrorCodes.NotAvailable, "The duels of this week have ended.");
    }

    StageSubModeType Kind => isRevenge ? StageSubModeType.GhostPvp_Revenge : StageSubModeType.GhostPvp_Normal;

    bool IsThisDuel(Play play) => play.Kind == Kind && play.Sequence == sequence;

    /// <summary>Rejects the result if the duel was already counted as lost.</summary>
    void CheckStarted()
    {
        var duelist = player.Duelist;
        if (duelist.OpenDuel != sequence || duelist.IsOpenRevenge != isRevenge)
            throw CommandException.InvalidRequest($"The duel {sequence} isn't open.");
    }

    PvpResultFailResponse Lose()
    {
        var change = new PvpResultFailResponse();
        SaveResult(change, isWon: false, score: 0, deck: null);
        return change;
    }

    /// <summary>Saves the result and the new ratings, and adds the attack to the opponent's account.</summary>
    void SaveResult(PvpResultFailResponse change, bool isWon, int score, DeckInfoResponse? deck)
    {
        var tiers = GameData.Tables.GhostPVPManager;
        var other = players.FindAccount(opponent.OpponentGuid);
        change.PrevElo = player.DuelRating;
        change.PrevOpponentElo = players.UpdateRating(opponent).OpponentElo;
        (change.Elo, change.OpponentElo) = DuelRatings.GetNewRatings(change.PrevElo, change.PrevOpponentElo, isWon);
        change.RankingGrade = tiers.GetTier(change.Elo);
        change.OpponentRankingGrade = tiers.GetTier(change.OpponentElo);
        player.SetDuelRating(change.Elo, hasPlayed: true);
        if (players.FindInventedPlayer(opponent.OpponentGuid) is { } invented)
            player.SetOpponentRating(invented, change.OpponentElo);
        other?.SetDuelRating(change.OpponentElo, hasPlayed: false);
        if (other != null && !isRevenge)
        {
            var attack = new Attack
            {
                SongId = opponent.SongId,
                Difficulty = opponent.Difficulty,
                OpponentScore = score,
                OpponentDeckInfo = deck,
                OpponentElo = change.Elo,
                OpponentRankingGrade = change.RankingGrade,
                WinStatus = !isWon,
            };
            players.FindProfile(player.Guid)!.CopyTo(attack);
            other.ReceiveAttack(attack);
        }

        opponent.OpponentElo = change.OpponentElo;
        opponent.OpponentRankingGrade = change.OpponentRankingGrade;
        if (opponent is Attack avenged)
            avenged.RevengeWin = isWon;
        else
            opponent.WinStatus = isWon;
        SaveOpponent();
        SetOpenDuel(0);
        var ranking = players.GetDuelRanking(ContestWeek.At(player.Now).Number);
        change.TotalParticipant = ranking.Count;
        change.Ranking = ranking.FindIndex(duelist => duelist.Guid == player.Guid) + 1;
    }

    /// <summary>
    /// Returns how the opponent's score grew during the recorded play. Returns an empty text if the opponent has a
    /// better record by now. The game then estimates how the score grew.
    /// </summary>
    string GetOpponentLog()
    {
        long recordId = ChartRecord.GetId(opponent.SongId, opponent.Difficulty);
        var record = players.FindAccount(opponent.OpponentGuid)?.Find<DuelRecord>(recordId);
        return record?.Score == opponent.OpponentScore ? record.Log : "";
    }

    void SaveOpponent()
    {
        if (opponent is Rival rival)
            player.Put(rival);
        else
            player.Put((Attack)opponent);
    }

    /// <summary>Saves which duel is open.</summary>
    void SetOpenDuel(int openDuel)
    {
        var duelist = player.Duelist;
        duelist.OpenDuel = openDuel;
        duelist.IsOpenRevenge = isRevenge;
        player.Put(duelist);
    }
}
