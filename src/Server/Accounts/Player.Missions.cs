using Velmora.Data;

namespace Velmora.Server;

// What missions count. The game counts the same by itself.
partial class Player
{
    IQuestMapper Missions => World.Tables.QuestManager;

    /// <summary>Lets the missions hear of something that she did: one of <see cref="Deeds"/>.</summary>
    public void Report(params IEnumerable<QuestCondition> deed)
    {
        foreach (var part in deed)
            Count(part);
    }

    void Count(in QuestCondition done)
    {
        int level = Account.Level;
        CountForToday(done);
        CountForSongs(done);
        CountForAchievements(done);
        CountForAdventures(done);
        foreach (var running in Events())
            CountFor(running, done);
        ReportLevelsSince(level);
    }

    /// <summary>Experience may come with anything that is given, also with what a mission brings by itself.</summary>
    void ReportLevelsSince(int level)
    {
        if (Account.Level > level)
            Report(Deeds.LevelUp(Account.Level - level));
    }

    /// <summary>Of today; one that wasn't begun has counted nothing.</summary>
    public DailyProgress Progress(DailyMission mission) =>
        Find<DailyProgress>(mission.Id) is { } progress && progress.Day == Now.Date
            ? progress
            : new() { MissionId = mission.Id, Day = Now.Date };

    /// <summary>The mission that opens the next song. Without any all is done.</summary>
    public SongChain SongChain()
    {
        if (Find<SongChain>(0) is { } chain)
            return chain;
        chain = new();
        Begin(chain, after: 0);
        return chain;
    }

    /// <summary>Notes that the reward of a mission is taken, and answers it; null when it isn't due.</summary>
    RewardBaseList[]? TakeClaim(QuestType type, int missionId)
    {
        switch (type)
        {
            case QuestType.DailyMission
                when Missions.DailyMissionMapper.GetMissionBase(missionId) is { } mission
                    && Progress(mission) is { IsClaimed: false } progress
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
                World.OpenSeason(mission.Goal.GoalId, Now);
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
    void CountForToday(in QuestCondition done)
    {
        foreach (var mission in Missions.DailyMissionMapper.GetMissionBaseList())
        {
            if (!mission.Goal.MatchedQuest(done))
                continue;
            var progress = Progress(mission);
            int before = progress.Count;
            progress.Count = Count(mission.Goal, mission.Goal.GoalCount, before, done);
            Put(progress);
            if (before < mission.Goal.GoalCount && progress.Count >= mission.Goal.GoalCount)
                CountForToday(Deeds.CompleteDailyMission);
        }
    }

    void CountForAchievements(in QuestCondition done)
    {
        foreach (var achievement in Missions.AchievementMapper.GetMissionBaseList())
        {
            if (!achievement.Goal.MatchedQuest(done))
                continue;
            var progress =
                Find<AchievementProgress>(achievement.AchievementId)
                ?? new() { AchievementId = achievement.AchievementId };
            progress.Count = Count(
                achievement.Goal,
                achievement.DetailList.Select(static step => step.GoalCount).DefaultIfEmpty().Max(),
                progress.Count,
                done
            );
            Put(progress);
        }
    }

    /// <summary>Each season has its own, which hear only of what was done there.</summary>
    void CountForAdventures(in QuestCondition done)
    {
        foreach (var mission in Missions.AdventureMapper.GetMissionBaseList())
        {
            if (mission.Goal.GoalId != done.GoalId || !mission.Goal.MatchedQuest(done))
                continue;
            var progress =
                Find<AdventureProgress>(mission.AchievementId)
                ?? new() { SeasonId = done.GoalId, AchievementId = mission.AchievementId };
            progress.Count = Count(
                mission.Goal,
                mission.DetailList.Select(static step => step.GoalCount).DefaultIfEmpty().Max(),
                progress.Count,
                done
            );
            Put(progress);
        }
    }

    /// <summary>What is done gives its song at once, and the next one begins.</summary>
    void CountForSongs(in QuestCondition done)
    {
        var chain = SongChain();
        if (
            chain.Status
            || Missions.SongUnlockMissionMapper.GetMissionBase(chain.SongUnlockQuestId) is not { } mission
            || !mission.Goal.MatchedQuest(done)
        )
            return;
        chain.Count =
            mission.Goal.goalType == GoalType.GT_PLAYER_LEVEL
                ? Account.Level
                : Count(mission.Goal, mission.Goal.GoalCount, chain.Count, done);
        while (!chain.Status && chain.Count >= mission.Goal.GoalCount)
        {
            Give(mission.Reward.RewardType, mission.Reward.RewardId, mission.Reward.RewardValue);
            mission = Begin(chain, mission.Sequence) ?? mission;
        }
        Put(chain);
    }

    /// <summary>
    /// A level may have been reached long before. Null at the end, where the chain keeps its last mission.
    /// </summary>
    SongUnlockMission? Begin(SongChain chain, int after)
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
    int Count(QuestGoal goal, int last, int count, in QuestCondition done) =>
        goal.goalType switch
        {
            GoalType.GT_QUICK_SONG_MISSION_100 => HasAllMissionsOf(done.GoalId) ? Math.Max(count, last) : count,
            GoalType.GT_ADV_CLEAR_STAGE_ALL => Math.Max(count, last),
            _ => goal.GoalCountMethod.Count(count, done),
        };

    bool HasAllMissionsOf(int songId) =>
        World.Tables.QuickPlayManager.GetQuickPlayMissions(songId) is { Count: > 0 } missions
        && missions.All(mission => Find<SongMission>(SongMission.IdOf(songId, mission.SongMissionId))?.Status == true);
}
