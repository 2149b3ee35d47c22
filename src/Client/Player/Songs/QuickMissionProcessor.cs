using Velmora.Data;

namespace Velmora;

/// <summary>The missions of a song before and after a play.</summary>
/// <param name="PrevMissionStatus">Records before the play, by mission ID.</param>
/// <param name="NewProcess">Missions that have progressed, but are not complete yet.</param>
/// <param name="NewComplete">Missions that the play has completed.</param>
public sealed record QuickMissionResult(
    IReadOnlyDictionary<int, QuickMissionRecord> PrevMissionStatus,
    IReadOnlyList<QuickMissionId> NewProcess,
    IReadOnlyList<QuickMissionId> NewComplete,
    bool PrevAllComplete,
    bool NewAllComplete
)
{
    public int PrevCompleteCount => PrevMissionStatus.Values.Count(static record => record.Status);
}

/// <summary>
/// Updates the missions of a song after a play. The server counts their progress; this class applies its reply.
/// </summary>
public sealed class QuickMissionProcessor(IUserQuickPlayMapper userQuickPlayMapper)
{
    public QuickMissionResult ProcessQuickMissionState(int songId, IDataQuickMissionProcess data)
    {
        // Copy the records, because they are updated below.
        var previousRecords = userQuickPlayMapper
            .GetQuickPlayMissionRecords(songId)
            .ToDictionary(static record => record.QuickMissionId, static record => record with { });
        bool wasAllComplete = userQuickPlayMapper.IsAllCompleteQuickPlayMission(songId);
        foreach (var entry in data.ProcessQuickMissionIds)
            GetOrCreateRecord(songId, entry).Count = entry.Count;
        foreach (var entry in data.CompleteQuickMissionIds)
        {
            var record = GetOrCreateRecord(songId, entry);
            record.Count = entry.Count;
            record.Status = true;
        }
        return new(
            previousRecords,
            data.ProcessQuickMissionIds,
            data.CompleteQuickMissionIds,
            wasAllComplete,
            data.AllCompleteQuickMission
        );
    }

    /// <summary>Returns the record of a mission. Creates one if there is none.</summary>
    QuickMissionRecord GetOrCreateRecord(int songId, QuickMissionId entry)
    {
        var existingRecord = userQuickPlayMapper
            .GetQuickPlayMissionRecords(songId)
            .FirstOrDefault(record => record.QuickMissionId == entry.MissionId);
        if (existingRecord != null)
            return existingRecord;
        var newRecord = new QuickMissionRecord { SongId = songId, QuickMissionId = entry.MissionId };
        userQuickPlayMapper.UpdateQuickPlayMissionRecord(newRecord);
        return newRecord;
    }
}
