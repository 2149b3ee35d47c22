using Velmora.Data;

namespace Velmora.Server;

// What missions count. The game counts the same events by itself, with the same rules.
partial class Player
{
    IQuestMapper Missions => GameData.Tables.QuestManager;

    /// <summary>The missions that unlock songs, in their order.</summary>
    IEnumerable<SongUnlockMission> SongMissions =>
        Missions
            .SongUnlockMissionMapper.GetMissionBaseList()
            .Where(static mission => mission.Status)
            .OrderBy(static mission => mission.Sequence);

    /// <summary>
    /// Reports what the player has done, usually an entry of <see cref="QuestEvents"/>, to all missions.
    /// </summary>
    public void Report(params IEnumerable<QuestCondition> conditions)
    {
        foreach (var condition in conditions)
            UpdateMissions(condition);
    }

    void UpdateMissions(in QuestCondition condition)
    {
        SettleDailyMissions();
        int previousLevel = Account.Level;
        UpdateDailyMissions(condition);
        UpdateSongChain(condition);
        UpdateAchievements(condition);
        UpdateAdventureMissions(condition);
        foreach (var current in GetCurrentEvents())
            UpdateEventMissions(current, condition);
        ReportLevelsSince(previousLevel);
    }

    /// <summary>
    /// Reports newly reached levels. Any reward may contain experience, including those that missions give
    /// automatically.
    /// </summary>
    void ReportLevelsSince(int previousLevel)
    {
        if (Account.Level > previousLevel)
            Report(QuestEvents.LevelUp(Account.Level - previousLevel));
    }

    /// <summary>Returns today's progress in a daily mission. Progress of earlier days doesn't count.</summary>
    public DailyProgress GetDailyProgress(DailyMission mission) =>
        Find<DailyProgress>(mission.Id) is { } progress && progress.Day == Now.Date
            ? progress
            : new() { MissionId = mission.Id, Day = Now.Date };

    /// <summary>
    /// Returns the progress in the chain of missions that unlock songs. The chain starts when it is first needed,
    /// continues if new missions were added after the player had completed all others, and skips songs that the player
    /// has bought or received otherwise. It goes back if an older version of the server has followed another order,
    /// because the game unlocks the songs of all missions before the current one.
    /// </summary>
    public SongChain GetSongChain()
    {
        var chain = Find<SongChain>(0) ?? new() { Status = true };
        if (chain.Status || FindNextMission(after: chain.Sequence - 1)?.Id != chain.QuestId)
            StartNextMission(chain, after: chain.Sequence);
        return chain;
    }

    /// <summary>
    /// Completes the current song mission if the player has already reached its level. This can only happen if the
    /// mission was added to the tables later, because a mission that follows another one is completed together with it.
    /// </summary>
    public void CompleteReachedSongMissions()
    {
        int previousLevel = Account.Level;
        UpdateSongChain(QuestEvents.LevelUp(0));
        ReportLevelsSince(previousLevel);
    }

    /// <summary>
    /// Marks the rewards of a mission as claimed, and returns them. Returns null if the mission isn't completed or its
    /// rewards were already claimed.
    /// </summary>
    RewardBaseList[]? MarkAsClaimed(QuestType type, int missionId)
    {
        switch (type)
        {
            case QuestType.DailyMission
                when Missions.DailyMissionMapper.GetMissionBase(missionId) is { } mission
                    && GetDailyProgress(mission) is { IsClaimed: false } progress
                    && progress.Count >= mission.Goal.GoalCount:
                progress.IsClaimed = true;
                Put(progress);
                return mission.Rewards;
            case QuestType.Achievement
                when Missions.AchievementDetailMapper.GetMissionBase(missionId) is { } step
                    && !Has<ClaimedStep>(step.Id)
                    && Find<AchievementProgress>(step.ParentAchievementId)?.Count >= step.GoalCount:
                Put(new ClaimedStep { DetailId = step.Id, Sequence = step.SequenceOfParent });
                return step.Rewards;
            case QuestType.AdventureMission
                when Missions.AdventureDetailMapper.GetMissionBase(missionId) is { ParentAchievement: { } mission } step
                    && !Has<ClaimedAdventureStep>(step.Id)
                    && Find<AdventureProgress>(mission.AchievementId)?.Count >= step.GoalCount:
                _ = GameData.GetOpenSeason(mission.Goal.GoalId, Now); // Throws if the season isn't open.
                Put(
                    new ClaimedAdventureStep
                    {
                        SeasonId = mission.Goal.GoalId,
                        AchievementId = mission.AchievementId,
                        AchievementDetailId = step.Id,
                        Sequence = step.SequenceOfParent,
                    }
                );
                return step.Rewards;
            default:
                return null;
        }
    }

    /// <summary>
    /// Updates the daily missions. Completed missions are reported as well, because some missions count how many others
    /// were completed.
    /// </summary>
    void UpdateDailyMissions(in QuestCondition condition)
    {
        foreach (var mission in Missions.DailyMissionMapper.GetMissionBaseList())
        {
            if (!mission.Goal.MatchedQuest(condition))
                continue;
            var progress = GetDailyProgress(mission);
            int previousCount = progress.Count;
            progress.Count = GetNewCount(mission.Goal, mission.Goal.GoalCount, previousCount, condition);
            Put(progress);
            if (previousCount < mission.Goal.GoalCount && progress.Count >= mission.Goal.GoalCount)
                UpdateDailyMissions(QuestEvents.DailyMissionCompleted);
        }
    }

