using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Manages the current events and the player's progress in them.</summary>
public sealed partial class VLUEventManager : IUserEventMapper
{
    readonly HalvexEventManager events = new();

    /// <summary>The current events in the form in which the server has sent them.</summary>
    readonly List<EventList> allPlayEventList = [];

    IUserMenuContentsMapper userMenuContentsMapper = null!;
    FirstPaymentResponse? firstPayment;

    /// <summary>The first event in the server's list, to which methods without an event ID refer.</summary>
    HXEvent? current;

    public List<ScrollEvent> ScrollEventList { get; set; } = [];

    /// <summary>Increases whenever the server sends the player's progress, so screens can notice it.</summary>
    public int UpdateCount { get; private set; }

    HXEvent? OnlyPlayEvent => events.GetAllEvent(PlayEventType.INGAME) is [var only] ? only : null;

    public void Initialize(IUserMenuContentsMapper userMenuContentsMapper)
    {
        this.userMenuContentsMapper = userMenuContentsMapper;
        TickerManager
            .Instance.FindNode(DefineTicker.MAIN_INGAMEEVENT_NEW)
            .SetTerminalEvaluator((string _) => HasNewEvent());
    }

    public HXEvent? GetEvent(int eventId) => events.GetEvent(eventId);

    /// <summary>Returns the events whose missions count what the player does.</summary>
    public IReadOnlyList<IMissionEvent> GetMissionEvents() =>
        events.GetAllEvent(
            PlayEventType.MARIGO,
            PlayEventType.MARIGO2,
            PlayEventType.PUZZLE,
            PlayEventType.CHARGE,
            PlayEventType.ATTEND,
            PlayEventType.TRADE,
            PlayEventType.MARBLE
        );

    public IReadOnlyList<EventList> GetEventList() => allPlayEventList.FindAll(static entry => !entry.ExposeEvent);

    public FirstPaymentResponse? GetFirstPaymentEvent() => firstPayment;

    public bool IsOpenPlayEvent(PlayEventType eventType) => events.IsOpenPlayEvent(eventType);

    public bool CanExposePlayEvent(PlayEventType eventType) => events.CanExposePlayEvent(eventType);

    public PlayEventType OpenPlayEventType() =>
        current != null && IsOpenPlayEvent(PlayEventType.INGAME) ? PlayEventType.INGAME : PlayEventType.NONE;

    public int GetCurrentPlayEventId()
    {
        if (current == null || !IsOpenPlayEvent(PlayEventType.NONE))
            return 0;
        return current.EventId;
    }

    public IReadOnlyList<PlayEventStruct> GetCurrentPlayEventList(GoalType goalType) =>
        current?.GetCurrentPlayEventList(goalType) ?? [];

    public PlayEventStruct? GetNextStep(GoalType goalType) => current?.GetNextStep(goalType);

    public DateTime GetPlayEventEndDate() => OnlyPlayEvent?.EndDate ?? default;

    public DateTime GetPlayEventExposeDate() => OnlyPlayEvent?.ExposeDate ?? default;

    public int GetCurrentPlayEventPoint(GoalType goalType) => OnlyPlayEvent?.GetCurrentPlayEventPoint(goalType) ?? 0;

    /// <summary>
    /// Replaces the list of events. Events that the server sends in separate lists are removed as well, so apply those
    /// lists afterwards.
    /// </summary>
    public void ApplyHalvexPlayEvent(GetPlayEventListResponse reply)
    {
        var previousEvents = events.GetAllEvent(PlayEventType.INGAME);
        events.Clear();
        allPlayEventList.Clear();
        foreach (var entry in reply.PlayEventList)
            StoreEvent(entry);
        current = allPlayEventList is [var first, ..] ? events.GetEvent(first.EventId) : null;
        foreach (var playEvent in previousEvents)
            TickerManager.Instance.FindNode(playEvent.BonusTickerName).EvaluateOnce();
        EvaluateIngameEventTicker();
    }

