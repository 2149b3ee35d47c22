namespace Velmora;

/// <summary>What a play did for the missions of its song.</summary>
public interface IDataQuickMissionProcess
{
    List<QuickMissionId>? ProcessQuickMissionIds { get; }
    List<QuickMissionId>? CompleteQuickMissionIds { get; }
    bool AllCompleteQuickMission { get; }
}

/// <summary>The missions of a song before and after a play.</summary>
/// <param name="PrevMissionStatus">As they were, by mission.</param>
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

/// <summary>Takes over how far a play has brought the missions of its song. The server counts them.</summary>
public sealed class QuickMissionProcessor(IUserQuickPlayMapper userQuickPlayMapper)
{
    public QuickMissionResult ProcessQuickMissionState(int songId, IDataQuickMissionProcess data)
    {
        var previousRecords = userQuickPlayMapper
            .GetQuickPlayMissionRecords(songId)
            .ToDictionary(static record => record.QuickMissionId, static record => record with { });
        var wasAllComplete = userQuickPlayMapper.IsAllCompleteQuickPlayMission(songId);
        foreach (var entry in data.ProcessQuickMissionIds ?? [])
            GetOrCreateRecord(songId, entry).Count = entry.Count;
        foreach (var entry in data.CompleteQuickMissionIds ?? [])
        {
            var record = GetOrCreateRecord(songId, entry);
            (record.Count, record.Status) = (entry.Count, true);
        }
        return new(
            previousRecords,
            data.ProcessQuickMissionIds ?? [],
            data.CompleteQuickMissionIds ?? [],
            wasAllComplete,
            data.AllCompleteQuickMission
        );
    }

    QuickMissionRecord GetOrCreateRecord(int songId, QuickMissionId entry)
    {
        if (
            userQuickPlayMapper
                .GetQuickPlayMissionRecords(songId)
                .FirstOrDefault(record => record.QuickMissionId == entry.MissionId) is
            { } existingRecord
        )
            return existingRecord;
        var newRecord = new QuickMissionRecord { SongId = songId, QuickMissionId = entry.MissionId };
        userQuickPlayMapper.UpdateQuickPlayMissionRecord(newRecord);
        return newRecord;
    }
}
