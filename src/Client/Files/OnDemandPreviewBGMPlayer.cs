using Orrik.Foundation;

namespace Velmora;

/// <summary>Plays a song's preview, which is fetched first where it isn't here yet.</summary>
public static class OnDemandPreviewBGMPlayer
{
    static string wanted = "";

    /// <summary>Nobody has stopped the preview since it was asked for.</summary>
    public static bool ShouldPlay => wanted != "";

    static IMusicLoader? Music => DownloadManager.Music;

    /// <param name="started">It plays now, unless somebody wants another one or none meanwhile.</param>
    public static void PlayPreviewBGM(string songName, Action? errorCallback, Action? started = null)
    {
        if (string.IsNullOrEmpty(songName)) return;
        wanted = songName;
        if (Music?.IsPreviewMusicLoaded(songName) == true) PlayIfWanted();
        else if (DownloadManager.Inst is { } downloads) RoutineTaskManager.AddTask(downloads.LoadPreviewMusicFile(songName, PlayIfWanted, errorCallback));
        else errorCallback?.Invoke();

        void PlayIfWanted()
        {
            if (wanted != songName) return;
            Music?.PlayPreviewBGM(songName);
            started?.Invoke();
        }
    }

    /// <param name="resumeLobbyMusic">It goes on, unless another preview follows at once.</param>
    public static void StopPreviewBGM(bool resumeLobbyMusic = true)
    {
        wanted = "";
        Music?.StopPreviewBGM(resumeLobbyMusic);
    }
}
