/*
 * Answers commands about duels fought against the player: the attack feed, revenge duels, the list
 * of played duels, the rankings and the weekly reward. The revenge commands each build a Duel from
 * the same kind of sequence number and differ in the step they run on it. Both ranking commands
 * take a list from ContestPlayers.GetDuelRanking and let CreateRows cut out a slice and fill in
 * the profiles. The reward command works on a stored RatedWeek instead, and saves it as rewarded
 * before it gives anything.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Commands for duels that others have started against the player, for the revenge, and for the ranking of duels.
/// </summary>
static class GhostPvpDefenseCommands
{
    /// <summary>Number of rows that a ranking shows above and below the player's own row.</summary>
    internal const int RowsAroundPlayer = 10;

    /// <summary>
    /// Caps the count that the game asks for in the general ranking. The view around the player has
    /// a fixed size of 21 rows and doesn't use it.
    /// </summary>
    const int MaxRows = 100;

    /// <summary>Returns the week and the number of the latest attack, so that the game notices new ones.</summary>
    [Command("pvp.getPvpTickerInfo")]
    static GetPvpTickerInfoResponse GetPvpTickerInfo(Call call, Player player)
    {
        // Must run before LastAttack is read below, so that the reply includes what this call
        // adds.
        new Rivals(call, player).AddAttacks();
        var week = ContestWeek.At(player.Now);
        return new()
        {
            YearWeek = week.Number,
            LastYearWeek = week.Previous.Number,
            DayOfWeek = week.GetDay(player.Now),
            LastDefenseSeqence = player.Duelist.LastAttack,
        };
    }

    /// <summary>Returns the latest attacks on the player, newest first.</summary>
    [Command("pvp.getPvpDefenseList")]
    static GetPvpDefenseListResponse GetPvpDefenseList(Call call, Player player)
    {
        // Must run before the attacks are read. AsEnumerable below is needed because GetAll
        // returns a List, whose own Reverse works in place and returns nothing. Take comes after
        // Reverse, so it keeps the newest entries.
        new Rivals(call, player).AddAttacks();
        return new()
        {
            PvpDefenseList =
            [
                .. player
                    .GetAll<Attack>()
                    .AsEnumerable()
                    .Reverse()
                    .Take(Attack.MaxCount)
                    .Select(new ContestPlayers(call).UpdateRating),
            ],
        };
    }

    [Command("pvp.pvpRevengePreview")]
    static PvpPreviewResponse PvpRevengePreview(Call call, Player player, int sequence, int[][] deck, int leader) =>
        new Duel(call, player, isRevenge: true, sequence).Start(deck);

    /// <summary>
    /// Builds a new Duel from the sequence, so nothing held only in the preview's Duel object is
    /// available here.
    /// </summary>
    [Command("pvp.pvpRevengeResult")]
    static PvpResultResponse PvpRevengeResult(
        Call call,
        Player player,
        int sequence,
        Outcome outcome,
        int[] frames,
        string log
    ) => new Duel(call, player, isRevenge: true, sequence).Finish(outcome, log);

    [Command("pvp.pvpRevengeResultFail")]
    static PvpResultFailResponse PvpRevengeResultFail(Call call, Player player, int sequence, string token) =>
        new Duel(call, player, isRevenge: true, sequence).GiveUp(token);

    [Command("pvp.getPvpPlayList")]
    static GetPvpPlayListResponse GetPvpPlayList(Player player) =>
        new()
        {
            PlayList =
            [
                .. player
                    .GetAll<DuelRecord>()
                    .Select(static record => new PvpRecord
                    {
                        SongId = record.SongId,
                        Difficulty = record.Difficulty,
                        Score = record.Score,
                        DeckInfoString = Json.Write(record.Deck),
                        UpdDate = record.Time.FormatDateTime(),
                    }),
            ],
        };

    [Command("pvp.getMyPvpRanking")]
    static GetMyPvpRankingResponse GetMyPvpRanking(Call call, Player player)
    {
        // The player is passed in here, unlike in the other rankings. The list must contain the
        // player, because an index of -1 would make the indexer below throw.
        var ranking = new ContestPlayers(call).GetDuelRanking(ContestWeek.At(player.Now).Number, player);
        int ownIndex = ranking.FindIndex(entry => entry.Guid == player.Guid);
        int ownRating = ranking[ownIndex].Rating;
        // Places count from 1. With ownIndex 3, the slice starts at -7 with 21 rows, which
        // CreateRows trims to the 14 rows at indexes 0 to 13: three above the player and ten
        // below.
        return new()
        {
            TotalParticipant = ranking.Count,
            Ranking = ownIndex + 1,
            Elo = ownRating,
            RankingGrade = call.Server.GameData.Tables.GhostPVPManager.GetTier(ownRating),
            NearRankingList = CreateRows(call, ranking, ownIndex - RowsAroundPlayer, 2 * RowsAroundPlayer + 1),
        };
    }

    /// <summary>
    /// The start is an index from 0, so a start of 0 begins with first place.
    /// </summary>
    [Command("pvp.getPvpRankingList")]
    static GetPvpRankingListResponse GetPvpRankingList(Call call, int start, int count) =>
        new()
        {
            PvpRankingList = CreateRows(
                call,
                new ContestPlayers(call).GetDuelRanking(ContestWeek.At(call.Player.Now).Number),
                start,
                Math.Min(count, MaxRows)
            ),
        };

    /// <summary>Gives the reward for the last week in which the player took part, once.</summary>
    [Command("pvp.getPvpRankingReward")]
    static GetPvpRankingRewardResponse GetPvpRankingReward(Call call, Player player)
    {
        int currentWeek = ContestWeek.At(player.Now).Number;
        // The running week is excluded because its rating can still change. FindLast takes the
        // last match in list order, so this is the latest week only while GetAll returns the weeks
        // in ascending order.
        var lastWeek = player.GetAll<RatedWeek>().FindLast(week => week.HasPlayed && week.Week < currentWeek);
        // Covers both no earlier week and one already rewarded. Only that one week is checked:
        // with weeks 10 and 12 played and 12 rewarded, week 10 is not looked at.
        if (lastWeek is not { IsRewarded: false })
            return new();
        // Stored before the rewards are given, so that a repeated command stops at the check
        // above.
        lastWeek.IsRewarded = true;
        player.Put(lastWeek);
        var tiers = call.Server.GameData.Tables.GhostPVPManager;
        // Uses the rating stored for that week, not the current one. A tier without a reward row
        // gives nothing, but the week still counts as rewarded.
        int tier = tiers.GetTier(lastWeek.Rating);
        // The game doesn't count these rewards for missions, so use Give instead of Earn.
        foreach (var row in tiers.GetRewardByTier(tier)?.RewardList ?? [])
            player.Give(row.Reward.RewardType, row.Reward.RewardId, row.Reward.RewardValue);
        // The place comes from the ranking of the rewarded week. It is 0 if the player isn't in
        // that list, since FindIndex then returns -1.
        return new()
        {
            Status = true,
            RankingGrade = tier,
            Ranking =
                new ContestPlayers(call).GetDuelRanking(lastWeek.Week).FindIndex(entry => entry.Guid == player.Guid)
                + 1,
        };
    }

    /// <summary>Returns a part of the ranking. Rows before the first place are left out.</summary>
    static List<PvpRankingInfo> CreateRows(Call call, List<(int Guid, int Rating)> ranking, int start, int count)
    {
        var players = new ContestPlayers(call);
        var tiers = call.Server.GameData.Tables.GhostPVPManager;
        // Index runs before Skip, so each row keeps its place in the whole ranking. A negative
        // start shortens the count by the rows that would lie before first place: start -4 and
        // count 21 give 17 rows from index 0.
        return
        [
            .. from entry in ranking.Index().Skip(Math.Max(0, start)).Take(count + Math.Min(0, start))
            let profile = players.FindProfile(entry.Item.Guid)!
            select new PvpRankingInfo
            {
                // Each ranked Guid needs a profile, as a null one would fail here.
                Guid = profile.Guid,
                CharacterId = profile.CharacterId,
                CostumeId = profile.CostumeId,
                Grade = profile.Grade,
                IsAwaken = profile.IsAwaken,
                Elo = entry.Item.Rating,
                Level = profile.Level,
                Nickname = profile.Nickname,
                Ranking = entry.Index + 1,
                RankingGrade = tiers.GetTier(entry.Item.Rating),
            },
        ];
    }
}
