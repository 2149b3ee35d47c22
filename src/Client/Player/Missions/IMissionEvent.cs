using Velmora.Data;

namespace Velmora;

/// <summary>
/// The part of an event that <see cref="VLUQuestManager"/> needs to count the progress in its missions.
/// </summary>
public interface IMissionEvent
{
    int EventId { get; }
    PlayEventType EventType { get; }

    /// <summary>The missions of the current day, followed by those of the whole event.</summary>
    IReadOnlyList<PlayEventStruct> Missions { get; }

    /// <summary>
    /// The player's progress in the missions, as the server has sent it. Later progress is added to these records.
    /// </summary>
    IReadOnlyList<PlayEventRecordStruct> MissonRecordList { get; }

    /// <summary>
    /// The days on which the player has earned a reward, by purchases or visits, but not collected it yet.
    /// </summary>
    IReadOnlyList<int> DaysToClaim { get; }

    // Progress in a board game: completed laps and available throws of the dice.
    int GetCompleteCount { get; }
    int GetDiceCount { get; }

    /// <summary>Number of throws that the daily limit still allows.</summary>
    int RemainDiceCount { get; }
}

/// <summary>The badges of an event.</summary>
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
    /// <summary>Returns the key of a badge in the badge tree.</summary>
    public static string GetTickerName(this IMissionEvent missionEvent, MissionEventBadge badge) =>
        badge == MissionEventBadge.NODE
            ? DefineTicker.MARIGO_NODE_ + missionEvent.EventId
            : $"{missionEvent.EventType}_{badge}_NEW_{missionEvent.EventId}";
}
