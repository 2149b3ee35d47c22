/*
 * Stores the missions and the player's mission records, both grouped by song ID and then by
 * mission ID. The update methods only add entries; progress is written by QuickMissionProcessor
 * directly into the record objects that GetQuickPlayMissionRecords returns. Completion is computed
 * from these records on each call, so it follows such changes without a further update.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// The missions of the songs.
partial class VLUQuickPlayManager
{
    /// <summary>ID of an obsolete mission, whose records are ignored.</summary>
    const int ObsoleteMissionId = 99;

    readonly Dictionary<int, OrderedDictionary<int, QuickMission>> userQuickMissionList = [];
    readonly Dictionary<int, OrderedDictionary<int, QuickMissionRecord>> userQuickMissionRecordList = [];

    /// <summary>Adds missions. Existing ones are not replaced.</summary>
    public void UpdateQuickPlayMissionList(List<QuickMission> missions)
    {
        foreach (var mission in missions)
            GetOrAddMissions(userQuickMissionList, mission.SongId).TryAdd(mission.MissionId, mission);
    }

    public void UpdateQuickPlayMissionRecords(List<QuickMissionRecord> records)
    {
        foreach (var record in records)
            UpdateQuickPlayMissionRecord(record);
    }

    /// <summary>
    /// Adds the record of a mission. An existing one is not replaced, because only <see cref="QuickMissionProcessor"/>
    /// updates it.
    /// </summary>
    public void UpdateQuickPlayMissionRecord(QuickMissionRecord record)
    {
        // Stored records count towards completion, so an ignored one can't distort it. A caller
        // that goes on updating the rejected record changes nothing here.
        if (record.QuickMissionId == ObsoleteMissionId)
            Debug.LogWarning($"quick mission id {record.QuickMissionId} is not support!");
        else
            GetOrAddMissions(userQuickMissionRecordList, record.SongId).TryAdd(record.QuickMissionId, record);
    }

    public IReadOnlyList<QuickMission> GetQuickPlayMissionList(int songId) =>
        userQuickMissionList.TryGetValue(songId, out var missions) ? [.. missions.Values] : [];

    /// <summary>
    /// The list is a new one, so records can be added while a caller iterates over it, but its
    /// elements are the stored objects.
    /// </summary>
    public IReadOnlyList<QuickMissionRecord> GetQuickPlayMissionRecords(int songId) =>
        userQuickMissionRecordList.TryGetValue(songId, out var records) ? [.. records.Values] : [];

    public int GetQuickPlayMissionCompleteCount(int songId) =>
        GetQuickPlayMissionRecords(songId).Count(static record => record.Status);

    /// <summary>
    /// The total is the same for every song. 3 completed missions of 12 give 0.25; without the
    /// cast, the integer division would give 0. A missing mapper or a total of 0 gives 0.
    /// </summary>
    public float GetQuickPlayMissionCompleteRate(int songId) =>
        quickPlayMissionMapper?.GetTotalMissionCount() is > 0 and var total
            ? (float)GetQuickPlayMissionCompleteCount(songId) / total
            : 0;

    /// <summary>
    /// Requires a record, because otherwise a song without any would count as complete if the total
    /// were 0.
    /// </summary>
    public bool IsAllCompleteQuickPlayMission(int songId) =>
        GetQuickPlayMissionRecords(songId).Count > 0
        && GetQuickPlayMissionCompleteCount(songId) == quickPlayMissionMapper?.GetTotalMissionCount();

    static OrderedDictionary<int, T> GetOrAddMissions<T>(
        Dictionary<int, OrderedDictionary<int, T>> songs,
        int songId
    ) => songs.GetOrAdd(songId, static _ => []);
}
