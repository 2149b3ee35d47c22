using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// Commands for duels that others have started against the player, for the revenge, and for the ranking of duels.
/// </summary>
static class GhostPvpDefenseCommands
{
    /// <summary>Number of rows that a ranking shows above and below the player's own row.</summary>
    internal const int RowsAroundPlayer = 10;

    const int MaxRows = 100;

    /// <summary>Returns the week and the number of the latest attack, so that the game notices new ones.</summary>
    [Command("pvp.getPvpTickerInfo")]
    static object GetPvpTickerInfo(Call call, Player player)
    {
        new Rivals(call, player).AddAttacks();
        var week = ContestWeek.At(player.Now);
        return new
        {
            yearweek = week.Number,
            last_yearweek = week.Previous.Number,
            day_of_week = week.GetDay(player.Now),
            max_defense_sequence = player.Duelist.LastAttack,
        };
    }

    /// <summary>Returns the latest attacks on the player, newest first.</summary>
    [Command("pvp.getPvpDefenseList")]
    static object GetPvpDefenseList(Call call, Player player)
    {
        new Rivals(call, player).AddAttacks();
        return new
        {
            pvpDefenseList = player
                .GetAll<Attack>()
                .AsEnumerable()
                .Reverse()
                .Take(Attack.MaxCount)
                .Select(new ContestPlayers(call).UpdateRating),
        };
    }

    [Command("pvp.pvpRevengePreview")]
    static object PvpRevengePreview(Call call, Player player, int sequence, int[][] deck, int leader) =>
        new Duel(call, player, isRevenge: true, sequence).Start(deck);

    [Command("pvp.pvpRevengeResult")]
    static object PvpRevengeResult(Call call, Player player, int sequence, Outcome outcome, int[] frames, string log) =>
        new Duel(call, player, isRevenge: true, sequence).Finish(outcome, log);

    [Command("pvp.pvpRevengeResultFail")]
    static object PvpRevengeResultFail(Call call, Player player, int sequence, string token) =>
        new Duel(call, player, isRevenge: true, sequence).GiveUp(token);

    [Command("pvp.getPvpPlayList")]
    static object GetPvpPlayList(Player player) =>
        new
        {
            playList = player
                .GetAll<DuelRecord>()
                .Select(static record => new
                {
                    song_id = record.SongId,
                    difficulty = record.Difficulty,
                    score = record.Score,
                    deck_info = Json.Write(record.Deck),
                    upd_date = record.Time.FormatDateTime(),
                }),
        };

    [Command("pvp.getMyPvpRanking")]
    static object GetMyPvpRanking(Call call, Player player)
    {
        var ranking = new ContestPlayers(call).GetDuelRanking(ContestWeek.At(player.Now).Number, player);
        int ownIndex = ranking.FindIndex(entry => entry.Guid == player.Guid);
        int ownRating = ranking[ownIndex].Rating;
        return new
        {
            total = ranking.Count,
            ranking = ownIndex + 1,
            elo = ownRating,
            ranking_grade = call.Server.GameData.Tables.GhostPVPManager.GetTier(ownRating),
            ranking_list = CreateRows(call, ranking, ownIndex - RowsAroundPlayer, 2 * RowsAroundPlayer + 1),
        };
    }

    [Command("pvp.getPvpRankingList")]
    static object GetPvpRankingList(Call call, int start, int count) =>
        new
        {
            pvpRankingList = CreateRows(
                call,
                new ContestPlayers(call).GetDuelRanking(ContestWeek.At(call.Player.Now).Number),
                start,
                Math.Min(count, MaxRows)
            ),
        };

    /// <summary>Gives the reward for the last week in which the player took part, once.</summary>
    [Command("pvp.getPvpRankingReward")]
    static object GetPvpRankingReward(Call call, Player player)
    {
        int currentWeek = ContestWeek.At(player.Now).Number;
        var lastWeek = player.GetAll<RatedWeek>().FindLast(week => week.HasPlayed && week.Week < currentWeek);
        if (lastWeek is not { IsRewarded: false })
            return new
            {
                status = false,
                ranking_grade = 0,
                ranking = 0,
            };
        lastWeek.IsRewarded = true;
        player.Put(lastWeek);
        var tiers = call.Server.GameData.Tables.GhostPVPManager;
        int tier = tiers.GetTier(lastWeek.Rating);
        // The game doesn't count these rewards for missions, so use Give instead of Earn.
        foreach (var row in tiers.GetRewardByTier(tier)?.RewardList ?? [])
            player.Give(row.Reward.RewardType, row.Reward.RewardId, row.Reward.RewardValue);
        return new
        {
            status = true,
            ranking_grade = tier,
            ranking = new ContestPlayers(call)
                .GetDuelRanking(lastWeek.Week)
                .FindIndex(entry => entry.Guid == player.Guid) + 1,
        };
    }

    /// <summary>Returns a part of the ranking. Rows before the first place are left out.</summary>
    static IEnumerable<object> CreateRows(Call call, List<(int Guid, int Rating)> ranking, int start, int count)
    {
        var players = new ContestPlayers(call);
        var tiers = call.Server.GameData.Tables.GhostPVPManager;
        return ranking
            .Index()
            .Skip(Math.Max(0, start))
            .Take(count + Math.Min(0, start))
            .Select(entry => (entry.Index, entry.Item.Rating, Profile: players.FindProfile(entry.Item.Guid)!))
            .Select(entry => new
            {
                guid = entry.Profile.Guid,
                character_id = entry.Profile.CharacterId,
                costume_id = entry.Profile.CostumeId,
                grade = entry.Profile.Grade,
                is_awakening = entry.Profile.IsAwakening ? "Y" : "N",
                elo = entry.Rating,
                level = entry.Profile.Level,
                nickname = entry.Profile.Nickname,
                ranking = entry.Index + 1,
                ranking_grade = tiers.GetTier(entry.Rating),
            });
    }
}
