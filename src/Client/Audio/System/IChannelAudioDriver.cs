namespace Velmora;

/// <summary>An effect driver whose voices a music can keep.</summary>
public interface IChannelAudioDriver : IAudioDriver
{
    /// <summary>A voice that stays the music's until it is stopped.</summary>
    AudioChannelHandle PlayMusic(AudioClipHandle handle, float volume, float seek, bool loop);

    /// <summary>Plays on a voice that is there already; false when it has ended.</summary>
    bool PlayOnChannel(AudioChannelHandle channel, AudioClipHandle handle, float volume, float seek, bool loop);
    bool IsPlaying(AudioChannelHandle handle);
    bool IsPaused(AudioChannelHandle handle);
    void SeekChannel(AudioChannelHandle handle, float offset);

    /// <summary>In seconds.</summary>
    float GetChannelPlayingPosition(AudioChannelHandle handle);

    /// <summary>A fraction of the clip's length.</summary>
    float GetChannelNormalizedPosition(AudioChannelHandle handle);
}