    void UpdateAchievements(in QuestCondition condition)
    {
        foreach (var achievement in Missions.AchievementMapper.GetMissionBaseList())
        {
            if (!achievement.Goal.MatchedQuest(condition))
                continue;
            var progress =
                Find<AchievementProgress>(achievement.AchievementId) ?? new() { Id = achievement.AchievementId };
            int maxGoalCount = achievement.DetailList.Select(static step => step.GoalCount).DefaultIfEmpty().Max();
            progress.Count = GetNewCount(achievement.Goal, maxGoalCount, progress.Count, condition);
            Put(progress);
        }
    }

    /// <summary>
    /// Updates the missions of adventures. Each season has its own missions, which only count what happens in that
    /// season.
    /// </summary>
    void UpdateAdventureMissions(in QuestCondition condition)
    {
        foreach (var mission in Missions.AdventureMapper.GetMissionBaseList())
        {
            if (mission.Goal.GoalId != condition.GoalId || !mission.Goal.MatchedQuest(condition))
                continue;
            var progress =
                Find<AdventureProgress>(mission.AchievementId)
                ?? new() { SeasonId = condition.GoalId, AchievementId = mission.AchievementId };
            int maxGoalCount = mission.DetailList.Select(static step => step.GoalCount).DefaultIfEmpty().Max();
            progress.Count = GetNewCount(mission.Goal, maxGoalCount, progress.Count, condition);
            Put(progress);
        }
    }

    /// <summary>
    /// Updates the mission that unlocks the next song. A completed mission gives its song at once and starts the next
    /// one.
    /// </summary>
    void UpdateSongChain(in QuestCondition condition)
    {
        var chain = GetSongChain();
        if (
            chain.Status
            || Missions.SongUnlockMissionMapper.GetMissionBase(chain.QuestId) is not { } mission
            || !mission.Goal.MatchedQuest(condition)
        )
            return;
        chain.Count =
            mission.Goal.goalType == GoalType.GT_PLAYER_LEVEL
                ? Account.Level
                : GetNewCount(mission.Goal, mission.Goal.GoalCount, chain.Count, condition);
        while (!chain.Status && chain.Count >= mission.Goal.GoalCount)
        {
            Give(mission.Reward.RewardType, mission.Reward.RewardId, mission.Reward.RewardValue);
            mission = StartNextMission(chain, mission.Sequence) ?? mission;
        }
        Put(chain);
    }

    /// <summary>
    /// Starts the next mission, and returns it. Returns null at the end of the chain, which keeps its last mission. A
    /// mission that asks for a level starts with the level that the player already has.
    /// </summary>
    SongUnlockMission? StartNextMission(SongChain chain, int after)
    {
        var next = FindNextMission(after);
        chain.Status = next == null;
        var current = next ?? SongMissions.LastOrDefault();
        if (current == null || next == null && current.Id == chain.QuestId)
            return null;
        chain.QuestId = current.Id;
        chain.Sequence = current.Sequence;
        chain.Count = current.Goal.goalType == GoalType.GT_PLAYER_LEVEL ? Account.Level : 0;
        return next;
    }

    /// <summary>
    /// Returns the first mission whose song the player doesn't have. Its sequence may be lower than that of completed
    /// missions, because the order can change with an update. Returns null if there is none.
    /// </summary>
    /// <param name="after">Sequence of the last completed mission. Only missions without a song depend on it.</param>
    SongUnlockMission? FindNextMission(int after) =>
        SongMissions.FirstOrDefault(mission =>
            mission.Reward.RewardType == RewardType.RT_SONG ? !HasSong(mission) : mission.Sequence > after
        );

    /// <summary>Whether the player already has the song that a mission unlocks.</summary>
    bool HasSong(SongUnlockMission mission) => Has<OwnedSong>(mission.Reward.RewardId);

    /// <summary>
    /// Returns the new count of a mission. Two types of goals are reached at once when everything is completed: all
    /// missions of a song, or all stages of an adventure. The latter event is only reported when that is the case.
    /// </summary>
    /// <param name="maxCount">Highest count that the mission asks for.</param>
    int GetNewCount(QuestGoal goal, int maxCount, int count, in QuestCondition condition) =>
        goal.goalType switch
        {
            GoalType.GT_QUICK_SONG_MISSION_100 => HasCompletedSongMissions(condition.GoalId)
                ? Math.Max(count, maxCount)
                : count,
            GoalType.GT_ADV_CLEAR_STAGE_ALL => Math.Max(count, maxCount),
            _ => goal.GoalCountMethod.GetUpdatedCount(count, condition),
        };

    bool HasCompletedSongMissions(int songId) =>
        GameData.Tables.QuickPlayManager.GetQuickPlayMissions(songId) is { Count: > 0 } missions
        && missions.All(mission => Find<SongMission>(SongMission.GetId(songId, mission.SongMissionId))?.Status == true);
}
