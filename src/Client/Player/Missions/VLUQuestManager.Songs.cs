using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Missions that unlock songs one after another. Their IDs are consecutive numbers, starting at 1.
partial class VLUQuestManager
{
    const string NextSongPrefix = "QUICKPLAY_NEXTSONG_CON_";
    const string LockedSongPrefix = "QUICKPLAY_LOCKEDSONG_CON_";

    /// <summary>
    /// The progress in the current mission. The server sends it at login, after each completed mission, and when the
    /// player has got a song in another way.
    /// </summary>
    UserSongUnlockMissionRecord? currentSongUnlockMissionRecord;

    IMissionTableMapper<SongUnlockMission>? SongMissions => questMapper?.SongUnlockMissionMapper;
    int PlayerLevel => userStatusMapper?.Level ?? 0;
    bool IsSongChainDone =>
        currentSongUnlockMissionRecord is { Status: true } last && last.Id == SongMissions?.GetMissionCount();

    public void ApplyUserSongUnlockMissionRecord(UserSongUnlockMissionRecord record)
    {
        currentSongUnlockMissionRecord = record;
        if (SongMissions?.GetMissionBase(record.Id)?.Goal.goalType == GoalType.GT_PLAYER_LEVEL)
            record.Count = PlayerLevel;
        // If the player had already reached the required levels, the server may have skipped several missions at once.
        foreach (var mission in SongMissions?.GetMissionBaseList() ?? [])
        {
            bool isCompleted = record.Status || mission.Sequence < record.Sequence;
            if (mission.Status && isCompleted && mission.Reward.RewardType == RewardType.RT_SONG)
                userQuickPlayMapper?.UnlockSong(mission.Reward.RewardId);
        }
    }

    public SongUnlockMissionData? CreateSongUnlockMissionData(SongUnlockMissionDisplayType displayType) =>
        currentSongUnlockMissionRecord is { } record && !IsSongChainDone
            ? CreateMissionData(SongMissions?.GetMissionBase(record.Id), displayType)
            : null;

    public SongUnlockMissionData? CreateSongUnlockMissionDataByRewardSongId(
        SongUnlockMissionDisplayType displayType,
        int songId
    ) => CreateMissionData(FindMissionByRewardSongId(songId), displayType);

    /// <summary>Returns the song that is unlocked just before the given one, or 0 if there is none.</summary>
    public int GetPreviousMissionRewardSongId(int songId)
    {
        if (FindMissionByRewardSongId(songId) is not { Id: > 1 } mission)
            return 0;
        return SongMissions?.GetMissionBase(mission.Id - 1)?.Reward.RewardId ?? 0;
    }

    public SongUnlockMissionData? CreatePreviousSongUnlockMissionData(
        SongUnlockMissionDisplayType displayType,
        QuestDataBase entry
    )
    {
        if (entry.Sequence <= 1)
            return null;
        var previous = SongMissions
            ?.GetMissionBaseList()
            .FirstOrDefault(mission => mission.Sequence == entry.Sequence - 1);
        return previous == null ? null : new(previous, null, FormatContents(previous, 0, displayType));
    }

    /// <summary>
    /// Counts an action for the current mission. If that completes the mission, requests the record of the next one.
    /// The server also completes following missions whose level the player has already reached.
    /// </summary>
    void CheckSongMissions(IQuestMapper tables, QuestCondition condition, List<QuestBase> completed)
    {
        if (currentSongUnlockMissionRecord == null || IsSongChainDone)
            return;
        List<QuestBase> newlyCompleted = [];
        var remainingMissions = tables
            .SongUnlockMissionMapper.GetMissionBaseList()
            .Skip(currentSongUnlockMissionRecord.Id - 1)
            .Where(static mission => mission.Status);
        foreach (var mission in remainingMissions)
        {
            bool isCurrent = newlyCompleted.Count == 0;
            bool isCompleted = isCurrent
                ? TryCompleteSongMission(mission, condition)
                : TryCompleteReachedMission(mission);
            if (!isCompleted)
                break;
            newlyCompleted.Add(mission);
        }
        if (newlyCompleted.Count == 0)
            return;
        completed.AddRange(newlyCompleted);
        questBaselistForListener.AddRange(newlyCompleted);
        delayedInvoke = true;
        new WebRequest2().getSongUnlockQuestRecord().Request(_ => NotifyDelayedProgress(), NotifyDelayedProgress);
    }

    /// <summary>
    /// Checks a following mission without a new action. This normally returns false, because the record of a new
    /// mission already contains the player's level. It can only complete a mission that follows a disabled one.
    /// </summary>
    bool TryCompleteReachedMission(SongUnlockMission mission)
    {
        var level = new QuestCondition(GoalType.GT_PLAYER_LEVEL, GoalCount: 0);
        var episode = new QuestCondition(GoalType.GT_CLEAR_EPISODE, GoalCount: 0, GoalId: mission.Goal.GoalId);
        return TryCompleteSongMission(mission, level) || TryCompleteSongMission(mission, episode);
    }

