using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Base class of the pages that show an event. A page is hidden while the player looks at another one, and is reused
/// for all events with the same layout.
/// </summary>
public abstract partial class HalvexEventBase : Component
{
    const float IndicatorDelaySeconds = 1;

    HXEvent shownEvent = null!;
    bool? hasEnded;
    int shownUpdateCount;

    /// <summary>The track on which the page opens its popups.</summary>
    public PopupTrack popupTrack { get; set; } = null!;

    /// <summary>Called when the player clicks the close button of the page.</summary>
    public Action? OnCloseEvent { get; set; }

    /// <summary>Whether the page has shown an event. Pages are created in advance, without an event.</summary>
    public bool HasEvent => shownEvent != null;

    /// <summary>Key of the text that explains the rules of the event.</summary>
    protected abstract string RuleKey { get; }

    /// <summary>The current data of the event. The server may have sent them again since the page was opened.</summary>
    protected HXEvent Event => Player.EventManager.GetEvent(shownEvent.EventId) ?? shownEvent;

    /// <summary>Whether the event is over, so that the player can no longer take part in it.</summary>
    protected bool HasEnded => hasEnded == true;

    protected static VL2UserManager Player => VL2Util.User;
    protected static VL2DataManager Tables => VL2Util.Tables;

    /// <summary>Sets the event that the page shows and loads its image. Call <see cref="Open"/> afterwards.</summary>
    public void Initialize(HXEvent newEvent)
    {
        shownEvent = newEvent;
        hasEnded = null;
        shownUpdateCount = Player.EventManager.UpdateCount;
        title.Text = $"EVENT_NAME_{newEvent.EventType}".UiLocalize();
        var loadingIndicator = LoadingIndicator.Show(this, IndicatorDelaySeconds);
        image.Show(
            newEvent.BackImage,
            () =>
            {
                loadingIndicator.Dispose();
                background.Object.Active = image.Texture == null;
            }
        );
    }

    /// <summary>Shows the page with the current data of its event.</summary>
    public void Open()
    {
        Object.Active = true;
        Opening();
        UpdateTime(ServerTimeHelper.GetTime());
        Refresh();
        Run(ShowAfterLayout());
    }

    public void Close() => OnCloseEvent?.Invoke();

    /// <summary>
    /// Updates everything that depends on the time. Called once per second, even while the page is hidden.
    /// </summary>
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
        shownEvent = current;
        shownUpdateCount = Player.EventManager.UpdateCount;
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

    /// <summary>Updates all contents that can change while the page is open.</summary>
    protected abstract void Refresh();

    /// <summary>Called when the page opens, before its contents are updated.</summary>
    protected virtual void Opening() { }

    /// <summary>Called when the page has become visible. Its layout is complete by then, so lists can scroll.</summary>
    protected virtual void Appeared() { }

    /// <summary>Returns the text that tells when the event ends.</summary>
    protected virtual string GetPeriodText(DateTime end) => GetEndDateText(end);

    protected static string GetEndDateText(DateTime end) =>
        "HX_EVENT_COMMON_ENDDATE".UiLocalize($"{end:yyyy'/'MM'/'dd}");

    /// <summary>
    /// Shows each item in a slot of its own. Creates missing slots and hides those that are not needed.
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
            bool isNeeded = index < items.Count;
            slot.Object.Active = isNeeded;
            if (isNeeded)
                show(slot, items[index]);
        }
    }

    /// <summary>
    /// Sends a request that claims rewards, and shows the rewards if the server grants them. The page is updated in any
    /// case.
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

    /// <summary>Shows the page after one frame, when its layout is complete.</summary>
    IEnumerator<object?> ShowAfterLayout()
    {
        yield return null;
        Object.GetOrAdd<Panel>().Alpha = 1;
        Appeared();
    }
}
