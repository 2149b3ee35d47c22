using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for tours: stars are away for some minutes, and return with stones for awakenings.</summary>
static class TourCommands
{
    /// <summary>A tour with four stars brings the account about half as much experience as a song.</summary>
    const int AccountExpDivisor = 60;

    [Command("character.getTourInfo")]
    static GetTourInfoResponse GetTourInfo(Player player) =>
        new()
        {
            OpenTourList = [.. GetOpenTours(player)],
            RunningTourList = player
                .GetAll<ActiveTour>()
                .ConvertAll(tour => new RunningTour
                {
                    Guid = player.Guid,
                    TourId = tour.TourId,
                    CharacterInvenId1 = tour.Stars[0],
                    CharacterInvenId2 = tour.Stars[1],
                    CharacterInvenId3 = tour.Stars[2],
                    CharacterInvenId4 = tour.Stars[3],
                    Fuid = tour.Friend,
                    Performance = tour.Performance,
                    TourBonus = tour.Bonus,
                    UsedGold = tour.Gold,
                    DurationTime = tour.Seconds,
                    StartDate = tour.Start,
                    RemainingSeconds = Math.Max(0, (int)Math.Ceiling((tour.End - player.Now).TotalSeconds)),
                }),
            RemainingSeconds = player.SecondsToMidnight,
        };

    [Command("character.startTour")]
    static StartTourResponse StartTour(Player player, int tourId, int[] starIds, int friendId)
    {
        bool status =
            GetOpenTours(player).Contains(tourId)
            && !player.Has<ActiveTour>(tourId)
            && CanHelp(player, friendId)
            && FindCharacterIds(player, starIds) is { } characterIds
            && TryStart(player, tourId, starIds, characterIds, friendId);
        return new()
        {
            Status = status,
            TourId = tourId,
            RemainingSeconds = status ? player.Find<ActiveTour>(tourId)!.Seconds : 0,
        };
    }

    /// <summary>
    /// Ends a tour, which may have started on an earlier day. The stars share the experience, and the account gets a
    /// small part of it. A tour with a bonus brings one more stone.
    /// </summary>
    [Command("character.finishTour")]
    static FinishTourResponse FinishTour(Player player, int tourId)
    {
        var result = new FinishTourResponse { TourId = tourId };
        if (player.Find<ActiveTour>(tourId) is not { } tour || !player.HasEnded(tour.End))
            return result;

        // The tier may be missing if the tables have changed since the start.
        var stones =
            player.Server.GameData.Tables.AwakeTourManager.GetTourTier(tourId, tour.Performance)?.RewardIds ?? [];
        player.Remove<ActiveTour>(tourId);
        result.RewardList.AddRange(stones.Select(Earn));
        if (tour.Bonus > 0)
            result.AdditionalRewardList.AddRange(stones.TakeLast(1).Select(Earn));
        int[] stars = [.. tour.Stars.Where(static star => star != 0)];
        player.Report(QuestEvents.TourCompleted(stars.Length));

        result.CharacterExpList.AddRange(
            stars
                .Select(starId => player.Find<Star>(starId))
                .OfType<Star>()
                .Select(star => player.Teach(star, tour.Exp / stars.Length))
        );
        result.Status = true;
        result.IncExp = tour.Exp / AccountExpDivisor;
        result.LevelUp = player.AddExp(result.IncExp);
        result.Level = player.Account.Level;
        result.UserExp = player.Account.Exp;
        return result;

        Reward Earn(int stoneId) => player.Earn(RewardType.RT_ITEM, stoneId, 1);
    }

    /// <summary>Returns the IDs of the tours of this weekday.</summary>
    static IEnumerable<int> GetOpenTours(Player player)
    {
        int weekday = CustomDayOfWeek.GetIndex(player.Now) + 1;
        return player
            .Server.GameData.Tables.AwakeTourManager.GetAllTourSets()
            .Where(tour => tour.Weekday == weekday)
            .Select(static tour => tour.TourId);
    }

    /// <summary>
    /// Returns whether the friend's star can join a tour. She can join one tour at a time. 0 means that nobody joins.
    /// </summary>
    static bool CanHelp(Player player, int friendId) =>
        friendId == 0
        || player.IsFriend(friendId) && player.GetAll<ActiveTour>().TrueForAll(tour => tour.Friend != friendId);

    /// <summary>
    /// Returns the character IDs of the stars, or null if one of them isn't available or two are the same character.
    /// </summary>
    static int[]? FindCharacterIds(Player player, int[] starIds)
    {
        if (starIds.Length != TourRules.SlotCount)
            return null;
        var stars = starIds.Select(starId => starId == 0 ? null : player.Find<Star>(starId)).ToList();
        int[] characterIds = [.. stars.Select(static star => star?.CharacterId ?? 0)];
        int[] usedIds = [.. characterIds.Where(static id => id != 0)];
        bool canStart =
            usedIds.Length > 0
            && usedIds.Length == starIds.Count(static starId => starId != 0)
            && usedIds.Distinct().Count() == usedIds.Length
            && stars.OfType<Star>().All(star => !player.IsBusy(star));
        return canStart ? characterIds : null;
    }

    /// <summary>
    /// Pays for a tour and starts it. Returns false if the player can't pay, or if the stars don't reach any tier.
    /// </summary>
    static bool TryStart(Player player, int tourId, int[] starIds, int[] characterIds, int friendId)
    {
        var forecast = player.Server.GameData.Tables.GetForecast(
            tourId,
            characterIds,
            player.FindProfile(friendId)?.Star?.CharacterId ?? 0
        );
        var stamina = player.GetRechargedAccount().Stamina;
        if (forecast.Tier is not { } tier || stamina.Value < forecast.Stamina || !player.Pay(AssetType.Gold, tier.Gold))
            return false;
        stamina.Value -= forecast.Stamina;
        player.Report(QuestEvents.CurrencySpent(AssetType.Stamina, forecast.Stamina));
        player.Put(
            new ActiveTour
            {
                TourId = tourId,
                Stars = starIds,
                Friend = friendId,
                Performance = forecast.Performance,
                Bonus = forecast.Bonus,
                Gold = tier.Gold,
                Exp = forecast.Exp,
                Start = player.Now,
                Seconds = tier.GetDurationSeconds(),
            }
        );
        return true;
    }
}
