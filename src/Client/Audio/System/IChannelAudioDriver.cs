namespace Velmora;

/// <summary>An audio driver whose channels can belong to music.</summary>
public interface IChannelAudioDriver : IAudioDriver
{
    /// <summary>Plays a clip on a new channel, which belongs to the music until it is stopped.</summary>
    AudioChannelHandle PlayMusic(AudioClipHandle handle, float volume, float seek, bool loop);

    /// <summary>Plays a clip on an existing channel. Returns false if the channel does not exist anymore.</summary>
    bool PlayOnChannel(AudioChannelHandle channel, AudioClipHandle handle, float volume, float seek, bool loop);
    bool IsPlaying(AudioChannelHandle handle);
    bool IsPaused(AudioChannelHandle handle);
    void SeekChannel(AudioChannelHandle handle, float offset);

    /// <summary>Returns the playback position in seconds.</summary>
    float GetChannelPlayingPosition(AudioChannelHandle handle);

    /// <summary>Returns the playback position as a fraction of the clip's length, from 0 to 1.</summary>
    float GetChannelNormalizedPosition(AudioChannelHandle handle);
}
