using Orrik.Foundation;

namespace Velmora;

/// <summary>Plays a song's preview, which is fetched first where it isn't here yet.</summary>
public static class OnDemandPreviewBGMPlayer
{
    static string wanted = "";

    /// <summary>Nobody has stopped the preview since it was asked for.</summary>
    public static bool ShouldPlay => wanted != "";

    static IMusicLoader? Music => DownloadManager.Music;

    public static void PlayPreviewBGM(string songName, Action? errorCallback)
    {
        if (string.IsNullOrEmpty(songName)) return;
        wanted = songName;
        if (Music?.IsPreviewMusicLoaded(songName) == true) Music.PlayPreviewBGM(songName);
        else if (DownloadManager.Inst is { } downloads) RoutineTaskManager.AddTask(downloads.LoadPreviewMusicFile(songName, PlayIfWanted, errorCallback));
        else errorCallback?.Invoke();

        void PlayIfWanted()
        {
            if (wanted == songName) Music?.PlayPreviewBGM(songName);
        }
    }

    /// <summary>The lobby's music goes on.</summary>
    public static void StopPreviewBGM()
    {
        wanted = "";
        Music?.StopPreviewBGM(resumeLobbyMusic: true);
    }
}