    public void ApplyHalvexPlayEventRecord(GetPlayEventRecordResponse reply)
    {
        UpdateCount++;
        events.UpdateRecord(reply.PlayEventRecordList);
        EvaluatePlayEventOnlyTicker();
    }

    public void ApplyHalvexPlayEventRewardRecord(GetPlayEventRewardRecordResponse reply)
    {
        events.UpdateReward(reply.PlayEventRewardRecordList);
        EvaluatePlayEventOnlyTicker();
    }

    public void ApplyHalvexPlayEventRewardReceived(int eventId, int eventDetailId)
    {
        GetEvent(eventId)?.UpdateRewardReceived(eventDetailId);
        EvaluatePlayEventOnlyTicker();
    }

    public void ApplyHalvexFirstPaymentEvent(FirstPaymentResponse offer) => firstPayment = offer;

    public void ApplyEventIdHolder()
    {
        if (current == null)
            return;
        var seen = GameStateManager.Instance.GetState<LastEventIdHolder_New>();
        seen.LastEventId = [.. allPlayEventList.Select(static entry => entry.EventId)];
        seen.Save();
        EvaluatePlayEventOnlyTicker();
    }

    /// <summary>
    /// Adds an event. If there already is one with the same ID, only its entry in the list is replaced, and the
    /// player's progress is kept.
    /// </summary>
    void StoreEvent(EventList entry)
    {
        int index = allPlayEventList.FindIndex(other => other.EventId == entry.EventId);
        if (index < 0)
            allPlayEventList.Add(entry);
        else
            allPlayEventList[index] = entry;
        events.AddEvent(entry);
        if (entry.EventType == PlayEventType.INGAME)
            AddBonusBadge(events.GetEvent(entry.EventId)!);
    }

    void AddBonusBadge(HXEvent playEvent)
    {
        var parent = TickerManager.Instance.FindNode(DefineTicker.MAIN_PLAYEVENT_NEW);
        var badge =
            parent.GetChildNode(playEvent.BonusTickerName)
            ?? parent.AddChildNode(TickerNode.NodeType.Terminal, playEvent.BonusTickerName);
        // The badge still exists after its event was removed from the list.
        badge.SetTerminalEvaluator(
            (string _) => GetEvent(playEvent.EventId) == playEvent && HasUncollectedBonus(playEvent)
        );
    }

    /// <summary>Returns whether the player can collect a participation reward.</summary>
    bool HasUncollectedBonus(HXEvent playEvent)
    {
        if (userMenuContentsMapper.GetMenuContentsState("QUICK_PLAY") != MenuState.ST_UNLOCK)
            return false;
        int playCount = playEvent.GetCurrentPlayEventPoint(GoalType.GT_EVENT_COUNT_TOTAL);
        return playEvent
            .GetCurrentPlayEventList(GoalType.GT_EVENT_COUNT_TOTAL)
            .Any(step => !step.Status && step.GoalCount <= playCount);
    }

    bool HasNewEvent()
    {
        if (current == null)
            return false;
        var seenIds = GameStateManager.Instance.GetState<LastEventIdHolder_New>().LastEventId;
        return allPlayEventList.Exists(entry => !seenIds.Contains(entry.EventId));
    }

    void EvaluatePlayEventOnlyTicker()
    {
        TickerManager.Instance.FindNode("SOLO_NEW").UpdateNodeTicker();
        EvaluateIngameEventTicker();
    }

    void EvaluateIngameEventTicker()
    {
        var tree = TickerManager.Instance;
        foreach (var playEvent in events.GetAllEvent(PlayEventType.INGAME))
            tree.FindNode(playEvent.BonusTickerName).EvaluateOnce();
        var top = tree.FindNode(DefineTicker.MAIN_INGAMEEVENT_NEW);
        top.EvaluateOnce();
        top.UpdateNodeTicker();
    }
}

/// <summary>Remembers which events the player has seen.</summary>
public sealed class LastEventIdHolder_New : PersistentState
{
    public List<int> LastEventId
    {
        get;
        set => field = value ?? [];
    } = [];
}
