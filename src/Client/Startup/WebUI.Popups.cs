using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// Shows messages, questions and other popups.
partial class WebUI
{
    /// <summary>
    /// Seconds for which popups wait behind an unchanged transition cover. After that, the next screen is probably
    /// waiting for an answer, so they open above the cover.
    /// </summary>
    const double PopupTimeout = 1;

    /// <summary>Popups that were opened above the transition cover.</summary>
    static readonly List<Popup> popupsAboveCover = [];

    /// <summary>Messages that are open or queued.</summary>
    static readonly List<(string Name, Popup Message)> openMessages = [];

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
    static bool IsSceneChanging => SceneManager.IsChanging || !SceneManager.IsStarted;

    /// <summary>
    /// Shows a message. If its screen closes before the player has answered, the message appears again on the next
    /// screen, because its button may trigger something important.
    /// </summary>
    /// <param name="name">
    /// Identifies equal messages. The answer to one of them also counts for all others, even for those that are still
    /// queued.
    /// </param>
    static void ShowMessagePopup(Func<Popup> create, Action? closed, double? queuedSeconds = null, string name = "") =>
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
                        ShowMessagePopup(create, closed, queuedSeconds, name);
                        return;
                    }

                    // Closing an equal message runs this handler again, which closes the next one.
                    var equalMessage = openMessages
                        .Find(entry =>
                            entry.Name == name && entry.Message is { IsAlive: true, NestedTrack.Running: false }
                        )
                        .Message;
                    equalMessage?.CloseAndDestroy();

                    closed?.Invoke();
                };
                return existing == null ? message : null;
            },
            queuedSeconds
        );

    /// <summary>
    /// Whether the player can answer a message now. That isn't the case while it is queued or closing, or covered by
    /// another popup or the transition cover.
    /// </summary>
    static bool CanBeAnswered(Popup message) =>
        message is { IsOpen: true, IsClosing: false, NestedTrack.Running: false }
        && (!InternalSceneTransition.IsFadeOut || popupsAboveCover.Contains(message));

    /// <summary>
    /// Creates a popup by the name of its class and opens it. If there is no such class, logs an error and calls
    /// <paramref name="closed"/>, so the caller doesn't wait forever.
    /// </summary>
    static void Open(string popupClass, object? param, Action? closed, double? queuedSeconds = null)
    {
        if (typeof(Popup).Assembly.GetType($"{typeof(Popup).Namespace}.{popupClass}") is not { } type)
        {
            Debug.LogError($"There is no popup class '{popupClass}'.");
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
                    // This calls 'closed', so the caller doesn't wait forever.
                    popup.CloseAndDestroy();
                    throw;
                }
                return popup;
            },
            queuedSeconds
        );
    }

    /// <param name="create">Creates the popup, or returns null if none is needed.</param>
    /// <param name="queuedSeconds">
    /// If set, queues the popup on the screen's own track and closes it after this many seconds (0 for never). If null,
    /// opens it inside the innermost popup.
    /// </param>
    static void Open(Func<Popup?> create, double? queuedSeconds = null) =>
        RoutineTaskManager.AddTask(OpenOnScreen(create, queuedSeconds));

    /// <summary>
    /// Opens a popup once no scene change is in progress. If the next screen is waiting for the answer behind the
    /// transition cover, opens the popup above the cover.
    /// </summary>
    static IEnumerator<object?> OpenOnScreen(Func<Popup?> create, double? queuedSeconds)
    {
        double unchangedSince = Clock.UnscaledTime;
        while (CurrentTrack == null || IsSceneChanging || MayCoverDisappear())
        {
            if (IsSceneChanging)
                unchangedSince = Clock.UnscaledTime;
            yield return null;
        }
        if (create() is not { } popup)
            yield break;
        if (InternalSceneTransition.IsFadeOut)
            RaiseAboveCover(popup);
        if (queuedSeconds is { } seconds)
            CurrentTrack.Show(popup, seconds);
        else
            popup.Open();

        bool MayCoverDisappear() =>
            InternalSceneTransition.IsFadeOut && Clock.UnscaledTime - unchangedSince < PopupTimeout;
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

    /// <summary>Allows input while a popup is open above the transition cover, which locks all input.</summary>
    static void UpdateInputOverride() =>
        InputLock.OverrideLockInputState(popupsAboveCover.Exists(static popup => popup.IsAlive));
}
