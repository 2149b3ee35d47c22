namespace Velmora;

/// <summary>Shows popups one after another; the next one comes when the last is gone with all that opened inside it.</summary>
public sealed partial class PopupTrack
{
    public bool Running => false;
    public Popup? Current => null;

    public void Show(Popup popup) => throw new NotImplementedException();

    /// <summary>Closes the popup by itself so many seconds after it opened; 0 never does.</summary>
    public void Show(Popup popup, double waitTime, Action? finished = null) => throw new NotImplementedException();

    public void Add(Popup popup) => throw new NotImplementedException();
    public void StartTrack() => throw new NotImplementedException();
    public bool OnBack() => throw new NotImplementedException();
    public void CloseCurrentPopup() => throw new NotImplementedException();
    public void CloseAll() { }
    public PopupTrack FindLastPopupTrack() => throw new NotImplementedException();

    /// <summary>Popups no longer close by themselves.</summary>
    public void TimerClear() => throw new NotImplementedException();
}
