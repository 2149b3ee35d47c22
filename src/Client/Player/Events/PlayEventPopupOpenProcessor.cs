using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Selects the event that the popup shows first.</summary>
public sealed class HalvexEventPopupParam : PopupParam
{
    public int MoveEventId { get; init; }
}

/// <summary>Opens the popup of events, or tells the player that there are none.</summary>
public static class PlayEventPopupOpenProcessor
{
    /// <summary>
    /// Opens the popup of events. If there is a board game, its state is requested first; the popup opens even if this
    /// fails. Returns false if there are no events.
    /// </summary>
    /// <param name="closed">Called when the player has closed the message that there are no events.</param>
    public static bool Open(IUserEventMapper events, int moveEventId, Action? closed = null)
    {
        if (!events.CanExposePlayEvent(PlayEventType.NONE))
        {
            WebRequest2.UI.ShowMessage("", "PLAYEVENT_INFO_EVENT_PERIOD_END".UiLocalize(), closed: closed);
            return false;
        }
        if (!events.IsOpenPlayEvent(PlayEventType.MARBLE))
        {
            Show();
            return true;
        }
        // If the board game is open, but no longer listed, there is nothing to show.
        var marble = events.GetEventList().FirstOrDefault(static entry => entry.EventType == PlayEventType.MARBLE);
        if (marble != null)
            new WebRequest2().getMarbleInfo(marble.EventId).LoadingRequest(_ => Show(), failed: Show);
        return true;

        void Show() =>
            WebRequest2.UI.OpenPopup("HalvexEventPopup", new HalvexEventPopupParam { MoveEventId = moveEventId });
    }

    /// <summary>Downloads an image of an event.</summary>
    /// <param name="url">The address, in which "$$" stands for the player's language.</param>
    /// <param name="callback">Receives null if the image is not available.</param>
    public static void DownloadTexture(string url, Action<Texture?> callback)
    {
        if (DownloadManager.Inst is not { } downloads)
        {
            callback(null);
            return;
        }
        string language = LanguageDefine.LanguageString.ToLowerInvariant();
        string localizedUrl = url.Replace("$$", language, StringComparison.Ordinal);
        downloads.LoadTextureFromUrl(localizedUrl, callback, _ => callback(null));
    }
}
