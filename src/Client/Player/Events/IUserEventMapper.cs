using Velmora.Data;

namespace Velmora;

/// <summary>Gives screens access to the current events.</summary>
public interface IUserEventMapper
{
    /// <summary>The banners in the lobby.</summary>
    List<ScrollEvent> ScrollEventList { get; }

    HXEvent? GetEvent(int eventId);

    /// <summary>Returns the events that may still be shown.</summary>
    IReadOnlyList<EventList> GetEventList();

    FirstPaymentResponse? GetFirstPaymentEvent();

    // PlayEventType.NONE stands for any type.
    bool IsOpenPlayEvent(PlayEventType eventType);
    bool CanExposePlayEvent(PlayEventType eventType);

    /// <summary>
    /// Returns <see cref="PlayEventType.INGAME"/> while there is an event for which plays count, otherwise
    /// <see cref="PlayEventType.NONE"/>.
    /// </summary>
    PlayEventType OpenPlayEventType();

    /// <summary>Returns the ID of the first event in the list, or 0 if no event is open.</summary>
    int GetCurrentPlayEventId();

    IReadOnlyList<PlayEventStruct> GetCurrentPlayEventList(GoalType goalType);
    PlayEventStruct? GetNextStep(GoalType goalType);

    // These methods refer to the event for which plays count. Unless there is exactly one, they return default values.
    DateTime GetPlayEventEndDate();
    DateTime GetPlayEventExposeDate();
    int GetCurrentPlayEventPoint(GoalType goalType);

    /// <summary>
    /// Returns the player's progress in the events before a play, or null if a play cannot change it.
    /// </summary>
    PlayEventResultProcessor[]? ExportPlayEventStatus();

    /// <summary>Adds the progress after the play. Call it when the server has sent the new values.</summary>
    void SetStatusPlayEventAfterValues(PlayEventResultProcessor[]? results);

    /// <summary>Marks the current events as seen.</summary>
    void ApplyEventIdHolder();
}

/// <summary>The player's progress in an event before and after a play.</summary>
public sealed class PlayEventResultProcessor
{
    public int CurrentEventId { get; set; }
    public int BeforeTotalPoint { get; set; }
    public int AfterTotalPoint { get; set; }
    public int BeforeTotalCount { get; set; }
    public int AfterTotalCount { get; set; }

    /// <summary>The next step for event points, or null if all steps are reached.</summary>
    public PlayEventStruct? BeforeNextStep { get; set; }
    public PlayEventStruct? AfterNextStep { get; set; }

    public int EarnedPoint => AfterTotalPoint - BeforeTotalPoint;
}
