using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// What it says in popups.
partial class WebUI
{
    /// <summary>Seconds after which a cover that doesn't move is taken to wait for an answer.</summary>
    const double PopupTimeout = 1;

    static readonly List<Popup> popupsAboveCover = [];
    static readonly List<(string Name, Popup Message)> openMessages = []; // those that lie there or still wait

    public void ShowMessage(string popupKey, Action? closed = null) =>
        ShowMessagePopup(() => NewCommonPopup.CreateOneEx(popupKey), closed, name: popupKey);

    public void ShowMessage(string title, string text, string button = "", Action? closed = null) =>
        ShowMessagePopup(
            () => NewCommonPopup.CreateOneEx(title, text, button, enableCloseButton: false),
            closed,
            name: title + text
        );

    public void QueueMessage(string popupKey, Action? closed = null, double seconds = 0) =>
        ShowMessagePopup(() => NewCommonPopup.CreateOneEx(popupKey), closed, seconds);

    public void ShowChoice(string popupKey, Action accepted, Action? declined = null) =>
        Open(() =>
            NewCommonPopup.CreateTwoEx(
                popupKey,
                answer => (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK ? accepted : declined)?.Invoke()
            )
        );

    public void ShowChoice(string popupKey, string text, Action accepted) =>
        Open(() =>
        {
            var texts = StringAccessor.Popup.GetPopupString(popupKey);
            return NewCommonPopup.CreateTwoEx(
                texts.Title,
                text,
                texts.PositiveButtonText,
                texts.NegativeButtonText,
                enableCloseButton: false,
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        accepted();
                }
            );
        });

    public void OpenPopup(string popupClass, object? param = null, Action? closed = null) =>
        Open(popupClass, param, closed);

    public void QueuePopup(string popupClass, object? param = null, Action? closed = null, double seconds = 0) =>
        Open(popupClass, param, closed, seconds);

    public void ClearScreen()
    {
        CurrentTrack?.CloseAll();
        InputLock.ClearLockInput();
    }

    static PopupTrack? CurrentTrack => (SceneManager.GetCurrentScene() as SceneVL2)?.ScenePopupTrack;

    /// <summary>
    /// A message that went away with its screen comes again on the next one: nobody has read it, and its button may do
    /// much.
    /// </summary>
    /// <param name="name">
    /// The answer to one message counts for all of the same name, also for those that still wait unseen.
    /// </param>
    static void ShowMessagePopup(Func<Popup> create, Action? closed, double? queued = null, string name = "") =>
        Open(
            () =>
            {
                var existing = openMessages.Find(entry => entry.Name == name && CanBeAnswered(entry.Message)).Message;
                var message = existing ?? create();
                if (existing == null && name != "")
                    openMessages.Add((name, message));
                message.AfterClosed += (_, _) =>
                {
                    openMessages.RemoveAll(entry => entry.Message == message);
                    if (message.ClosedWithScene)
                    {
                        ShowMessagePopup(create, closed, queued, name);
                        return;
                    }
                    openMessages
                        .Find(entry =>
                            entry.Name == name && entry.Message is { IsAlive: true, NestedTrack.Running: false }
                        )
                        .Message?.CloseAndDestroy(); // which closes the next
                    closed?.Invoke();
                };
                return existing == null ? message : null;
            },
            queued
        );

    /// <summary>
    /// One that waits behind other popups, or lies below one or below the cover, is no help to whoever needs the
    /// answer.
    /// </summary>
    static bool CanBeAnswered(Popup message) =>
        message is { IsOpen: true, IsClosing: false, NestedTrack.Running: false }
        && (!InternalSceneTransition.IsFadeOut || popupsAboveCover.Contains(message));

    /// <summary>A popup without a class is logged and counts as closed, so that nobody waits for it.</summary>
    static void Open(string popupClass, object? param, Action? closed, double? queued = null)
    {
        if (typeof(Popup).Assembly.GetType($"{typeof(Popup).Namespace}.{popupClass}") is not { } type)
        {
            Debug.LogError($"There is no popup '{popupClass}'.");
            closed?.Invoke();
            return;
        }
        Open(
            () =>
            {
                var popup = Popup.CreatePopup(type);
                popup.AfterClosed = (_, _) => closed?.Invoke();
                try
                {
                    (popup as DataPopup)?.Initialize((PopupParam?)param);
                }
                catch
                {
                    popup.CloseAndDestroy(); // whoever waits for it hears of that
                    throw;
                }
                return popup;
            },
            queued
        );
    }

    /// <param name="create">Nothing where no new popup is needed.</param>
    /// <param name="queued">
    /// On the screen's own track, where it closes by itself after so many seconds; else inside the innermost popup.
    /// </param>
    static void Open(Func<Popup?> create, double? queued = null) =>
        RoutineTaskManager.AddTask(OpenOnScreen(create, queued));

    /// <summary>
    /// Waits while scenes change and their cover moves. Where the next screen itself waits for the answer, the popup
    /// comes over the cover.
    /// </summary>
    static IEnumerator<object?> OpenOnScreen(Func<Popup?> create, double? queued)
    {
        double unchangedSince = Clock.UnscaledTime;
        while (
            CurrentTrack == null
            || !SceneManager.IsStarted
            || SceneManager.IsChanging
            || InternalSceneTransition.IsFadeOut && Clock.UnscaledTime - unchangedSince < PopupTimeout
        )
        {
            if (!SceneManager.IsStarted || SceneManager.IsChanging)
                unchangedSince = Clock.UnscaledTime;
            yield return null;
        }
        if (create() is not { } popup)
            yield break;
        if (InternalSceneTransition.IsFadeOut)
            RaiseAboveCover(popup);
        if (queued is { } seconds)
            CurrentTrack.Show(popup, seconds);
        else
            popup.Open();
    }

    static void RaiseAboveCover(Popup popup)
    {
        popup.Object.Get<Panel>()!.Depth = SceneTransition.Depth + PopupTrack.DepthPerLevel;
        popup.AfterClosed += (_, _) =>
        {
            popupsAboveCover.Remove(popup);
            UpdateInputOverride();
        };
        popupsAboveCover.Add(popup);
        UpdateInputOverride();
    }

    /// <summary>The cover locks them out.</summary>
    static void UpdateInputOverride() =>
        InputLock.OverrideLockInputState(popupsAboveCover.Exists(static popup => popup.IsAlive));
}
