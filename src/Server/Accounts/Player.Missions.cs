using Velmora.Data;

namespace Velmora.Server;

// What missions count. The game counts the same by itself.
partial class Player
{
    IQuestMapper Missions => GameData.Tables.QuestManager;

    /// <summary>Lets the missions hear of something that she did: one of <see cref="QuestEvents"/>.</summary>
    public void Report(params IEnumerable<QuestCondition> conditions)
    {
        foreach (var condition in conditions)
            UpdateMissions(condition);
    }

    void UpdateMissions(in QuestCondition done)
    {
        int previousLevel = Account.Level;
        UpdateDailyMissions(done);
        UpdateSongChain(done);
        UpdateAchievements(done);
        UpdateAdventureMissions(done);
        foreach (var current in GetCurrentEvents())
            UpdateEventMissions(current, done);
        ReportLevelsSince(previousLevel);
    }

    /// <summary>Experience may come with anything that is given, also with what a mission brings by itself.</summary>
    void ReportLevelsSince(int previousLevel)
    {
        if (Account.Level > previousLevel)
            Report(QuestEvents.LevelUp(Account.Level - previousLevel));
    }

    /// <summary>Of today; one that wasn't begun has counted nothing.</summary>
    public DailyProgress GetDailyProgress(DailyMission mission) =>
        Find<DailyProgress>(mission.Id) is { } progress && progress.Day == Now.Date
            ? progress
            : new() { MissionId = mission.Id, Day = Now.Date };

    /// <summary>The mission that opens the next song. Without any all is done.</summary>
    public SongChain GetSongChain()
    {
        if (Find<SongChain>(0) is { } chain)
            return chain;
        chain = new();
        StartNextMission(chain, after: 0);
        return chain;
    }

    /// <summary>Notes that the reward of a mission is taken, and answers it; null when it isn't due.</summary>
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
                Put(new ClaimedStep { AchievementDetailId = step.Id, Sequence = step.SequenceOfParent });
                return step.Rewards;
            case QuestType.AdventureMission
                when Missions.AdventureDetailMapper.GetMissionBase(missionId) is { ParentAchievement: { } mission } step
                    && !Has<ClaimedAdventureStep>(step.Id)
                    && Find<AdventureProgress>(mission.AchievementId)?.Count >= step.GoalCount:
                GameData.GetOpenSeason(mission.Goal.GoalId, Now);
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

    /// <summary>Some missions count how many others were completed.</summary>
    void UpdateDailyMissions(in QuestCondition done)
    {
        foreach (var mission in Missions.DailyMissionMapper.GetMissionBaseList())
        {
            if (!mission.Goal.MatchedQuest(done))
                continue;
            var progress = GetDailyProgress(mission);
            int previousCount = progress.Count;
            progress.Count = GetNewCount(mission.Goal, mission.Goal.GoalCount, previousCount, done);
            Put(progress);
            if (previousCount < mission.Goal.GoalCount && progress.Count >= mission.Goal.GoalCount)
                UpdateDailyMissions(QuestEvents.DailyMissionCompleted);
        }
    }

    void UpdateAchievements(in QuestCondition done)
    {
        foreach (var achievement in Missions.AchievementMapper.GetMissionBaseList())
        {
            if (!achievement.Goal.MatchedQuest(done))
                continue;
            var progress =
                Find<AchievementProgress>(achievement.AchievementId)
                ?? new() { AchievementId = achievement.AchievementId };
            progress.Count = GetNewCount(
                achievement.Goal,
                achievement.DetailList.Select(static step => step.GoalCount).DefaultIfEmpty().Max(),
                progress.Count,
                done
            );
            Put(progress);
        }
    }

    /// <summary>Each season has its own, which hear only of what was done there.</summary>
    void UpdateAdventureMissions(in QuestCondition done)
    {
        foreach (var mission in Missions.AdventureMapper.GetMissionBaseList())
        {
            if (mission.Goal.GoalId != done.GoalId || !mission.Goal.MatchedQuest(done))
                continue;
            var progress =
                Find<AdventureProgress>(mission.AchievementId)
                ?? new() { SeasonId = done.GoalId, AchievementId = mission.AchievementId };
            progress.Count = GetNewCount(
                mission.Goal,
                mission.DetailList.Select(static step => step.GoalCount).DefaultIfEmpty().Max(),
                progress.Count,
                done
            );
            Put(progress);
        }
    }

    /// <summary>What is done gives its song at once, and the next one begins.</summary>
    void UpdateSongChain(in QuestCondition done)
    {
        var chain = GetSongChain();
        if (
            chain.Status
            || Missions.SongUnlockMissionMapper.GetMissionBase(chain.SongUnlockQuestId) is not { } mission
            || !mission.Goal.MatchedQuest(done)
        )
            return;
        chain.Count =
            mission.Goal.goalType == GoalType.GT_PLAYER_LEVEL
                ? Account.Level
                : GetNewCount(mission.Goal, mission.Goal.GoalCount, chain.Count, done);
        while (!chain.Status && chain.Count >= mission.Goal.GoalCount)
        {
            Give(mission.Reward.RewardType, mission.Reward.RewardId, mission.Reward.RewardValue);
            mission = StartNextMission(chain, mission.Sequence) ?? mission;
        }
        Put(chain);
    }

    /// <summary>
    /// A level may have been reached long before. Null at the end, where the chain keeps its last mission.
    /// </summary>
    SongUnlockMission? StartNextMission(SongChain chain, int after)
    {
        var next = Missions
            .SongUnlockMissionMapper.GetMissionBaseList()
            .Where(mission => mission.Status && mission.Sequence > after)
            .MinBy(static mission => mission.Sequence);
        chain.Status = next == null;
        if (next != null)
            (chain.SongUnlockQuestId, chain.Sequence, chain.Count) = (
                next.Id,
                next.Sequence,
                next.Goal.goalType == GoalType.GT_PLAYER_LEVEL ? Account.Level : 0
            );
        return next;
    }

    /// <summary>
    /// Two kinds ask whether all is done instead of counting. Of an adventure that is told only when it is so.
    /// </summary>
    int GetNewCount(QuestGoal goal, int maxCount, int count, in QuestCondition done) =>
        goal.goalType switch
        {
            GoalType.GT_QUICK_SONG_MISSION_100 => HasCompletedSongMissions(done.GoalId)
                ? Math.Max(count, maxCount)
                : count,
            GoalType.GT_ADV_CLEAR_STAGE_ALL => Math.Max(count, maxCount),
            _ => goal.GoalCountMethod.GetUpdatedCount(count, done),
        };

    bool HasCompletedSongMissions(int songId) =>
        GameData.Tables.QuickPlayManager.GetQuickPlayMissions(songId) is { Count: > 0 } missions
        && missions.All(mission => Find<SongMission>(SongMission.GetId(songId, mission.SongMissionId))?.Status == true);
}
