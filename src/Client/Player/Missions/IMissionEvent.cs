using Velmora.Data;

namespace Velmora;

/// <summary>An event as the missions know it.</summary>
public interface IMissionEvent
{
    int EventId { get; }
    PlayEventType EventType { get; }

    /// <summary>Those of today, then those of the whole event.</summary>
    IReadOnlyList<PlayEventStruct> Missions { get; }

    /// <summary>How far the player is with them, as the server said last. What she does is added.</summary>
    IReadOnlyList<PlayEventRecordStruct> MissonRecordList { get; }

    /// <summary>The days on which payments or visits have earned a reward that wasn't taken.</summary>
    IReadOnlyList<int> DaysToClaim { get; }

    // Of a board that is played with dice.
    int GetCompleteCount { get; }
    int GetDiceCount { get; }

    /// <summary>The throws that are left today.</summary>
    int RemainDiceCount { get; }
}

/// <summary>What a badge of an event stands for.</summary>
public enum MissionEventBadge
{
    MISSION,
    BONUS,
    NODE,
    MARBLE_COMPLETE_COUNT,
    MARBLE_DICE_COUNT,
}

public static class MissionEventBadges
{
    /// <summary>The badge's name in the tree.</summary>
    public static string GetTickerName(this IMissionEvent missionEvent, MissionEventBadge badge) =>
        badge == MissionEventBadge.NODE
            ? DefineTicker.MARIGO_NODE_ + missionEvent.EventId
            : $"{missionEvent.EventType}_{badge}_NEW_{missionEvent.EventId}";
}
