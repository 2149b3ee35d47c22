using Velmora.Data;

namespace Velmora;

/// <summary>What screens ask about the events that run.</summary>
public interface IUserEventMapper
{
    /// <summary>The banners of the lobby.</summary>
    List<ScrollEvent> ScrollEventList { get; }

    HXEvent? GetEvent(int eventId);

    /// <summary>Those that may still be shown.</summary>
    IReadOnlyList<EventList> GetEventList();

    FirstPaymentResponse? GetFirstPaymentEvent();

    // No type stands for all of them.
    bool IsOpenPlayEvent(PlayEventType eventType);
    bool CanExposePlayEvent(PlayEventType eventType);

    /// <summary>The kind of event that plays count for now, if any.</summary>
    PlayEventType OpenPlayEventType();

    /// <summary>0 when none is open.</summary>
    int GetCurrentPlayEventId();

    IReadOnlyList<PlayEventStruct> GetCurrentPlayEventList(GoalType goalType);
    PlayEventStruct? GetNextStep(GoalType goalType);

    // Of several events at once there is no single answer: the first date that there is, and 0.
    DateTime GetPlayEventEndDate();
    DateTime GetPlayEventExposeDate();
    int GetCurrentPlayEventPoint(GoalType goalType);

    /// <summary>How the events stand before a play; null when it can change none.</summary>
    PlayEventResultProcessor[]? ExportPlayEventStatus();

    /// <summary>How they stand after it, once the server has told.</summary>
    void SetStatusPlayEventAfterValues(PlayEventResultProcessor[]? results);

    /// <summary>The player has seen which events there are.</summary>
    void ApplyEventIdHolder();
}

/// <summary>What a play did for an event.</summary>
public sealed class PlayEventResultProcessor
{
    public int CurrentEventId { get; set; }
    public int BeforeTotalPoint { get; set; }
    public int AfterTotalPoint { get; set; }
    public int BeforeTotalCount { get; set; }
    public int AfterTotalCount { get; set; }

    /// <summary>Null when the last one is reached.</summary>
    public PlayEventStruct? BeforeNextStep { get; set; }
    public PlayEventStruct? AfterNextStep { get; set; }

    public int EarnedPoint => AfterTotalPoint - BeforeTotalPoint;
}
