using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>All events that run: a list of them, and the page of the chosen one.</summary>
[LoadingBlockDefinition(typeof(HalvexEventPopupLoadingBlock))]
public sealed partial class HalvexEventPopup : DataPopup
{
    /// <summary>Missions come in this many layouts.</summary>
    const int MissionLayoutCount = 2;
    const double ListStrength = 12;

    static readonly Dictionary<PlayEventType, Type> pageTypes = new()
    {
        [PlayEventType.INGAME] = typeof(PlayEventInfoPopup),
        [PlayEventType.MARIGO] = typeof(MarigoEventInfoPopup),
        [PlayEventType.PUZZLE] = typeof(HalvexEventPanelPuzzle),
        [PlayEventType.CHARGE] = typeof(HalvexEventPanelCharge),
        [PlayEventType.ATTEND] = typeof(SpecialAttendanceEventInfo),
        [PlayEventType.TRADE] = typeof(HalvexEventPanelTrade),
        [PlayEventType.MARBLE] = typeof(EventPanelMarble),
    };
    static readonly Wait oneSecond = Wait.RealSeconds(1);

    readonly List<HalvexEventNode> nodes = [];
    readonly List<HalvexEventBase> panels = [];
    HalvexEventNode? selected;

    IUserEventMapper Events => InitData!.Player.EventManager;

    /// <summary>Chooses an event; the one that is chosen already stays as it is.</summary>
    public void OnClickList(HalvexEventNode node)
    {
        if (node == selected || Events.GetEvent(node.EventId) is not { } selectedEvent)
            return;
        selected?.IsSelected = false;
        (selected = node).IsSelected = true;
        svList.SpringBy(svList.ClampOffset(svList.GetOffsetToCenter(node.Object)), ListStrength);
        foreach (var other in panels)
            other.Object.Active = false;
        var panel = GetPanel(selectedEvent);
        (panel.popupTrack, panel.OnCloseEvent) = (NestedTrack, Close);
        panel.Initialize(selectedEvent);
        panel.Open();
    }

    protected override void OnOpen()
    {
        foreach (var entry in Events.GetEventList())
        {
            if (Events.GetEvent(entry.EventId) is { } shownEvent && pageTypes.ContainsKey(shownEvent.EventType))
                nodes.Add(new(shownEvent, OnClickList));
            else
                Debug.LogWarning($"There is no page for the event {entry.EventId} of the kind {entry.EventType}.");
        }
        list.With([.. nodes]);
        Events.ApplyEventIdHolder();
        Run(ShowAndUpdate());
    }

    protected override void OnClose() { }

    /// <summary>The other pages are made one in a frame, so that choosing them takes no time.</summary>
    IEnumerator<object?> ShowAndUpdate()
    {
        yield return null;
        int requestedId = ((HalvexEventPopupInitData)InitData!).MoveEventId;
        if ((nodes.Find(node => node.EventId == requestedId) ?? nodes.FirstOrDefault()) is { } first)
            OnClickList(first);
        foreach (var node in nodes.ToArray())
        {
            if (Events.GetEvent(node.EventId) is { } shownEvent)
                GetPanel(shownEvent);
            yield return null;
        }
        while (UpdateEvents(ServerTimeHelper.GetTime()))
            yield return oneSecond;
    }

    /// <summary>False when no event is left.</summary>
    bool UpdateEvents(DateTime now)
    {
        foreach (var panel in panels)
        {
            if (panel.HasEvent)
                panel.UpdateTime(now);
        }
        bool hasRemovedNodes = false;
        for (int i = nodes.Count - 1; i >= 0; i--)
        {
            if (Events.GetEvent(nodes[i].EventId) is { } shownEvent && (shownEvent.ExposeDate - now).TotalSeconds >= 1)
                continue;
            nodes[i].Object.Destroy();
            nodes.RemoveAt(i);
            hasRemovedNodes = true;
        }
        if (hasRemovedNodes)
            HandleEndedEvents();
        return nodes.Count > 0;
    }

    /// <summary>Some have ended. Whoever is busy with another one stays there.</summary>
    void HandleEndedEvents()
    {
        bool hasSelectedEnded = selected is { IsAlive: false };
        if (hasSelectedEnded || nodes.Count == 0)
            NestedTrack.CloseAll();
        if (nodes.Count == 0)
        {
            foreach (var panel in panels)
                panel.Object.Active = false;
            NestedTrack.Show(NewCommonPopup.CreateOneEx("HX_EVENT_ALLEXPIRED", _ => Close()));
            return;
        }
        Toast.Instance.ShowMiddleToast("HX_EVENT_EXPIRED".UiLocalize());
        if (hasSelectedEnded)
            OnClickList(nodes[0]);
    }

    /// <summary>A page that shows such events already is taken again.</summary>
    HalvexEventBase GetPanel(HXEvent shownEvent)
    {
        int hasLayout =
            shownEvent.EventType == PlayEventType.MARIGO && shownEvent.DisplayType is > 0 and <= MissionLayoutCount
                ? shownEvent.DisplayType - 1
                : 0;
        var template = new Template(pageTypes[shownEvent.EventType], hasLayout);
        if (panels.Find(panel => panel.Object.Template == template) is { } existing)
            return existing;
        var created = (HalvexEventBase)template.Create(panelRoot.Object, active: false);
        panels.Add(created);
        return created;
    }
}

public sealed class HalvexEventPopupInitData : PopupInitData
{
    /// <summary>The event to begin with; another one when it isn't there.</summary>
    public int MoveEventId { get; init; }
}

public sealed class HalvexEventPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new HalvexEventPopupInitData { MoveEventId = (param as HalvexEventPopupParam)?.MoveEventId ?? 0 };
}
