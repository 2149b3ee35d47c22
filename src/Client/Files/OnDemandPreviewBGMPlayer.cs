using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Plays previews of songs, and downloads them first if necessary.</summary>
public static class OnDemandPreviewBGMPlayer
{
    static Routine? loadingRoutine;

    /// <summary>Whether a preview was requested and has not been stopped since.</summary>
    public static bool ShouldPlay { get; private set; }

    static IMusicLoader? Music => DownloadManager.Music;

    /// <param name="started">
    /// Called when the preview starts. Not called if another preview was requested or this one was stopped before.
    /// </param>
    public static void PlayPreviewBGM(string songName, Action? errorCallback, Action? started = null)
    {
        if (string.IsNullOrEmpty(songName))
            return;
        CancelLoading();
        ShouldPlay = true;
        if (Music?.IsPreviewMusicLoaded(songName) == true)
            Play();
        else if (DownloadManager.Inst is { } downloads)
            loadingRoutine = RoutineTaskManager.AddTask(downloads.LoadPreviewMusicFile(songName, Play, errorCallback));
        else
            errorCallback?.Invoke();

        void Play()
        {
            Music?.PlayPreviewBGM(songName);
            started?.Invoke();
        }
    }

    /// <param name="resumeLobbyMusic">
    /// Whether to resume the music of the lobby. False if another preview follows immediately.
    /// </param>
    public static void StopPreviewBGM(bool resumeLobbyMusic = true)
    {
        CancelLoading();
        ShouldPlay = false;
        Music?.StopPreviewBGM(resumeLobbyMusic);
    }

    /// <summary>Cancels the playback of the preview that is being loaded. The download of its file continues.</summary>
    static void CancelLoading() => RoutineTaskManager.RemoveTask(loadingRoutine);
}
