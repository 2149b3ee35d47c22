namespace Velmora;

/// <summary>
/// Plays the preview of one song at a time for a screen, which calls <see cref="Update"/> once a frame and shows what
/// it reads here.
/// </summary>
public sealed class MusicPreviewController
{
    const VL2MusicChannelType Channel = VL2MusicChannelType.PreviewBgm;

    /// <summary>What can be heard, or is paused; empty also while it is still on its way.</summary>
    public string Song { get; private set; } = "";
    public bool IsPaused { get; private set; }

    /// <summary>The same, but told from the moment when it was asked for.</summary>
    public string RequestedSong { get; private set; } = "";

    /// <summary>How far it is, from 0 to 1.</summary>
    public float NormalizedTime => Song == "" ? 0 : VL2AudioPlayer.GetBGMNormalizedPosition(Channel);

    /// <summary>In place of the one before.</summary>
    public void Play(string song)
    {
        Stop(resumeLobbyMusic: song == "");
        RequestedSong = song;
        OnDemandPreviewBGMPlayer.PlayPreviewBGM(song, () => Stop(), () => Song = song);
    }

    /// <summary>The music of the screen goes on as long as the preview pauses.</summary>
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

    /// <summary>Also one that is still on its way.</summary>
    public void Stop(bool resumeLobbyMusic = true)
    {
        (Song, RequestedSong, IsPaused) = ("", "", false);
        OnDemandPreviewBGMPlayer.StopPreviewBGM(resumeLobbyMusic);
    }

    /// <summary>Somebody else may have ended it.</summary>
    public void Update()
    {
        if (Song != "" && !IsPaused && !VL2AudioPlayer.IsPlayingBGM(Channel))
            Stop();
    }
}
