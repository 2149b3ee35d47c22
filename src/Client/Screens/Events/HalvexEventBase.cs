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

    HXEvent shown = null!;
    bool? hasEnded;
    int timesTold;

    /// <summary>Where it shows its own popups.</summary>
    public PopupTrack popupTrack { get; set; } = null!;

    /// <summary>Closes the popup in which it stands.</summary>
    public Action? OnCloseEvent { get; set; }

    /// <summary>Otherwise it was only made ahead, and has no event.</summary>
    public bool WasShown => shown != null;

    /// <summary>Which words tell how the event works.</summary>
    protected abstract string RuleKey { get; }

    /// <summary>The lists of events may have come anew since this one was chosen.</summary>
    protected HXEvent Event => Player.EventManager.GetEvent(shown.EventId) ?? shown;

    /// <summary>Nothing more can be done in it.</summary>
    protected bool HasEnded => hasEnded == true;

    protected static VL2UserManager Player => VL2Util.User;
    protected static VL2DataManager Tables => VL2Util.Tables;

    /// <summary>Takes another event, or the same once more.</summary>
    public void Initialize(HXEvent chosen)
    {
        (shown, hasEnded, timesTold) = (chosen, null, Player.EventManager.TimesTold);
        title.Text = $"EVENT_NAME_{chosen.EventType}".UiLocalize();
        var busy = LoadingIndicator.Show(this, BusyDelay);
        picture.Show(
            chosen.BackImage,
            () =>
            {
                busy.Dispose();
                sky.Object.Active = picture.Picture == null;
            }
        );
    }

    public void Open()
    {
        Object.Active = true;
        Opening();
        UpdateTime(ServerTimeHelper.GetTime());
        Draw();
        Run(Appear());
    }

    public void Close() => OnCloseEvent?.Invoke();

    /// <summary>Each second, also while it is hidden.</summary>
    public virtual void UpdateTime(DateTime now)
    {
        var current = Event;
        bool ends = (current.EndDate - now).TotalSeconds < 1;
        if (ends != hasEnded)
        {
            hasEnded = ends;
            Period.Text = ends ? "PLAYEVENT_INFO_EVENT_PERIOD_END".UiLocalize() : PeriodOf(current.EndDate);
        }
        if (current == shown && timesTold == Player.EventManager.TimesTold)
            return;
        (shown, timesTold) = (current, Player.EventManager.TimesTold);
        if (IsOn)
            Draw();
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
    protected abstract void Draw();

    /// <summary>Before it is drawn for the first time since it was hidden.</summary>
    protected virtual void Opening() { }

    /// <summary>It was laid out, and can be seen now.</summary>
    protected virtual void Appeared() { }

    protected virtual string PeriodOf(DateTime end) => EndDate(end);

    protected static string EndDate(DateTime end) => "HX_EVENT_COMMON_ENDDATE".UiLocalize($"{end:yyyy'/'MM'/'dd}");

    /// <summary>
    /// Shows each thing in a slot of its own. Slots are made as they are needed, and those to spare hide.
    /// </summary>
    protected static void Fill<TSlot, T>(
        Container place,
        List<TSlot> slots,
        IReadOnlyList<T> things,
        Func<TSlot> create,
        Action<TSlot, T> show
    )
        where TSlot : Component
    {
        while (slots.Count < things.Count)
        {
            var slot = create();
            slots.Add(slot);
            place.With(slot);
        }
        foreach (var (i, slot) in slots.Index())
        {
            slot.Object.Active = i < things.Count;
            if (i < things.Count)
                show(slot, things[i]);
        }
    }

    /// <summary>
    /// Shows the gifts, one after another, if the server grants them. The panel is drawn anew in any case.
    /// </summary>
    protected void Claim(WebRequest2 request, IEnumerable<Reward>? gifts) =>
        request
            .getMailCount()
            .Ask(
                this,
                isGranted =>
                {
                    Draw();
                    if (isGranted)
                        popupTrack.ShowGifts(gifts ?? []);
                }
            );

    /// <summary>Takes a frame to lay it out before anybody sees it.</summary>
    IEnumerator<object?> Appear()
    {
        yield return null;
        Object.Need<Panel>().Alpha = 1;
        Appeared();
    }
}
