using Orrik.Foundation;

namespace Velmora;

/// <summary>Closes a screen when its contest has ended: shows one message, and then returns to the lobby.</summary>
public sealed class ContestTimeout(SceneHostConfig screen)
{
    /// <summary>
    /// Whether the contest has ended. The screen must then open nothing else, and ignore the callbacks of its popups
    /// and requests.
    /// </summary>
    public bool IsOver { get; private set; }

    /// <summary>
    /// Closes all popups of the screen and shows the message. Further calls do nothing, because timers may report the
    /// end repeatedly.
    /// </summary>
    /// <param name="leave">Called instead of returning to the lobby.</param>
    public void Notify(string messageKey, Action? leave = null)
    {
        if (IsOver)
            return;
        IsOver = true;
        leave ??= ReturnToLobby;
        ClosePopups(screen.ScenePopupTrack);
        NewCommonPopup? popup = null;
        popup = NewCommonPopup.CreateOneEx(
            messageKey,
            _ =>
            {
                if (popup is { ClosedWithScene: false })
                    leave();
            }
        );
        screen.ScenePopupTrack.Show(popup);
    }

    /// <summary>
    /// Closes the popups of a track, starting with the innermost one. A message that closes together with its parent
    /// popup would be shown again.
    /// </summary>
    static void ClosePopups(PopupTrack track)
    {
        if (track.Current is { } open)
            ClosePopups(open.NestedTrack);
        track.CloseAll();
    }

    void ReturnToLobby()
    {
        SceneStack.Instance.Clear();
        screen.m_Scene?.OpenScene(GameDefine.ENUM_SCENE_MAIN);
    }
}
