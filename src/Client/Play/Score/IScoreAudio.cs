namespace Velmora;

/// <summary>Plays the music of a chart.</summary>
public interface IScoreAudio
{
    bool IsValid { get; }
    bool IsPlaying { get; }
    bool IsPaused { get; }
    bool IsStopped { get; }

    /// <summary>Position in the music that is currently heard, in seconds.</summary>
    float PlayTimeInSec { get; }

    bool Play(float volume, float pan, float seekOffsetInSec, bool loop);
    bool Seek(float offsetInSec);
    void Pause();
    void Resume();
    void Stop();
    void SetVolume(float volume);
    void Close();
}

/// <summary>
/// Plays the music on the channel for songs. Its volume is a setting of the player, so the volume in the chart has no
/// effect.
/// </summary>
public sealed class VL2ScoreAudio : IScoreAudio
{
    const VL2MusicChannelType Channel = VL2MusicChannelType.IngameBgm;

    public bool IsValid => true;
    public bool IsPlaying => VL2AudioPlayer.IsPlayingInGameBGM();
    public bool IsPaused => !IsPlaying;
    public bool IsStopped => !IsPlaying;
    public float PlayTimeInSec => VL2AudioPlayer.GetInGameBGMSec();

    public bool Play(float volume, float pan, float seekOffsetInSec, bool loop)
    {
        VL2AudioPlayer.PlayIngameBGM(seekOffsetInSec);
        return true;
    }

    public bool Seek(float offsetInSec)
    {
        VL2AudioPlayer.SeekIngameBGM(offsetInSec);
        return true;
    }

    public void Pause() => VL2AudioPlayer.PauseBGM(Channel);

    public void Resume() => VL2AudioPlayer.ResumeBGM(Channel);

    public void Stop() => VL2AudioPlayer.StopBGM(Channel);

    public void SetVolume(float volume) { }

    public void Close() => Stop();
}
