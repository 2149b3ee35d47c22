using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>All events that run: a list of them, and the page of the chosen one.</summary>
[LoadingBlockDefinition(typeof(HalvexEventPopupLoadingBlock))]
public sealed partial class HalvexEventPopup : DataPopup
{
    /// <summary>Missions come in this many layouts.</summary>
    const int MissionLayouts = 2;
    const double ListStrength = 12;

    static readonly Dictionary<PlayEventType, Type> pages = new()
    {
        [PlayEventType.INGAME] = typeof(PlayEventInfoPopup),
        [PlayEventType.MARIGO] = typeof(MarigoEventInfoPopup),
        [PlayEventType.PUZZLE] = typeof(HalvexEventPanelPuzzle),
        [PlayEventType.CHARGE] = typeof(HalvexEventPanelCharge),
        [PlayEventType.ATTEND] = typeof(SpecialAttendanceEventInfo),
        [PlayEventType.TRADE] = typeof(HalvexEventPanelTrade),
        [PlayEventType.MARBLE] = typeof(EventPanelMarble),
    };
    static readonly Wait second = Wait.RealSeconds(1);

    readonly List<HalvexEventNode> nodes = [];
    readonly List<HalvexEventBase> panels = [];
    HalvexEventNode? selected;

    IUserEventMapper Events => InitData!.Player.EventManager;

    /// <summary>Chooses an event; the one that is chosen already stays as it is.</summary>
    public void OnClickList(HalvexEventNode node)
    {
        if (node == selected || Events.GetEvent(node.EventId) is not { } chosen)
            return;
        selected?.IsChosen = false;
        (selected = node).IsChosen = true;
        svList.SpringBy(svList.Inside(svList.WayToMiddle(node.Object)), ListStrength);
        foreach (var other in panels)
            other.Object.Active = false;
        var panel = PanelFor(chosen);
        (panel.popupTrack, panel.OnCloseEvent) = (NestedTrack, Close);
        panel.Initialize(chosen);
        panel.Open();
    }

    protected override void OnOpen()
    {
        foreach (var entry in Events.GetEventList())
        {
            if (Events.GetEvent(entry.EventId) is { } known && pages.ContainsKey(known.EventType))
                nodes.Add(new(known, OnClickList));
            else
                Debug.LogWarning($"There is no page for the event {entry.EventId} of the kind {entry.EventType}.");
        }
        list.With([.. nodes]);
        Events.ApplyEventIdHolder();
        Run(Live());
    }

    protected override void OnClose() { }

    /// <summary>The other pages are made one in a frame, so that choosing them takes no time.</summary>
    IEnumerator<object?> Live()
    {
        yield return null;
        int wanted = ((HalvexEventPopupInitData)InitData!).MoveEventId;
        if ((nodes.Find(node => node.EventId == wanted) ?? nodes.FirstOrDefault()) is { } first)
            OnClickList(first);
        foreach (var node in nodes.ToArray())
        {
            if (Events.GetEvent(node.EventId) is { } other)
                PanelFor(other);
            yield return null;
        }
        while (Tick(ServerTimeHelper.GetTime()))
            yield return second;
    }

    /// <summary>False when no event is left.</summary>
    bool Tick(DateTime now)
    {
        foreach (var panel in panels)
        {
            if (panel.WasShown)
                panel.UpdateTime(now);
        }
        bool any = false;
        for (int i = nodes.Count - 1; i >= 0; i--)
        {
            if (Events.GetEvent(nodes[i].EventId) is { } running && (running.ExposeDate - now).TotalSeconds >= 1)
                continue;
            nodes[i].Object.Destroy();
            nodes.RemoveAt(i);
            any = true;
        }
        if (any)
            GoOn();
        return nodes.Count > 0;
    }

    /// <summary>Some have ended. Whoever is busy with another one stays there.</summary>
    void GoOn()
    {
        bool isHers = selected is { Alive: false };
        if (isHers || nodes.Count == 0)
            NestedTrack.CloseAll();
        if (nodes.Count == 0)
        {
            foreach (var panel in panels)
                panel.Object.Active = false;
            NestedTrack.Show(NewCommonPopup.CreateOneEx("HX_EVENT_ALLEXPIRED", _ => Close()));
            return;
        }
        Toast.Instance.ShowMiddleToast("HX_EVENT_EXPIRED".UiLocalize());
        if (isHers)
            OnClickList(nodes[0]);
    }

    /// <summary>A page that shows such events already is taken again.</summary>
    HalvexEventBase PanelFor(HXEvent chosen)
    {
        int layout =
            chosen.EventType == PlayEventType.MARIGO && chosen.DisplayType is > 0 and <= MissionLayouts
                ? chosen.DisplayType - 1
                : 0;
        var template = new Template(pages[chosen.EventType], layout);
        if (panels.Find(panel => panel.Object.Template == template) is { } known)
            return known;
        var made = (HalvexEventBase)template.Create(panelRoot.Object, active: false);
        panels.Add(made);
        return made;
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
