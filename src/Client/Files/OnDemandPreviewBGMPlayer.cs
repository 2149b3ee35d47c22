using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Plays a song's preview, which is fetched first where it isn't here yet.</summary>
public static class OnDemandPreviewBGMPlayer
{
    static Routine? loadingRoutine;

    /// <summary>Nobody has stopped the preview since it was asked for.</summary>
    public static bool ShouldPlay { get; private set; }

    static IMusicLoader? Music => DownloadManager.Music;

    /// <param name="started">It plays now, unless somebody wants another one or none meanwhile.</param>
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

    /// <param name="resumeLobbyMusic">It goes on, unless another preview follows at once.</param>
    public static void StopPreviewBGM(bool resumeLobbyMusic = true)
    {
        CancelLoading();
        ShouldPlay = false;
        Music?.StopPreviewBGM(resumeLobbyMusic);
    }

    /// <summary>Its file still arrives, but must not take the place of what plays then.</summary>
    static void CancelLoading() => RoutineTaskManager.RemoveTask(loadingRoutine);
}
