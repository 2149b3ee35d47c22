using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>Duels that others began, the revenge for them, and the ranking.</summary>
static class GhostPvpDefenceCommands
{
    /// <summary>Rows above and below the player's own.</summary>
    internal const int Around = 10;

    const int MostRows = 100;

    /// <summary>What is new in the duels.</summary>
    [Command("pvp.getPvpTickerInfo")]
    static object GetPvpTickerInfo(Call call, Player player)
    {
        new Rivals(call, player).Attack();
        var week = ContestWeek.At(player.Now);
        return new
        {
            yearweek = week.Number,
            last_yearweek = week.Before.Number,
            day_of_week = week.DayAt(player.Now),
            max_defense_sequence = player.Duelist.LastAttack,
        };
    }

    /// <summary>The newest first.</summary>
    [Command("pvp.getPvpDefenseList")]
    static object GetPvpDefenseList(Call call, Player player)
    {
        new Rivals(call, player).Attack();
        return new
        {
            pvpDefenseList = player
                .All<Attack>()
                .AsEnumerable()
                .Reverse()
                .Take(Attack.Kept)
                .Select(new People(call).Rated),
        };
    }

    [Command("pvp.pvpRevengePreview")]
    static object PvpRevengePreview(Call call, Player player, int sequence, int[][] deck, int leader) =>
        new Duel(call, player, isRevenge: true, sequence).Begin(deck);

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
                .All<DuelRecord>()
                .Select(static record => new
                {
                    song_id = record.SongId,
                    difficulty = record.Difficulty,
                    score = record.Score,
                    deck_info = Json.Write(record.Deck),
                    upd_date = record.Time.ToDateDigits(),
                }),
        };

    [Command("pvp.getMyPvpRanking")]
    static object GetMyPvpRanking(Call call, Player player)
    {
        var places = new People(call).Duelists(ContestWeek.At(player.Now).Number, player);
        int own = places.FindIndex(place => place.Guid == player.Guid);
        return new
        {
            total = places.Count,
            ranking = own + 1,
            elo = places[own].Rating,
            ranking_grade = call.Server.World.Tables.GhostPVPManager.GetTier(places[own].Rating),
            ranking_list = Rows(call, places, own - Around, 2 * Around + 1),
        };
    }

    [Command("pvp.getPvpRankingList")]
    static object GetPvpRankingList(Call call, int start, int count) =>
        new
        {
            pvpRankingList = Rows(
                call,
                new People(call).Duelists(ContestWeek.At(call.Player.Now).Number),
                start,
                Math.Min(count, MostRows)
            ),
        };

    /// <summary>For the last week in which she took part, once.</summary>
    [Command("pvp.getPvpRankingReward")]
    static object GetPvpRankingReward(Call call, Player player)
    {
        int now = ContestWeek.At(player.Now).Number;
        if (
            player.All<RatedWeek>().FindLast(week => week.HasPlayed && week.Week < now)
            is not { IsRewarded: false } last
        )
            return new
            {
                status = false,
                ranking_grade = 0,
                ranking = 0,
            };
        last.IsRewarded = true;
        player.Put(last);
        var tiers = call.Server.World.Tables.GhostPVPManager;
        int tier = tiers.GetTier(last.Rating);
        // The game only asks what the player has then, so no mission counts it.
        foreach (var row in tiers.GetRewardByTier(tier)?.RewardList ?? [])
            player.Give(row.Reward.RewardType, row.Reward.RewardId, row.Reward.RewardValue);
        return new
        {
            status = true,
            ranking_grade = tier,
            ranking = new People(call).Duelists(last.Week).FindIndex(place => place.Guid == player.Guid) + 1,
        };
    }

    static IEnumerable<object> Rows(Call call, List<(int Guid, int Rating)> places, int start, int count)
    {
        var (people, tiers) = (new People(call), call.Server.World.Tables.GhostPVPManager);
        return places
            .Index()
            .Skip(Math.Max(0, start))
            .Take(count + Math.Min(0, start))
            .Select(place => (place.Index, place.Item.Rating, Face: people.FaceOf(place.Item.Guid)!))
            .Select(place => new
            {
                guid = place.Face.Guid,
                character_id = place.Face.CharacterId,
                costume_id = place.Face.CostumeId,
                grade = place.Face.Grade,
                is_awakening = place.Face.IsAwakening ? "Y" : "N",
                elo = place.Rating,
                level = place.Face.Level,
                nickname = place.Face.Nickname,
                ranking = place.Index + 1,
                ranking_grade = tiers.GetTier(place.Rating),
            });
    }
}
