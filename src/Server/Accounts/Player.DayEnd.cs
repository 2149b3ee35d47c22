using Velmora.Data;

namespace Velmora.Server;

// What happens to daily missions at the end of a day.
partial class Player
{
    const string DailyMissionMailTitle = "_daily_mission_reward";

    /// <summary>
    /// Sends the unclaimed rewards of missions that were completed on another day. Those of events are included.
    /// </summary>
    public void SettlePastDays()
    {
        SettleDailyMissions();
        SettleDaysOfEvents();
    }

    /// <summary>
    /// Sends the unclaimed rewards of daily missions that were completed on another day, with one mail for all equal
    /// rewards. Missions count them like claimed rewards. A song that this unlocks is announced by a mail, too.
    /// </summary>
    void SettleDailyMissions()
    {
        var missions = Missions.DailyMissionMapper;
        // The other day may also be a later one, if a wrong clock was corrected.
        var unclaimed = GetAll<DailyProgress>()
            .FindAll(progress =>
                !progress.IsClaimed
                && progress.Day != Now.Date
                && progress.Count >= missions.GetMissionBase(progress.MissionId)?.Goal.GoalCount
            );
        if (unclaimed.Count == 0)
            return;

        foreach (var progress in unclaimed)
        {
            progress.IsClaimed = true;
            Put(progress);
        }
        var rewards =
            from progress in unclaimed
            from reward in SkipUnused(missions.GetMissionBase(progress.MissionId)!.Rewards)
            group reward.Value by (reward.RewardType, reward.Id);
        foreach (var equalRewards in rewards)
            SendMail(
                equalRewards.Key.RewardType,
                equalRewards.Key.Id,
                equalRewards.Sum(),
                DailyMissionMailTitle,
                GiftMailDays
            );

        var previousSongs = GetAll<OwnedSong>().ConvertAll(static song => song.Id);
        Report(unclaimed.Select(static _ => QuestEvents.DailyRewardClaimed));
        foreach (int song in GetAll<OwnedSong>().Select(static song => song.Id).Except(previousSongs))
            SendMail(RewardType.RT_SONG, song, 1, DailyMissionMailTitle);
    }

    /// <summary>
    /// Sends the unclaimed rewards of missions that the current events had on earlier days of the month. The events of
    /// earlier months are settled as a whole.
    /// </summary>
    void SettleDaysOfEvents()
    {
        List<EventGift> unclaimed = [];
        foreach (var current in GetCurrentEvents())
        {
            if (Find<EventProgress>(current.Id) is not { } progress)
                continue;
            int[] numbers = [.. MarkMissionsAsClaimed(current, progress, mission => mission.Day < Now.Date)];
            if (numbers.Length == 0)
                continue;
            Put(progress);
            unclaimed.AddRange(numbers.SelectMany(current.GetGifts));
        }
        SendUnclaimedRewards(unclaimed);
    }
}
