using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Ends the visit to a screen whose time runs out: one message, and from there the lobby. From then on the screen opens
/// nothing else.
/// </summary>
public sealed class ContestTimeout(SceneHostConfig screen)
{
    /// <summary>What was open has closed, and its answers count for nothing; so do those of the server.</summary>
    public bool IsOver { get; private set; }

    /// <summary>The clock may tell it again.</summary>
    /// <param name="leave">Where the player goes, if not to the lobby.</param>
    public void Notify(string messageKey, Action? leave = null)
    {
        if (IsOver)
            return;
        IsOver = true;
        ClosePopups(screen.ScenePopupTrack);
        NewCommonPopup? popup = null;
        popup = NewCommonPopup.CreateOneEx(
            messageKey,
            _ =>
            {
                if (popup is { ClosedWithScene: false })
                    (leave ?? ReturnToLobby)();
            }
        );
        screen.ScenePopupTrack.Show(popup);
    }

    /// <summary>From the innermost popup outwards: a message that its popup took along would come back.</summary>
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
