namespace Velmora;

/// <summary>
/// Plays the preview of one song at a time. The screen calls <see cref="Update"/> once per frame and shows the state of
/// the preview. Songs are identified by the names of their sprites.
/// </summary>
public sealed class MusicPreviewController
{
    const VL2MusicChannelType Channel = VL2MusicChannelType.PreviewBgm;

    /// <summary>The song whose preview is playing or paused. Empty while the preview is still loading.</summary>
    public string Song { get; private set; } = "";
    public bool IsPaused { get; private set; }

    /// <summary>
    /// The song that was requested last. Unlike <see cref="Song"/>, it is already set while the preview is loading.
    /// </summary>
    public string RequestedSong { get; private set; } = "";

    /// <summary>The position in the preview, from 0 to 1.</summary>
    public float NormalizedTime => Song == "" ? 0 : VL2AudioPlayer.GetBGMNormalizedPosition(Channel);

    /// <summary>Plays the preview of a song instead of the current one.</summary>
    public void Play(string song)
    {
        // A song without a name has no preview, so the lobby music continues.
        Stop(resumeLobbyMusic: song == "");
        RequestedSong = song;
        OnDemandPreviewBGMPlayer.PlayPreviewBGM(song, () => Stop(), () => Song = song);
    }

    /// <summary>Pauses the preview and resumes the music of the screen.</summary>
    public void Pause()
    {
        IsPaused = true;
        VL2AudioPlayer.PauseBGM(Channel);
        VL2AudioPlayer.ResumeBGM(VL2MusicChannelType.OutgameBgm1);
        VL2AudioPlayer.ResumeBGM(VL2MusicChannelType.OutgameBgm2);
    }

    public void Resume()
    {
        IsPaused = false;
        VL2AudioPlayer.ResumeBGM(Channel);
        VL2AudioPlayer.PauseBGM(VL2MusicChannelType.OutgameBgm1);
        VL2AudioPlayer.PauseBGM(VL2MusicChannelType.OutgameBgm2);
    }

    /// <summary>Stops the preview, even if it is still loading.</summary>
    public void Stop(bool resumeLobbyMusic = true)
    {
        Song = "";
        RequestedSong = "";
        IsPaused = false;
        OnDemandPreviewBGMPlayer.StopPreviewBGM(resumeLobbyMusic);
    }

    /// <summary>Resets the state if the preview has reached its end or was stopped by other code.</summary>
    public void Update()
    {
        if (Song != "" && !IsPaused && !VL2AudioPlayer.IsPlayingBGM(Channel))
            Stop();
    }
}
