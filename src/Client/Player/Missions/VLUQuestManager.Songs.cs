using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// The chain of missions that opens songs: one after the other.
partial class VLUQuestManager
{
    const string NextSong = "QUICKPLAY_NEXTSONG_CON_", LockedSong = "QUICKPLAY_LOCKEDSONG_CON_";

    /// <summary>The mission of now. The server tells it at login and after each that was completed.</summary>
    UserSongUnlockMissionRecord? currentSongUnlockMissionRecord;

    IMissionTableMapper<SongUnlockMission>? SongMissions => questMapper?.SongUnlockMissionMapper;
    int PlayerLevel => userStatusMapper?.Level ?? 0;
    bool IsSongChainDone => currentSongUnlockMissionRecord is { Status: true } last && last.Id == SongMissions?.GetMissionCount();

    public void ApplyUserSongUnlockMissionRecord(UserSongUnlockMissionRecord record)
    {
        currentSongUnlockMissionRecord = record;
        if (SongMissions?.GetMissionBase(record.Id)?.Goal.goalType == GoalType.GT_PLAYER_LEVEL) record.Count = PlayerLevel;
        // A level that was reached long ago moves the server on by more than one song.
        foreach (var row in SongMissions?.GetMissionBaseList() ?? [])
            if (row.Status && (record.Status || row.Sequence < record.Sequence) && row.Reward.RewardType == RewardType.RT_SONG) userQuickPlayMapper?.UnlockSong(row.Reward.RewardId);
    }

    public SongUnlockMissionData? CreateSongUnlockMissionData(SongUnlockMissionDisplayType displayType) =>
        currentSongUnlockMissionRecord is { } record && !IsSongChainDone ? Data(SongMissions?.GetMissionBase(record.Id), displayType) : null;

    public SongUnlockMissionData? CreateSongUnlockMissionDataByRewardSongId(SongUnlockMissionDisplayType displayType, int songId) =>
        Data(SongMissions?.GetMissionBaseList().FirstOrDefault(row => row.Reward.RewardId == songId), displayType);

    public SongUnlockMissionData? CreatePreviousSongUnlockMissionData(SongUnlockMissionDisplayType displayType, QuestDataBase mission) =>
        mission.Sequence > 1 && SongMissions?.GetMissionBaseList().FirstOrDefault(row => row.Sequence == mission.Sequence - 1) is { } row
            ? new(row, null, Contents(row, 0, displayType))
            : null;

    /// <summary>A level that the player has already may complete the next mission too.</summary>
    void CheckSongUnlockMissionCondition(IQuestMapper tables, QuestCondition condition, List<QuestBase> completed)
    {
        if (currentSongUnlockMissionRecord == null || IsSongChainDone) return;
        List<QuestBase> opened = [];
        foreach (var row in tables.SongUnlockMissionMapper.GetMissionBaseList().Skip(currentSongUnlockMissionRecord.Id - 1).Where(static row => row.Status))
        {
            var done = opened.Count == 0 ? CompletesSongMission(row, condition)
                : CompletesSongMission(row, new(GoalType.GT_PLAYER_LEVEL, GoalCount: 0)) || CompletesSongMission(row, new(GoalType.GT_CLEAR_EPISODE, GoalCount: 0, GoalId: row.Goal.GoalId));
            if (!done) break;
            opened.Add(row);
        }
        if (opened.Count == 0) return;
        completed.AddRange(opened);
        questBaselistForListener.AddRange(opened);
        delayedInvoke = true;
        new WebRequest2().getSongUnlockQuestRecord().Request(_ => Release(), Release);
    }

    void Release()
    {
        delayedInvoke = false;
        InvokeQuestProgressListener();
    }

    bool CompletesSongMission(SongUnlockMission row, QuestCondition condition)
    {
        var record = currentSongUnlockMissionRecord!;
        if (!row.Goal.MatchedQuest(condition)) return false;
        if (condition is { GoalType: GoalType.GT_PLAYER_LEVEL, GoalCount: 0 })
        {
            record.Count -= PlayerLevel;
            condition = condition with { GoalCount = PlayerLevel };
        }
        record.Count = row.Goal.GoalCountMethod.Count(record.Count, condition);
        if (!Completes(row, condition, record)) return false;

        if (row.Reward.RewardType == RewardType.RT_SONG)
        {
            userQuickPlayMapper?.UnlockSong(row.Reward.RewardId);
            UnlockSongIdsTempState.Instance.Add(row.Reward.RewardId, row.Goal.goalType);
            NewMaker.song.SetIsNew(row.Reward.RewardId, true);
        }
        if (SongMissions?.GetMissionBase(row.Id + 1) is { } next)
            currentSongUnlockMissionRecord = new(next.Id, next.Sequence, next.Goal.goalType == GoalType.GT_PLAYER_LEVEL ? PlayerLevel : 0);
        return true;
    }

    SongUnlockMissionData? Data(SongUnlockMission? row, SongUnlockMissionDisplayType displayType)
    {
        if (row == null) return null;
        var record = currentSongUnlockMissionRecord?.Id == row.Id ? currentSongUnlockMissionRecord : null;
        return new(row, record, Contents(row, record?.Count ?? 0, displayType));
    }

    string Contents(SongUnlockMission row, int count, SongUnlockMissionDisplayType displayType)
    {
        var (prefix, goal) = (displayType == SongUnlockMissionDisplayType.LOCKED_SONG ? LockedSong : NextSong, row.Goal);
        return goal.goalType switch
        {
            GoalType.GT_GACHA => $"{prefix}CASTINGCOUNT".UiLocalize(count, goal.GoalCount),
            GoalType.GT_TRAINING => $"{prefix}TRAININGCOUNT".UiLocalize(count, goal.GoalCount),
            GoalType.GT_DAILY_MISSION_REWARD => $"{prefix}DAILYMISSION".UiLocalize(count, goal.GoalCount),
            GoalType.GT_CLEAR_EPISODE => $"{prefix}CLEAREPISODE".UiLocalize(mainQuestMapper?.GetMainQuest(goal.GoalId)?.StoryQuestNumberString ?? ""),
            GoalType.GT_PLAYER_LEVEL => $"{prefix}UNLOCKLEVEL".UiLocalize(goal.GoalCount),
            GoalType.GT_ADV_LEGEND_HP_ZERO => $"{LockedSong}ADV_LEGEND_STAR".UiLocalize(goal.GoalId),
            GoalType.GT_ADV_CLEAR_ACHIEVEMENT when questMapper?.AdventureDetailMapper.GetMissionBase(goal.GoalId) is { } step =>
                $"{LockedSong}ADV_ACHIEVEMENT".UiLocalize(step.ParentAchievement?.Goal.GoalId, step.Content),
            _ => "",
        };
    }
}
