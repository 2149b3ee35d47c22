using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>The ratings of both players before and after a duel, and the player's new rank.</summary>
[SnakeCase]
public class DuelRatingChange
{
    public int PreElo { get; set; }
    public int PreMatchElo { get; set; }
    public int Elo { get; set; }
    public int MatchElo { get; set; }
    public int RankingGrade { get; set; }
    public int MatchRankingGrade { get; set; }
    public int Total { get; set; }
    public int Ranking { get; set; }
}

/// <summary>The result of a duel that was played to its end: the ratings, the rewards and the experience.</summary>
[SnakeCase]
public sealed class DuelResult : DuelRatingChange
{
    public List<Reward> RewardList { get; set; } = [];
    public int UserExp { get; set; }
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
    public int PeakPoint { get; set; }
}

/// <summary>A duel with a rival, or the revenge for an attack.</summary>
/// <param name="sequence">Number of the rival or the attack.</param>
sealed class Duel(Call call, Player player, bool isRevenge, int sequence)
{
    readonly ContestPlayers players = new(call);
    readonly Opponent opponent =
        (isRevenge ? player.Find<Attack>(sequence) : (Opponent?)player.Find<Rival>(sequence))
        ?? throw CommandException.InvalidRequest($"The player has no {(isRevenge ? "attack" : "rival")} {sequence}.");

    GameData GameData => call.Server.GameData;

    /// <summary>Peak points for winning the duel. Higher difficulties give more.</summary>
    int PeakPoints => 10 * (opponent.Difficulty - StageDifficulty.SD_EASY + 1);

    /// <summary>Starts the duel, which costs duel stamina and an attempt. Each attack can be avenged once.</summary>
    public object Start(int[][] deck)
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
        return new
        {
            pattern_url = new[] { QuickPlayCommands.CreateChartUrl(player, chart) },
            game_token = player.OpenPlay(Kind, sequence, chart).Token,
            is_pvp_block = false,
            match_play_data = GetOpponentLog(),
        };
    }

    /// <summary>Applies the result of the duel. The player also wins with an equal score.</summary>
    public object Finish(Outcome outcome, string log) =>
        player.ClosePlay(
            outcome.Token,
            IsThisDuel,
            _ =>
            {
                CheckStarted();
                var chart = GameData.GetChart(opponent.SongId, opponent.Difficulty);
                var stars = outcome.Check(player, chart);
                bool isWon = outcome.Tally.Score >= opponent.MatchScore;
                var result = new DuelResult
                {
                    IncExp = GameData.GetPlayReward(chart.Difficulty, chart.GetClassType(outcome.Tally.Score)).Exp,
                };
                player.SaveDuelRecord(chart, outcome, stars, log);
                SaveResult(result, isWon, outcome.Tally.Score, new(stars, outcome.Leader));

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
    public object GiveUp(string token) =>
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

    DuelRatingChange Lose()
    {
        var change = new DuelRatingChange();
        SaveResult(change, isWon: false, score: 0, deck: null);
        return change;
    }

    /// <summary>Saves the result and the new ratings, and adds the attack to the opponent's account.</summary>
    void SaveResult(DuelRatingChange change, bool isWon, int score, ShownDeck? deck)
    {
        var tiers = GameData.Tables.GhostPVPManager;
        var other = players.FindAccount(opponent.MatchGuid);
        change.PreElo = player.DuelRating;
        change.PreMatchElo = players.UpdateRating(opponent).MatchElo;
        (change.Elo, change.MatchElo) = DuelRatings.GetNewRatings(change.PreElo, change.PreMatchElo, isWon);
        change.RankingGrade = tiers.GetTier(change.Elo);
        change.MatchRankingGrade = tiers.GetTier(change.MatchElo);
        player.SetDuelRating(change.Elo, hasPlayed: true);
        if (other == null)
            player.SetOpponentRating(opponent.MatchGuid, change.MatchElo);
        else
            other.SetDuelRating(change.MatchElo, hasPlayed: false);
        if (other != null && !isRevenge)
        {
            var attack = new Attack
            {
                SongId = opponent.SongId,
                Difficulty = opponent.Difficulty,
                MatchScore = score,
                MatchDeckInfo = deck,
                MatchElo = change.Elo,
                MatchRankingGrade = change.RankingGrade,
                WinStatus = !isWon,
            };
            attack.SetPlayer(players.FindProfile(player.Guid)!);
            other.ReceiveAttack(attack);
        }

        opponent.MatchElo = change.MatchElo;
        opponent.MatchRankingGrade = change.MatchRankingGrade;
        if (opponent is Attack avenged)
            avenged.RevengeWin = isWon;
        else
            opponent.WinStatus = isWon;
        SaveOpponent();
        SetOpenDuel(0);
        var ranking = players.GetDuelRanking(ContestWeek.At(player.Now).Number);
        change.Total = ranking.Count;
        change.Ranking = ranking.FindIndex(duelist => duelist.Guid == player.Guid) + 1;
    }

    /// <summary>
    /// Returns how the opponent's score grew during the recorded play. Returns an empty text if the opponent has a
    /// better record by now. The game then estimates how the score grew.
    /// </summary>
    string GetOpponentLog()
    {
        long recordId = ChartRecord.GetId(opponent.SongId, opponent.Difficulty);
        var record = players.FindAccount(opponent.MatchGuid)?.Find<DuelRecord>(recordId);
        return record?.Score == opponent.MatchScore ? record.Log : "";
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
