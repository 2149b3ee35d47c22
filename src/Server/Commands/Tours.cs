using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Tours: stars are away for some minutes, and bring home stones for awakenings.</summary>
static class TourCommands
{
    const int AccountShare = 10;

    [Command("character.getTourInfo")]
    static object GetTourInfo(Player player) =>
        new
        {
            openingTourList = player
                .Server.World.Tables.AwakeTourManager.GetAllTourSets()
                .Select(static tour => tour.TourId),
            runningTourList = player
                .All<SentTour>()
                .Select(tour => new
                {
                    guid = player.Guid,
                    tour_id = tour.TourId,
                    character_inven_id_1 = tour.Stars[0],
                    character_inven_id_2 = tour.Stars[1],
                    character_inven_id_3 = tour.Stars[2],
                    character_inven_id_4 = tour.Stars[3],
                    fuid = tour.Friend,
                    performance = tour.Performance,
                    tour_bonus = tour.Bonus,
                    use_gold = tour.Gold,
                    duration_time = tour.Seconds,
                    start_date = tour.Start.ToDateDigits(),
                    remain_second = Math.Max(0, (int)Math.Ceiling((tour.End - player.Now).TotalSeconds)),
                }),
            remainingSecTime = player.SecondsToTomorrow,
        };

    [Command("character.startTour")]
    static object StartTour(Player player, int tourId, int[] places, int friend)
    {
        bool status =
            !player.Has<SentTour>(tourId)
            && CanHelp(player, friend)
            && KindsOf(player, places) is { } kinds
            && Start(player, tourId, places, kinds, friend);
        return new
        {
            status,
            tour_id = tourId,
            remain_second = status ? player.Find<SentTour>(tourId)!.Seconds : 0,
        };
    }

    /// <summary>
    /// The stars share what is learned, and the account gets a tenth of it. A group that likes each other brings one
    /// stone more.
    /// </summary>
    [Command("character.finishTour")]
    static object FinishTour(Player player, int tourId)
    {
        var result = new TourResult { TourId = tourId };
        if (player.Find<SentTour>(tourId) is not { } tour || !player.IsOver(tour.End))
            return result;

        var stones = player.Server.World.Tables.AwakeTourManager.GetTourTier(tourId, tour.Performance)?.RewardIds ?? []; // the tables may have changed meanwhile
        player.Remove<SentTour>(tourId);
        result.RewardList.AddRange(stones.Select(Earn));
        if (tour.Bonus > 0)
            result.AdditionalRewardList.AddRange(stones.TakeLast(1).Select(Earn));
        int[] stars = [.. tour.Stars.Where(static star => star != 0)];
        player.Report(Deeds.EndTour(stars.Length));

        result.CharacterExpList.AddRange(
            stars
                .Select(number => player.Find<Star>(number))
                .OfType<Star>()
                .Select(star => player.Teach(star, tour.Exp / stars.Length))
        );
        (result.Status, result.IncExp) = (true, tour.Exp / AccountShare);
        result.LevelUp = player.AddExp(result.IncExp);
        (result.Level, result.UserExp) = (player.Account.Level, player.Account.Exp);
        return result;

        Reward Earn(int stone) => player.Earn(RewardType.RT_ITEM, stone, 1);
    }

    /// <summary>A friend's star helps on one tour at a time. Without a friend the stars go alone.</summary>
    static bool CanHelp(Player player, int friend) =>
        friend == 0 || player.IsFriend(friend) && player.All<SentTour>().TrueForAll(tour => tour.Friend != friend);

    /// <summary>The kinds of the stars; null when one of them can't go, or when two are the same.</summary>
    static int[]? KindsOf(Player player, int[] places)
    {
        if (places.Length != TourRules.Places)
            return null;
        var stars = places.Select(number => number == 0 ? null : player.Find<Star>(number)).ToList();
        int[] kinds = [.. stars.Select(static star => star?.CharacterId ?? 0)];
        int[] gone = [.. kinds.Where(static kind => kind != 0)];
        bool canGo =
            gone.Length > 0
            && gone.Length == places.Count(static number => number != 0)
            && gone.Distinct().Count() == gone.Length
            && stars.OfType<Star>().All(star => !player.IsAway(star));
        return canGo ? kinds : null;
    }

    static bool Start(Player player, int tourId, int[] places, int[] kinds, int friend)
    {
        var promise = player.Server.World.Tables.PromiseOf(tourId, kinds, player.Meet(friend)?.Star?.CharacterId ?? 0);
        var stamina = player.Refilled().Stamina;
        if (promise.Tier is not { } tier || stamina.Value < promise.Stamina || !player.Pay(AssetType.Gold, tier.Gold))
            return false;
        stamina.Value -= promise.Stamina;
        player.Report(Deeds.Spend(AssetType.Stamina, promise.Stamina));
        player.Put(
            new SentTour
            {
                TourId = tourId,
                Stars = places,
                Friend = friend,
                Performance = promise.Performance,
                Bonus = promise.Bonus,
                Gold = tier.Gold,
                Exp = promise.Exp,
                Start = player.Now,
                Seconds = tier.Seconds(),
            }
        );
        return true;
    }
}
