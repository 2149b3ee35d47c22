using Orrik.Foundation;

namespace Velmora;

// The missions that every song has.
partial class VLUQuickPlayManager
{
    /// <summary>An old kind that no list shows.</summary>
    const int ObsoleteMissionId = 99;

    readonly Dictionary<int, OrderedDictionary<int, QuickMission>> userQuickMissionList = [];
    readonly Dictionary<int, OrderedDictionary<int, QuickMissionRecord>> userQuickMissionRecordList = [];

    /// <summary>What is known already stays.</summary>
    public void UpdateQuickPlayMissionList(List<QuickMission>? missions)
    {
        foreach (var mission in missions ?? [])
            GetMissions(userQuickMissionList, mission.SongId).TryAdd(mission.MissionId, mission);
    }

    public void UpdateQuickPlayMissionRecords(List<QuickMissionRecord>? records)
    {
        foreach (var record in records ?? [])
            UpdateQuickPlayMissionRecord(record);
    }

    /// <summary>Only a play changes a record that is known already.</summary>
    public void UpdateQuickPlayMissionRecord(QuickMissionRecord record)
    {
        if (record.QuickMissionId == ObsoleteMissionId)
            Debug.LogWarning($"quick mission id {record.QuickMissionId} is not support!");
        else
            GetMissions(userQuickMissionRecordList, record.SongId).TryAdd(record.QuickMissionId, record);
    }

    public IReadOnlyList<QuickMission> GetQuickPlayMissionList(int songId) =>
        [.. GetMissions(userQuickMissionList, songId).Values];

    public IReadOnlyList<QuickMissionRecord> GetQuickPlayMissionRecords(int songId) =>
        [.. GetMissions(userQuickMissionRecordList, songId).Values];

    public int GetQuickPlayMissionCompleteCount(int songId) =>
        GetQuickPlayMissionRecords(songId).Count(static record => record.Status);

    public float GetQuickPlayMissionCompleteRate(int songId) =>
        quickPlayMissionMapper?.GetTotalMissionCount() is > 0 and var total
            ? (float)GetQuickPlayMissionCompleteCount(songId) / total
            : 0;

    public bool IsAllCompleteQuickPlayMission(int songId) =>
        GetQuickPlayMissionRecords(songId).Count > 0
        && GetQuickPlayMissionCompleteCount(songId) == quickPlayMissionMapper?.GetTotalMissionCount();

    static OrderedDictionary<int, T> GetMissions<T>(Dictionary<int, OrderedDictionary<int, T>> songs, int songId)
    {
        if (!songs.TryGetValue(songId, out var missions))
            songs.Add(songId, missions = []);
        return missions;
    }
}
