using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows a list of the current events, and the page of the selected one.</summary>
[LoadingBlockDefinition(typeof(HalvexEventPopupLoadingBlock))]
public sealed partial class HalvexEventPopup : DataPopup
{
    /// <summary>Number of layouts that the page for missions has.</summary>
    const int MissionLayoutCount = 2;
    const double SpringStrength = 12;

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

    /// <summary>Selects an event and shows its page. Does nothing if it is already selected.</summary>
    public void OnClickList(HalvexEventNode node)
    {
        if (node == selected || Events.GetEvent(node.EventId) is not { } selectedEvent)
            return;
        selected?.IsSelected = false;
        selected = node;
        node.IsSelected = true;
        svList.SpringBy(svList.ClampOffset(svList.GetOffsetToCenter(node.Object)), SpringStrength);
        foreach (var other in panels)
            other.Object.Active = false;
        var panel = GetPanel(selectedEvent);
        panel.popupTrack = NestedTrack;
        panel.OnCloseEvent = Close;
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
                Debug.LogWarning($"Event {entry.EventId} is not shown because its type {entry.EventType} has no page.");
        }
        list.With([.. nodes]);
        Events.ApplyEventIdHolder();
        Run(ShowAndUpdate());
    }

    protected override void OnClose() { }

    /// <summary>
    /// Shows the first event and then keeps the popup up to date. The pages of the other events are created in advance,
    /// one per frame, so that they open without a delay.
    /// </summary>
    IEnumerator<object?> ShowAndUpdate()
    {
        yield return null; // The list can only scroll to an event after it has been laid out.
        int requestedId = ((HalvexEventPopupInitData)InitData!).MoveEventId;
        var first = nodes.Find(node => node.EventId == requestedId) ?? nodes.FirstOrDefault();
        if (first != null)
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

    /// <summary>Updates the pages and removes events that have ended. Returns false if none are left.</summary>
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
            bool isVisible =
                Events.GetEvent(nodes[i].EventId) is { } shownEvent && (shownEvent.ExposeDate - now).TotalSeconds >= 1;
            if (isVisible)
                continue;
            nodes[i].Object.Destroy();
            nodes.RemoveAt(i);
            hasRemovedNodes = true;
        }
        if (hasRemovedNodes)
            HandleEndedEvents();
        return nodes.Count > 0;
    }

    /// <summary>
    /// Tells the player that events have ended. If the selected event is among them, the first remaining one is
    /// selected.
    /// </summary>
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

    /// <summary>Returns the page for an event. Events with the same layout share a page.</summary>
    HalvexEventBase GetPanel(HXEvent shownEvent)
    {
        bool hasLayout =
            shownEvent.EventType == PlayEventType.MARIGO && shownEvent.DisplayType is > 0 and <= MissionLayoutCount;
        int layout = hasLayout ? shownEvent.DisplayType - 1 : 0;
        var template = new Template(pageTypes[shownEvent.EventType], layout);
        if (panels.Find(panel => panel.Object.Template == template) is { } existing)
            return existing;
        var created = (HalvexEventBase)template.Create(panelRoot.Object, active: false);
        panels.Add(created);
        return created;
    }
}

public sealed class HalvexEventPopupInitData : PopupInitData
{
    /// <summary>
    /// ID of the event to select first. If there is no such event, the first one in the list is selected.
    /// </summary>
    public int MoveEventId { get; init; }
}

public sealed class HalvexEventPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new HalvexEventPopupInitData { MoveEventId = (param as HalvexEventPopupParam)?.MoveEventId ?? 0 };
}
