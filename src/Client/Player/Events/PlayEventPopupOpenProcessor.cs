using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The event on which the popup of events opens.</summary>
public sealed class HalvexEventPopupParam : PopupParam
{
    public int MoveEventId { get; init; }
}

/// <summary>Opens the popup of events, or says that there are none any more.</summary>
public static class PlayEventPopupOpenProcessor
{
    /// <summary>
    /// A board game is fetched first; without it the other events are shown all the same. False when there is nothing
    /// to show.
    /// </summary>
    public static bool Open(IUserEventMapper events, int moveEventId, Action? closed = null)
    {
        if (!events.CanExposePlayEvent(PlayEventType.NONE))
        {
            WebRequest2.UI.ShowMessage("", "PLAYEVENT_INFO_EVENT_PERIOD_END".UiLocalize(), closed: closed);
            return false;
        }
        if (!events.IsOpenPlayEvent(PlayEventType.MARBLE))
            Show();
        else if (
            events.GetEventList().FirstOrDefault(static entry => entry.EventType == PlayEventType.MARBLE) is { } marble
        )
            new WebRequest2().getMarbleInfo(marble.EventId).LoadingRequest(_ => Show(), failed: Show);
        return true;

        void Show() =>
            WebRequest2.UI.OpenPopup("HalvexEventPopup", new HalvexEventPopupParam { MoveEventId = moveEventId });
    }

    /// <summary>"$$" in the address stands for the player's language. Null when there is no such picture.</summary>
    public static void DownloadTexture(string url, Action<Texture?> callback)
    {
        if (DownloadManager.Inst is not { } downloads)
            callback(null);
        else
            downloads.LoadTextureFromUrl(
                url.Replace("$$", LanguageDefine.LanguageString.ToLowerInvariant(), StringComparison.Ordinal),
                callback,
                _ => callback(null)
            );
    }
}
