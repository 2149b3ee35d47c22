using Orrik.Host;

namespace Velmora;

/// <summary>A window over the screen. It is queued on a track, shows itself over a blurred picture, and is destroyed when it closes.</summary>
public abstract partial class Popup : Component, IAnimationEventTarget
{
    public enum CloseReasons { None = 0, OK = 1, Cancel = 2, Yes = 1, No = 2 }

    /// <summary>The track for popups that it opens itself.</summary>
    public PopupTrack NestedTrack { get; } = new();

    /// <summary>Whether the back key closes it; it takes the key in any case.</summary>
    public bool CloseableByBackButton { get; set; } = true;
    public bool ClosedByBackButton { get; private set; }
    public bool IsOpen => throw new NotImplementedException();

    /// <summary>Told to those who wait for its end.</summary>
    public CloseReasons CloseReason { get; set; }

    /// <summary>True keeps it open.</summary>
    public Func<Popup, CloseReasons, bool>? OnClosing { get; set; }

    /// <summary>Told after it is gone.</summary>
    public Action<Popup, CloseReasons>? AfterClosed { get; set; }

    /// <summary>Makes one that doesn't show yet, below the UI's root if no parent is named.</summary>
    public static T CreatePopup<T>(SceneObject? parent = null) where T : Popup => CreatePopup<T>(0, parent);
    public static T CreatePopup<T>(int index, SceneObject? parent = null) where T : Popup => throw new NotImplementedException();

    /// <summary>Gives it a track that doesn't queue it.</summary>
    public void AttachPopupTrack(PopupTrack track) => throw new NotImplementedException();

    /// <summary>Shows it over the innermost open popup, or behind all on the scene's own track.</summary>
    public void Open(bool useScenePopupTrack = false) => throw new NotImplementedException();
    public void Close() => throw new NotImplementedException();

    public virtual bool OnBack() => throw new NotImplementedException();
    public virtual void StartPopupTutorial() => throw new NotImplementedException();

    /// <summary>After the init data of a data popup was made.</summary>
    public virtual void OnInitialize() { }
    public virtual void OnAnimationEventImpl(string text) => throw new NotImplementedException();

    protected abstract void OnOpen();

    /// <summary>Also on one that never opened.</summary>
    protected abstract void OnClose();
}
