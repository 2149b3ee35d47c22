using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Base class of popups. A popup is queued on a <see cref="PopupTrack"/>, opens in front of a blurred image of the
/// screen, and is destroyed when it closes.
/// </summary>
public abstract partial class Popup : Component, IAnimationEventTarget
{
    /// <summary>Name of the opening animation, if the layout has one.</summary>
    protected const string OpenClip = "anim_Window_SET_on";

    /// <summary>Name of the closing animation, if the layout has one.</summary>
    protected const string CloseClip = "anim_Window_SET_off";

    /// <summary>Event that a closing animation raises once the popup is invisible.</summary>
    protected const string CloseEnd = "popup_close_ani_end";

    PopupTrack? parentPopupTrack;
    AnimationPlayer? popupAni;
    Stage stage;

    /// <summary>
    /// The life cycle of a popup. It is <see cref="ConfirmingClose"/> while <see cref="OnClosing"/> decides whether it
    /// may close.
    /// </summary>
    enum Stage
    {
        Waiting,
        Opening,
        Open,
        ConfirmingClose,
        Closing,
        Closed,
    }

    public enum CloseReasons
    {
        None = 0,
        OK = 1,
        Cancel = 2,
        Yes = 1,
        No = 2,
    }

    /// <summary>The track for popups that open inside this one.</summary>
    public PopupTrack NestedTrack { get; } = new();

    /// <summary>Whether the back key closes the popup. Even if not, the popup consumes the key.</summary>
    public bool CloseableByBackButton { get; set; } = true;
    public bool ClosedByBackButton { get; private set; }

    /// <summary>
    /// Whether the popup is opening, visible, or suspended by another popup. A popup that is hidden for any other
    /// reason doesn't count as open.
    /// </summary>
    public bool IsOpen => IsAlive && (Object.Active || IsSuspended || stage == Stage.Opening);

    /// <summary>
    /// Whether the popup is hidden behind another one. When the other popup closes, this one reappears, so the player
    /// can still answer it.
    /// </summary>
    protected bool IsSuspended { get; private set; }

    /// <summary>Whether the popup is closing or closed.</summary>
    public bool IsClosing => stage >= Stage.Closing;

    /// <summary>
    /// Whether the popup's track closed it before the player answered, usually because its scene closed.
    /// </summary>
    public bool ClosedWithScene { get; private set; }

    /// <summary>Whether other popups can open inside this one now.</summary>
    internal bool CanOpenChild => stage is Stage.Open or Stage.ConfirmingClose;

    /// <summary>The reason that <see cref="OnClosing"/> and <see cref="AfterClosed"/> receive.</summary>
    public CloseReasons CloseReason { get; set; }

    /// <summary>Called before the popup closes. Returns true to keep it open.</summary>
    public Func<Popup, CloseReasons, bool>? OnClosing { get; set; }

    /// <summary>Called after the popup was destroyed.</summary>
    public Action<Popup, CloseReasons>? AfterClosed { get; set; }

    /// <summary>Whether a tutorial explains the popup when the player sees it for the first time.</summary>
    protected bool ShowPopupTutorial { get; set; }

    /// <summary>Creates a hidden popup. Without a parent object, it is added to the root of the UI.</summary>
    public static T CreatePopup<T>(SceneObject? parent = null)
        where T : Popup => CreatePopup<T>(variant: 0, parent);

    /// <param name="variant">The variant of its layout.</param>
    public static T CreatePopup<T>(int variant, SceneObject? parent = null)
        where T : Popup => (T)CreatePopup(typeof(T), variant, parent);

    /// <summary>Creates a hidden popup of a class that is only known at run time.</summary>
    public static Popup CreatePopup(Type popupClass, int variant = 0, SceneObject? parent = null)
    {
        var popup = (Popup)
            new Template(popupClass, variant).Create(parent ?? WidgetScreen.Inst.CameraTrans, active: false);
        FullScreenAnchorUpdater.UpdateAnchor(popup.Object);
        iPhoneXAnchorInsetUpdater.UpdateAnchor(popup.Object);
        return popup;
    }

    /// <summary>Assigns the track to which the popup belongs, without queueing it there.</summary>
    public void AttachPopupTrack(PopupTrack track) => parentPopupTrack = track;

    /// <summary>
    /// Closes the popup and opens the next one before all popups in the queue. If this popup was already destroyed with
    /// its screen, discards the next one.
    /// </summary>
    protected void ReplaceWith(Popup next)
    {
        if (IsAlive)
            parentPopupTrack?.ShowNext(next);
        else
            next.CloseAndDestroy();
        Close();
    }

