/*
 * Keeps one HXEvent per event ID and passes the server's records and rewards to the event they
 * belong to. Entries for unknown IDs are ignored, so events must be added before their progress is
 * applied.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>Holds the events that the server has sent, in their order.</summary>
public sealed class HalvexEventManager
{
    readonly OrderedDictionary<int, HXEvent> events = [];

    public void Clear() => events.Clear();

    /// <summary>
    /// An ID that is already present keeps its HXEvent with the progress, and the new entry is
    /// dropped.
    /// </summary>
    public void AddEvent(EventList entry) => events.TryAdd(entry.EventId, new(entry));

    public HXEvent? GetEvent(int eventId) => events.GetValueOrDefault(eventId);

    /// <summary>
    /// NONE is no wildcard here, and without types the result is empty.
    /// </summary>
    public IReadOnlyList<HXEvent> GetAllEvent(params PlayEventType[] types) =>
        [.. events.Values.Where(entry => types.Contains(entry.EventType))];

    // PlayEventType.NONE stands for any type.
    public bool IsOpenPlayEvent(PlayEventType type) => events.Values.Any(entry => HasType(entry, type) && entry.IsOpen);

    public bool CanExposePlayEvent(PlayEventType type) =>
        events.Values.Any(entry => HasType(entry, type) && entry.CanExpose);

    public void UpdateRecord(List<PlayEventRecordStruct> records)
    {
        // HXEvent.UpdateRecord() replaces all records of its event, so each event must get its
        // whole group in one call.
        foreach (var group in records.GroupBy(static record => record.EventId))
            GetEvent(group.Key)?.UpdateRecord([.. group]);
    }

    public void UpdateReward(List<PlayEventRewardRecordStruct> rewards)
    {
        foreach (var group in rewards.GroupBy(static reward => reward.EventId))
            GetEvent(group.Key)?.UpdateReward(group);
    }

    static bool HasType(HXEvent entry, PlayEventType type) => type == PlayEventType.NONE || entry.EventType == type;
}
