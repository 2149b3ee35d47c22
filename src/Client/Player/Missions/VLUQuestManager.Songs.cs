using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// The chain of missions that opens songs: one after the other.
partial class VLUQuestManager
{
    const string NextSong = "QUICKPLAY_NEXTSONG_CON_";
    const string LockedSong = "QUICKPLAY_LOCKEDSONG_CON_";

    /// <summary>The mission of now. The server tells it at login and after each that was completed.</summary>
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
        // A level that was reached long ago moves the server on by more than one song.
        foreach (var mission in SongMissions?.GetMissionBaseList() ?? [])
            if (
                mission.Status
                && (record.Status || mission.Sequence < record.Sequence)
                && mission.Reward.RewardType == RewardType.RT_SONG
            )
                userQuickPlayMapper?.UnlockSong(mission.Reward.RewardId);
    }

    public SongUnlockMissionData? CreateSongUnlockMissionData(SongUnlockMissionDisplayType displayType) =>
        currentSongUnlockMissionRecord is { } record && !IsSongChainDone
            ? Entry(SongMissions?.GetMissionBase(record.Id), displayType)
            : null;

    public SongUnlockMissionData? CreateSongUnlockMissionDataByRewardSongId(
        SongUnlockMissionDisplayType displayType,
        int songId
    ) => Entry(FindMissionFor(songId), displayType);

    /// <summary>The song that opens just before another one; 0 if there is none.</summary>
    public int GetPreviousMissionRewardSongId(int songId) =>
        FindMissionFor(songId) is { Id: > 1 } mission
            ? SongMissions?.GetMissionBase(mission.Id - 1)?.Reward.RewardId ?? 0
            : 0;

    public SongUnlockMissionData? CreatePreviousSongUnlockMissionData(
        SongUnlockMissionDisplayType displayType,
        QuestDataBase entry
    ) =>
        entry.Sequence > 1
        && SongMissions?.GetMissionBaseList().FirstOrDefault(mission => mission.Sequence == entry.Sequence - 1)
            is { } mission
            ? new(mission, null, Contents(mission, 0, displayType))
            : null;

    /// <summary>A level that the player has already may complete the next mission too.</summary>
    void CheckSongMissions(IQuestMapper tables, QuestCondition deed, List<QuestBase> completed)
    {
        if (currentSongUnlockMissionRecord == null || IsSongChainDone)
            return;
        List<QuestBase> opened = [];
        foreach (
            var mission in tables
                .SongUnlockMissionMapper.GetMissionBaseList()
                .Skip(currentSongUnlockMissionRecord.Id - 1)
                .Where(static mission => mission.Status)
        )
        {
            var done =
                opened.Count == 0
                    ? CompletesSongMission(mission, deed)
                    : CompletesSongMission(mission, new(GoalType.GT_PLAYER_LEVEL, GoalCount: 0))
                        || CompletesSongMission(
                            mission,
                            new(GoalType.GT_CLEAR_EPISODE, GoalCount: 0, GoalId: mission.Goal.GoalId)
                        );
            if (!done)
                break;
            opened.Add(mission);
        }
        if (opened.Count == 0)
            return;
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

    bool CompletesSongMission(SongUnlockMission mission, QuestCondition deed)
    {
        var record = currentSongUnlockMissionRecord!;
        if (!mission.Goal.MatchedQuest(deed))
            return false;
        if (deed is { GoalType: GoalType.GT_PLAYER_LEVEL, GoalCount: 0 })
        {
            record.Count -= PlayerLevel;
            deed = deed with { GoalCount = PlayerLevel };
        }
        record.Count = mission.Goal.GoalCountMethod.Count(record.Count, deed);
        if (!Completes(deed, mission, record))
            return false;

        if (mission.Reward.RewardType == RewardType.RT_SONG)
        {
            userQuickPlayMapper?.UnlockSong(mission.Reward.RewardId);
            UnlockSongIdsTempState.Instance.Add(mission.Reward.RewardId, mission.Goal.goalType);
            NewMaker.song.SetIsNew(mission.Reward.RewardId, true);
        }
        if (SongMissions?.GetMissionBase(mission.Id + 1) is { } next)
            currentSongUnlockMissionRecord = new(
                next.Id,
                next.Sequence,
                next.Goal.goalType == GoalType.GT_PLAYER_LEVEL ? PlayerLevel : 0
            );
        return true;
    }

    SongUnlockMission? FindMissionFor(int songId) =>
        SongMissions?.GetMissionBaseList().FirstOrDefault(mission => mission.Reward.RewardId == songId);

    SongUnlockMissionData? Entry(SongUnlockMission? mission, SongUnlockMissionDisplayType displayType)
    {
        if (mission == null)
            return null;
        var record = currentSongUnlockMissionRecord?.Id == mission.Id ? currentSongUnlockMissionRecord : null;
        return new(mission, record, Contents(mission, record?.Count ?? 0, displayType));
    }

    string Contents(SongUnlockMission mission, int count, SongUnlockMissionDisplayType displayType)
    {
        var (prefix, goal) = (
            displayType == SongUnlockMissionDisplayType.LOCKED_SONG ? LockedSong : NextSong,
            mission.Goal
        );
        return goal.goalType switch
        {
            GoalType.GT_GACHA => $"{prefix}CASTINGCOUNT".UiLocalize(count, goal.GoalCount),
            GoalType.GT_TRAINING => $"{prefix}TRAININGCOUNT".UiLocalize(count, goal.GoalCount),
            GoalType.GT_DAILY_MISSION_REWARD => $"{prefix}DAILYMISSION".UiLocalize(count, goal.GoalCount),
            GoalType.GT_CLEAR_EPISODE => $"{prefix}CLEAREPISODE".UiLocalize(
                mainQuestMapper?.GetMainQuest(goal.GoalId)?.StoryQuestNumberString ?? ""
            ),
            GoalType.GT_PLAYER_LEVEL => $"{prefix}UNLOCKLEVEL".UiLocalize(goal.GoalCount),
            GoalType.GT_ADV_LEGEND_HP_ZERO => $"{LockedSong}ADV_LEGEND_STAR".UiLocalize(goal.GoalId),
            GoalType.GT_ADV_CLEAR_ACHIEVEMENT
                when questMapper?.AdventureDetailMapper.GetMissionBase(goal.GoalId) is { } step =>
                $"{LockedSong}ADV_ACHIEVEMENT".UiLocalize(step.ParentAchievement?.Goal.GoalId, step.Content),
            _ => "",
        };
    }
}
