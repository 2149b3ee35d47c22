using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>What a duel did to both ratings, and where that brought the player.</summary>
[SnakeCase]
public class DuelChange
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

/// <summary>The same with what the play earned.</summary>
[SnakeCase]
public sealed class DuelResult : DuelChange
{
    public List<Reward> RewardList { get; set; } = [];
    public int UserExp { get; set; }
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
    public int PeakPoint { get; set; }
}

/// <summary>A duel with a rival, or the revenge for an attack.</summary>
sealed class Duel(Call call, Player player, bool isRevenge, int sequence)
{
    readonly People people = new(call);
    readonly Opponent opponent =
        (isRevenge ? player.Find<Attack>(sequence) : (Opponent?)player.Find<Rival>(sequence))
        ?? throw Refusal.Impossible("There is no such rival.");

    World World => call.Server.World;

    /// <summary>What a won duel brings: the harder its chart, the more.</summary>
    int PeakPoints => 10 * (opponent.Difficulty - StageDifficulty.SD_EASY + 1);

    /// <summary>Takes the stamina and a try. There is one revenge for an attack.</summary>
    public object Begin(int[][] deck)
    {
        CheckOpen(player);
        player.Own(deck);
        opponent.PlayCount++;
        switch (opponent)
        {
            case { WinStatus: true } or Attack { RevengeStatus: true }:
                throw Refusal.Impossible("This duel is settled.");
            case Rival rival when rival.PlayCount > World.Tables.ConfigManager.DuelTries():
                throw new Refusal(Refusal.NoMoreTries, "There is no try left.");
            case Rival rival:
                rival.PlayStatus = true;
                break;
            case Attack attack:
                attack.RevengeStatus = true;
                break;
        }
        if (!player.PayDuelStamina(World.Tables.ConfigManager.DuelCost()))
            throw new Refusal(Refusal.NoStamina, "There is too little duel stamina.");
        KeepOpponent(); // first: if this very duel is open, its loss changes what is kept of the opponent
        LoseOpen(call, player);
        Note(sequence);

        var chart = World.Chart(opponent.SongId, opponent.Difficulty);
        return new
        {
            pattern_url = new[] { QuickPlayCommands.AddressOf(player, chart) },
            game_token = player.OpenPlay(Kind, sequence, chart).Token,
            is_pvp_block = false,
            match_play_data = LogOfOpponent(),
        };
    }

    /// <summary>An equal score wins.</summary>
    public object Finish(Outcome outcome, string log) =>
        player.ClosePlay(
            outcome.Token,
            IsMeant,
            _ =>
            {
                CheckBegun();
                var chart = World.Chart(opponent.SongId, opponent.Difficulty);
                var stars = outcome.Check(player, chart);
                bool isWon = outcome.Tally.Score >= opponent.MatchScore;
                var result = new DuelResult
                {
                    IncExp = World.RewardFor(chart.Difficulty, chart.ClassOf(outcome.Tally.Score)).Exp,
                };
                player.Record(chart, outcome, stars, log);
                Settle(result, isWon, outcome.Tally.Score, new(stars, outcome.Leader));

                if (isWon)
                    result.RewardList.Add(player.Earn(RewardType.RT_PEAK_POINT, 0, result.PeakPoint = PeakPoints));
                result.LevelUp = player.AddExp(result.IncExp);
                player.Report(
                    (
                        outcome.Tally.Facts(World, chart, stars.OfType<Star>()) with
                        {
                            Mode = StageModeType.GhostPvp,
                            IsRevenge = isRevenge,
                        }
                    ).Goals()
                );
                player.Report(Deeds.EndDuel(isWon, isRevenge));
                (result.Level, result.UserExp) = (player.Account.Level, player.Account.Exp);
                return result;
            }
        );

    public object GiveUp(string token) =>
        player.ClosePlay(
            token,
            IsMeant,
            _ =>
            {
                CheckBegun();
                return Lose();
            }
        );

    /// <summary>The duel of a game that was closed meanwhile is lost; false when there is none.</summary>
    public static bool LoseOpen(Call call, Player player)
    {
        if (player.Duelist is not { OpenDuel: not 0 } open)
            return false;
        new Duel(call, player, open.IsOpenRevenge, open.OpenDuel).Lose();
        return true;
    }

    /// <summary>Refuses what would begin while the week is settled.</summary>
    public static void CheckOpen(Player player)
    {
        if (player.Now >= ContestWeek.At(player.Now).DuelsEnd)
            throw new Refusal(Refusal.NotYet, "The duels are closed.");
    }

    StageSubModeType Kind => isRevenge ? StageSubModeType.GhostPvp_Revenge : StageSubModeType.GhostPvp_Normal;

    bool IsMeant(Play play) => (play.Kind, play.Sequence) == (Kind, sequence);

    /// <summary>It may have been counted as lost meanwhile.</summary>
    void CheckBegun()
    {
        if (player.Duelist is var duelist && (duelist.OpenDuel, duelist.IsOpenRevenge) != (sequence, isRevenge))
            throw Refusal.Impossible("This duel is settled.");
    }

    DuelChange Lose()
    {
        var change = new DuelChange();
        Settle(change, isWon: false, score: 0, deck: null);
        return change;
    }

    void Settle(DuelChange change, bool isWon, int score, ShownDeck? deck)
    {
        var (tiers, other) = (World.Tables.GhostPVPManager, people.Account(opponent.MatchGuid));
        (change.PreElo, change.PreMatchElo) = (player.DuelRating, people.Rated(opponent).MatchElo);
        (change.Elo, change.MatchElo) = Ratings.After(change.PreElo, change.PreMatchElo, isWon);
        (change.RankingGrade, change.MatchRankingGrade) = (tiers.GetTier(change.Elo), tiers.GetTier(change.MatchElo));
        player.Rate(change.Elo, hasPlayed: true);
        if (other == null)
            player.RateOther(opponent.MatchGuid, change.MatchElo);
        else
            other.Rate(change.MatchElo, hasPlayed: false);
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
            attack.Take(people.FaceOf(player.Guid)!);
            other.Suffer(attack);
        }

        (opponent.MatchElo, opponent.MatchRankingGrade) = (change.MatchElo, change.MatchRankingGrade);
        if (opponent is Attack suffered)
            suffered.RevengeWin = isWon;
        else
            opponent.WinStatus = isWon;
        KeepOpponent();
        Note(0);
        var places = people.Duelists(ContestWeek.At(player.Now).Number);
        (change.Total, change.Ranking) = (places.Count, places.FindIndex(place => place.Guid == player.Guid) + 1);
    }

    /// <summary>
    /// How the score grew that the player has to beat. Nothing when it has been beaten by its own player since: then
    /// the game estimates.
    /// </summary>
    string LogOfOpponent() =>
        people.Account(opponent.MatchGuid)?.Find<DuelRecord>(ChartRecord.IdOf(opponent.SongId, opponent.Difficulty))
            is { } record
        && record.Score == opponent.MatchScore
            ? record.Log
            : "";

    void KeepOpponent()
    {
        if (opponent is Rival rival)
            player.Put(rival);
        else
            player.Put((Attack)opponent);
    }

    void Note(int open)
    {
        var duelist = player.Duelist;
        (duelist.OpenDuel, duelist.IsOpenRevenge) = (open, isRevenge);
        player.Put(duelist);
    }
}