    /// <summary>
    /// Opens the popup inside the innermost open popup, or queues it behind all others on the scene's own track.
    /// </summary>
    public void Open(bool useScenePopupTrack = false)
    {
        if (parentPopupTrack == null)
        {
            var track =
                ((SceneVL2?)SceneManager.GetCurrentScene())?.ScenePopupTrack
                ?? throw new InvalidOperationException($"{this} can't open, because no scene is open.");
            (useScenePopupTrack ? track : track.FindLastPopupTrack()).Show(this);
            return;
        }
        stage = Stage.Opening;
        NestedTrack.Level = parentPopupTrack.Level + 1;
        var remainingBackground = parentPopupTrack.RemainingBackground;
        if (remainingBackground != null)
            background?.SkipFadeIn();
        RunOpeningStep(() =>
            BlurredScreen.Prepare(Object, () => RunOpeningStep(OnBackgroundReady), remainingBackground)
        );
    }

    /// <summary>Closes the popup, unless <see cref="OnClosing"/> keeps it open.</summary>
    public void Close()
    {
        if (stage >= Stage.ConfirmingClose || !IsAlive)
            return;
        bool staysOpen = false;
        var previousStage = stage;
        stage = Stage.ConfirmingClose;
        Log.TryRun(() => staysOpen = OnClosing?.Invoke(this, CloseReason) == true, $"{this}, closing");
        if (stage == Stage.ConfirmingClose)
            stage = previousStage;
        if (staysOpen || IsClosing)
            return;
        stage = Stage.Closing;
        if (!allowsScreenInput)
            InputLock.Acquire(this); // Ignores the second press of a double click, which could buy something twice.
        if (Object.ActiveInHierarchy && popupAni?.Contains(CloseClip) == true)
            popupAni.Play(CloseClip).Ended += _ => CloseAndDestroy(); // Also raised if the popup is hidden meanwhile.
        else
            CloseAndDestroy();
    }

    /// <summary>
    /// Closes the popup immediately, without an animation and without calling <see cref="OnClosing"/>.
    /// </summary>
    public void CloseAndDestroy()
    {
        if (stage == Stage.Closed || !IsAlive)
            return;

        // Must be set before OnClose: that may hide this popup, which ends the closing animation and calls this again.
        stage = Stage.Closed;
        Debug.Log($"Popup.CloseAndDestroy + {Object.Name}");
        Log.TryRun(OnClose, $"{this}, closing");
        NestedTrack.CloseAll(atOnce: true);
        if (parentPopupTrack is { HasNext: true } track)
            background?.KeepUntilNext(track, Object);
        Object.Destroy();
        Log.TryRun(() => AfterClosed?.Invoke(this, CloseReason), $"{this}, after its end");
    }

    /// <summary>
    /// Closes the popup because its track continues without it. <see cref="OnClosing"/> is called, but can't keep it
    /// open.
    /// </summary>
    internal void ForceClose()
    {
        ClosedWithScene = !IsClosing;
        Close();
        CloseAndDestroy();
    }

    /// <summary>Handles the back key. The innermost popup consumes it.</summary>
    public virtual bool OnBack()
    {
        if (NestedTrack.OnBack() || !CloseableByBackButton || IsClosing)
            return true;
        ClosedByBackButton = true;
        Close();
        return true;
    }

    public virtual void StartPopupTutorial()
    {
        if (ShowPopupTutorial)
            new OutGameTutorialProcessor().StartPopupTutorial(GetType().Name);
    }

    /// <summary>Called when a <see cref="DataPopup"/> has received its init data.</summary>
    public virtual void OnInitialize() { }

    public virtual void OnAnimationEventImpl(string text)
    {
        if (text == CloseEnd)
            CloseAndDestroy();
    }

    protected override void Created()
    {
        Object.GetOrAdd<Panel>();
        popupAni = Object.Get<AnimationPlayer>();
    }

    /// <summary>Hides the popup while another one is in front of it, or shows it again.</summary>
    protected void SetSuspended(bool suspended)
    {
        IsSuspended = suspended;
        Object.Active = !suspended;
    }

    /// <summary>Called when the popup becomes visible.</summary>
    protected abstract void OnOpen();

    /// <summary>Called when the popup closes, even if it never opened.</summary>
    protected abstract void OnClose();

    /// <summary>Shows the popup. Called once its background is ready.</summary>
    void OnBackgroundReady()
    {
        if (!IsAlive)
            return;
        stage = Stage.Open;
        if (Object.Get<Panel>() is { Depth: 0 } panel)
            panel.Depth = NestedTrack.Level * PopupTrack.DepthPerLevel;
        Object.Active = true;
        parentPopupTrack?.RemainingBackground = null;
        if (!allowsScreenInput)
            Run(LockInputWhileOpening());
        OnOpen();
        StartPopupTutorial();
    }

    /// <summary>
    /// Locks input during the opening animation, so that the player can't accidentally answer a popup before reading
    /// it.
    /// </summary>
    IEnumerator<object?> LockInputWhileOpening()
    {
        using (InputLock.Acquire(this))
            yield return Wait.While(() => popupAni?.Current == OpenClip);
    }

    /// <summary>
    /// Runs a step of the opening. If it fails, closes the popup, so that callers waiting for an answer are notified.
    /// </summary>
    void RunOpeningStep(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Error(error, $"{this}, opening");
            CloseAndDestroy();
        }
    }
}
