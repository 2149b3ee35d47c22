using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The page of an event. It is hidden while another one is chosen, and used again for all events that look the same.
/// </summary>
public abstract partial class HalvexEventBase : Component
{
    const float BusyDelay = 1;

    HXEvent shownEvent = null!;
    bool? hasEnded;
    int shownUpdateCount;

    /// <summary>Where it shows its own popups.</summary>
    public PopupTrack popupTrack { get; set; } = null!;

    /// <summary>Closes the popup in which it stands.</summary>
    public Action? OnCloseEvent { get; set; }

    /// <summary>Otherwise it was only made ahead, and has no event.</summary>
    public bool HasEvent => shownEvent != null;

    /// <summary>Which words tell how the event works.</summary>
    protected abstract string RuleKey { get; }

    /// <summary>The lists of events may have come anew since this one was chosen.</summary>
    protected HXEvent Event => Player.EventManager.GetEvent(shownEvent.EventId) ?? shownEvent;

    /// <summary>Nothing more can be done in it.</summary>
    protected bool HasEnded => hasEnded == true;

    protected static VL2UserManager Player => VL2Util.User;
    protected static VL2DataManager Tables => VL2Util.Tables;

    /// <summary>Takes another event, or the same once more.</summary>
    public void Initialize(HXEvent newEvent)
    {
        (shownEvent, hasEnded, shownUpdateCount) = (newEvent, null, Player.EventManager.UpdateCount);
        title.Text = $"EVENT_NAME_{newEvent.EventType}".UiLocalize();
        var loadingIndicator = LoadingIndicator.Show(this, BusyDelay);
        image.Show(
            newEvent.BackImage,
            () =>
            {
                loadingIndicator.Dispose();
                background.Object.Active = image.Texture == null;
            }
        );
    }

    public void Open()
    {
        Object.Active = true;
        Opening();
        UpdateTime(ServerTimeHelper.GetTime());
        Refresh();
        Run(ShowAfterLayout());
    }

    public void Close() => OnCloseEvent?.Invoke();

    /// <summary>Each second, also while it is hidden.</summary>
    public virtual void UpdateTime(DateTime now)
    {
        var current = Event;
        bool isOver = (current.EndDate - now).TotalSeconds < 1;
        if (isOver != hasEnded)
        {
            hasEnded = isOver;
            Period.Text = isOver ? "PLAYEVENT_INFO_EVENT_PERIOD_END".UiLocalize() : GetPeriodText(current.EndDate);
        }
        if (current == shownEvent && shownUpdateCount == Player.EventManager.UpdateCount)
            return;
        (shownEvent, shownUpdateCount) = (current, Player.EventManager.UpdateCount);
        if (IsOn)
            Refresh();
    }

    public void OnClickEventRule() =>
        popupTrack.Show(
            NewCommonPopup.CreateOneEx(
                "PLAYEVENT_RULE_TITLE".UiLocalize(),
                RuleKey.UiLocalize(),
                "",
                enableCloseButton: false
            )
        );

    /// <summary>Writes all that may have changed.</summary>
    protected abstract void Refresh();

    /// <summary>Before it is drawn for the first time since it was hidden.</summary>
    protected virtual void Opening() { }

    /// <summary>It was laid out, and can be seen now.</summary>
    protected virtual void Appeared() { }

    protected virtual string GetPeriodText(DateTime end) => GetEndDateText(end);

    protected static string GetEndDateText(DateTime end) =>
        "HX_EVENT_COMMON_ENDDATE".UiLocalize($"{end:yyyy'/'MM'/'dd}");

    /// <summary>
    /// Shows each thing in a slot of its own. Slots are made as they are needed, and those to spare hide.
    /// </summary>
    protected static void UpdateSlots<TSlot, T>(
        Container container,
        List<TSlot> slots,
        IReadOnlyList<T> items,
        Func<TSlot> create,
        Action<TSlot, T> show
    )
        where TSlot : Component
    {
        while (slots.Count < items.Count)
        {
            var slot = create();
            slots.Add(slot);
            container.With(slot);
        }
        foreach (var (index, slot) in slots.Index())
        {
            slot.Object.Active = index < items.Count;
            if (index < items.Count)
                show(slot, items[index]);
        }
    }

    /// <summary>
    /// Shows the gifts, one after another, if the server grants them. The panel is drawn anew in any case.
    /// </summary>
    protected void Claim(WebRequest2 request, IEnumerable<Reward>? rewards) =>
        request
            .getMailCount()
            .SendWithReply(
                this,
                isGranted =>
                {
                    Refresh();
                    if (isGranted)
                        popupTrack.ShowRewards(rewards ?? []);
                }
            );

    /// <summary>Takes a frame to lay it out before anybody sees it.</summary>
    IEnumerator<object?> ShowAfterLayout()
    {
        yield return null;
        Object.GetOrAdd<Panel>().Alpha = 1;
        Appeared();
    }
}
