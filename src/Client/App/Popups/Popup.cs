using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// A window over the screen. It is queued on a track, shows itself over a blurred picture, and is destroyed when it
/// closes.
/// </summary>
public abstract partial class Popup : Component, IAnimationEventTarget
{
    /// <summary>The clips with which it comes and goes, if its layout has them.</summary>
    protected const string OpenClip = "anim_Window_SET_on";
    protected const string CloseClip = "anim_Window_SET_off";

    /// <summary>What a clip tells when nothing more is to be seen.</summary>
    protected const string CloseEnd = "popup_close_ani_end";

    PopupTrack? parentPopupTrack;
    AnimationPlayer? popupAni;
    Stage stage;

    /// <summary>How far it has come. While <see cref="OnClosing"/> decides, it is asked.</summary>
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

    /// <summary>The track for popups that it opens itself.</summary>
    public PopupTrack NestedTrack { get; } = new();

    /// <summary>Whether the back key closes it; it takes the key in any case.</summary>
    public bool CloseableByBackButton { get; set; } = true;
    public bool ClosedByBackButton { get; private set; }

    /// <summary>
    /// From the request for its background until it is gone; but not while it is hidden, unless it only makes way for
    /// another one.
    /// </summary>
    public bool IsOpen => IsAlive && (Object.Active || IsSuspended || stage == Stage.Opening);

    /// <summary>It comes back once the one in front of it is gone: nobody has answered it.</summary>
    protected bool IsSuspended { get; private set; }

    /// <summary>It is on its way out.</summary>
    public bool IsClosing => stage >= Stage.Closing;

    /// <summary>Its screen took it along: nobody has answered it.</summary>
    public bool ClosedWithScene { get; private set; }

    /// <summary>Others may open inside it.</summary>
    internal bool CanOpenChild => stage is Stage.Open or Stage.ConfirmingClose;

    /// <summary>Told to those who wait for its end.</summary>
    public CloseReasons CloseReason { get; set; }

    /// <summary>True keeps it open.</summary>
    public Func<Popup, CloseReasons, bool>? OnClosing { get; set; }

    /// <summary>Told after it is gone.</summary>
    public Action<Popup, CloseReasons>? AfterClosed { get; set; }

    /// <summary>Explains itself when a player sees it for the first time.</summary>
    protected bool ShowPopupTutorial { get; set; }

    /// <summary>Makes one that doesn't show yet, below the UI's root if no parent is named.</summary>
    public static T CreatePopup<T>(SceneObject? parent = null)
        where T : Popup => CreatePopup<T>(0, parent);

    /// <param name="index">The variant of its layout.</param>
    public static T CreatePopup<T>(int index, SceneObject? parent = null)
        where T : Popup => (T)CreatePopup(typeof(T), index, parent);

    /// <summary>The same for a class that is known only by its name.</summary>
    public static Popup CreatePopup(Type popupClass, int index = 0, SceneObject? parent = null)
    {
        var popup = (Popup)
            new Template(popupClass, index).Create(parent ?? WidgetScreen.Inst.CameraTrans, active: false);
        FullScreenAnchorUpdater.UpdateAnchor(popup.Object);
        iPhoneXAnchorInsetUpdater.UpdateAnchor(popup.Object);
        return popup;
    }

    /// <summary>Gives it a track that doesn't queue it.</summary>
    public void AttachPopupTrack(PopupTrack track) => parentPopupTrack = track;

    /// <summary>
    /// Closes, and another one comes before all that waits behind it. Once its screen is gone, neither is needed.
    /// </summary>
    protected void ReplaceWith(Popup next)
    {
        if (IsAlive)
            parentPopupTrack?.ShowNext(next);
        else
            next.CloseAndDestroy();
        Close();
    }

    /// <summary>Shows it over the innermost open popup, or behind all on the scene's own track.</summary>
    public void Open(bool useScenePopupTrack = false)
    {
        if (parentPopupTrack == null)
        {
            var track =
                ((SceneVL2?)SceneManager.GetCurrentScene())?.ScenePopupTrack
                ?? throw new InvalidOperationException($"{this} has no screen to open on.");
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

    /// <summary>Closes it, unless <see cref="OnClosing"/> keeps it open.</summary>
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
            InputLock.Acquire(this); // a second press in a hurry asks, and pays, nothing more
        if (Object.ActiveInHierarchy && popupAni?.Contains(CloseClip) == true)
            popupAni.Play(CloseClip).Ended += _ => CloseAndDestroy(); // also when it is hidden meanwhile
        else
            CloseAndDestroy();
    }

    /// <summary>Closes it now, whatever it says.</summary>
    public void CloseAndDestroy()
    {
        if (stage == Stage.Closed || !IsAlive)
            return;
        stage = Stage.Closed; // before the answer: that may hide this one, which ends its closing clip
        Debug.Log($"Popup.CloseAndDestroy + {Object.Name}");
        Log.TryRun(OnClose, $"{this}, closing");
        NestedTrack.CloseAll(atOnce: true);
        if (parentPopupTrack is { HasNext: true } track)
            background?.KeepUntilNext(track, Object);
        Object.Destroy();
        Log.TryRun(() => AfterClosed?.Invoke(this, CloseReason), $"{this}, after its end");
    }

    /// <summary>Its track goes on without it: it can be asked, but not stay.</summary>
    internal void ForceClose()
    {
        ClosedWithScene = !IsClosing;
        Close();
        CloseAndDestroy();
    }

    /// <summary>The back key: the innermost popup takes it.</summary>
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

    /// <summary>After the init data of a data popup was made.</summary>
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

    /// <summary>Goes out of sight for another popup, or comes back.</summary>
    protected void SetSuspended(bool suspended)
    {
        IsSuspended = suspended;
        Object.Active = !suspended;
    }

    protected abstract void OnOpen();

    /// <summary>Also on one that never opened.</summary>
    protected abstract void OnClose();

    /// <summary>Its background is there.</summary>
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

    /// <summary>A finger that still presses what was there before answers nothing that nobody has read.</summary>
    IEnumerator<object?> LockInputWhileOpening()
    {
        using (InputLock.Acquire(this))
            yield return Wait.While(() => popupAni?.Current == OpenClip);
    }

    /// <summary>A popup that can't open closes: whoever waits for its answer hears of it.</summary>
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
