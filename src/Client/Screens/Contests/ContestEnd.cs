using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Ends the visit to a screen whose time runs out: one message, and from there the lobby. From then on the screen opens
/// nothing else.
/// </summary>
public sealed class ContestEnd(SceneHostConfig screen)
{
    /// <summary>What was open has closed, and its answers count for nothing; so do those of the server.</summary>
    public bool IsOver { get; private set; }

    /// <summary>The clock may tell it again.</summary>
    /// <param name="leave">Where the player goes, if not to the lobby.</param>
    public void Tell(string message, Action? leave = null)
    {
        if (IsOver)
            return;
        IsOver = true;
        Close(screen.ScenePopupTrack);
        NewCommonPopup? popup = null;
        popup = NewCommonPopup.CreateOneEx(
            message,
            _ =>
            {
                if (popup is { WentUnread: false })
                    (leave ?? GoHome)();
            }
        );
        screen.ScenePopupTrack.Show(popup);
    }

    /// <summary>From the innermost popup outwards: a message that its popup took along would come back.</summary>
    static void Close(PopupTrack track)
    {
        if (track.Current is { } open)
            Close(open.NestedTrack);
        track.CloseAll();
    }

    void GoHome()
    {
        SceneStack.Instance.Clear();
        screen.m_Scene?.OpenScene(GameDefine.ENUM_SCENE_MAIN);
    }
}