    void NotifyDelayedProgress()
    {
        delayedInvoke = false;
        InvokeQuestProgressListener();
    }

    bool TryCompleteSongMission(SongUnlockMission mission, QuestCondition condition)
    {
        var record = currentSongUnlockMissionRecord!;
        if (!mission.Goal.MatchedQuest(condition))
            return false;
        if (condition is { GoalType: GoalType.GT_PLAYER_LEVEL, GoalCount: 0 })
        {
            // A level event with a count of 0 stands for the current level. The record already contains it, so subtract
            // it before it is counted again.
            record.Count -= PlayerLevel;
            condition = condition with { GoalCount = PlayerLevel };
        }
        record.Count = mission.Goal.GoalCountMethod.GetUpdatedCount(record.Count, condition);
        if (!TryComplete(condition, mission, record))
            return false;

        if (mission.Reward.RewardType == RewardType.RT_SONG)
        {
            userQuickPlayMapper?.UnlockSong(mission.Reward.RewardId);
            UnlockSongIdsTempState.Instance.Add(mission.Reward.RewardId, mission.Goal.goalType);
            NewMaker.song.SetIsNew(mission.Reward.RewardId, true);
        }
        if (SongMissions?.GetMissionBase(mission.Id + 1) is { } next)
        {
            int count = next.Goal.goalType == GoalType.GT_PLAYER_LEVEL ? PlayerLevel : 0;
            currentSongUnlockMissionRecord = new(next.Id, next.Sequence, count);
        }
        return true;
    }

    SongUnlockMission? FindMissionByRewardSongId(int songId) =>
        SongMissions?.GetMissionBaseList().FirstOrDefault(mission => mission.Reward.RewardId == songId);

    /// <summary>
    /// Returns how often the player still has to do what a mission asks for until it gives its song. Each mission counts
    /// from 0, so this includes what the missions before it still require.
    /// </summary>
    int CountRemaining(SongUnlockMission mission)
    {
        int remaining = 0;
        foreach (var other in SongMissions?.GetMissionBaseList() ?? [])
        {
            if (other.Sequence > mission.Sequence || other.Goal.goalType != mission.Goal.goalType)
                continue;
            if (!other.Status || userQuickPlayMapper?.GetUserSong(other.Reward.RewardId)?.State != StageState.ST_LOCKED)
                continue;
            int count = currentSongUnlockMissionRecord?.Id == other.Id ? currentSongUnlockMissionRecord.Count : 0;
            remaining += Math.Max(0, other.Goal.GoalCount - count);
        }
        return remaining;
    }

    SongUnlockMissionData? CreateMissionData(SongUnlockMission? mission, SongUnlockMissionDisplayType displayType)
    {
        if (mission == null)
            return null;
        var record = currentSongUnlockMissionRecord?.Id == mission.Id ? currentSongUnlockMissionRecord : null;
        return new(mission, record, FormatContents(mission, record?.Count ?? 0, displayType));
    }

    string FormatContents(SongUnlockMission mission, int count, SongUnlockMissionDisplayType displayType)
    {
        string prefix = displayType == SongUnlockMissionDisplayType.LOCKED_SONG ? LockedSongPrefix : NextSongPrefix;
        var goal = mission.Goal;
        int remaining = CountRemaining(mission);
        return goal.goalType switch
        {
            GoalType.GT_GACHA => $"{prefix}CASTINGCOUNT".UiLocalize(count, goal.GoalCount, remaining),
            GoalType.GT_TRAINING => $"{prefix}TRAININGCOUNT".UiLocalize(count, goal.GoalCount, remaining),
            GoalType.GT_DAILY_MISSION_REWARD => $"{prefix}DAILYMISSION".UiLocalize(count, goal.GoalCount, remaining),
            GoalType.GT_CLEAR_EPISODE => $"{prefix}CLEAREPISODE".UiLocalize(
                mainQuestMapper?.GetMainQuest(goal.GoalId)?.StoryQuestNumberString ?? ""
            ),
            GoalType.GT_PLAYER_LEVEL => $"{prefix}UNLOCKLEVEL".UiLocalize(goal.GoalCount),
            GoalType.GT_ADV_LEGEND_HP_ZERO => $"{LockedSongPrefix}ADV_LEGEND_STAR".UiLocalize(goal.GoalId),
            GoalType.GT_ADV_CLEAR_ACHIEVEMENT
                when questMapper?.AdventureDetailMapper.GetMissionBase(goal.GoalId) is { } step =>
                $"{LockedSongPrefix}ADV_ACHIEVEMENT".UiLocalize(step.ParentAchievement?.Goal.GoalId, step.Content),
            _ => "",
        };
    }
}
