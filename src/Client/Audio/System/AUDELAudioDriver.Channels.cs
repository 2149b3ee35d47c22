/*
 * Starts clips on channels and controls them through handles. Play creates a channel, starts it
 * and registers it in playingChannels under a new key; the other methods find it again by that
 * key. An entry disappears when its channel is released, and from then on its handle is harmless:
 * commands do nothing, state queries give false and positions give 0. Volumes from callers are
 * multiplied by masterVolume on their way to a channel.
 */
namespace Velmora;

// Playback on channels.
partial class AUDELAudioDriver
{
    public AudioChannelHandle Play(AudioClipHandle handle, float volume, float pan, float seek, bool loop)
    {
        if (!loadedAudioClips.TryGetValue(handle.Key, out var audio))
            return AudioChannelHandle.Invalid;
        var channel = new AUDELUAudioChannel();
        if (!PlayChannel(channel, audio.Clip, volume, pan, seek, loop))
            return AudioChannelHandle.Invalid;

        // The channel gets a key only after it has started, so a failed Play leaves no entry
        // behind.
        int key = channelKeyIssuerIdx++;
        playingChannels[key] = channel;
        // Drops the entry whenever the channel is released, whoever causes that. Without this, the
        // dictionary would keep finished channels.
        channel.OnReleaseEvent += () => playingChannels.Remove(key);
        return new(key);
    }

    public void PauseChannel(AudioChannelHandle handle)
    {
        if (FindChannel(handle) is { IsPlaying: true } channel)
            channel.Pause();
    }

    public void ResumeChannel(AudioChannelHandle handle)
    {
        if (FindChannel(handle) is { IsPaused: true } channel)
            channel.Resume();
    }

    public void StopChannel(AudioChannelHandle handle)
    {
        // The entry goes first, so the release handler's own Remove finds nothing and does no
        // harm.
        if (playingChannels.Remove(handle.Key, out var channel))
            channel.Release();
    }

    public void StopPlayingClip(AudioClipHandle handle)
    {
        if (!loadedAudioClips.TryGetValue(handle.Key, out var audio))
            return;
        // Removing entries inside this loop relies on Dictionary, whose enumerator stays valid
        // after Remove on modern .NET. A List would throw here.
        foreach (var (key, channel) in playingChannels)
        {
            if (channel.AttachedClip != audio.Clip || !channel.IsPlaying)
                continue;
            playingChannels.Remove(key);
            channel.Release();
        }
    }

    public void SetVolume(AudioChannelHandle handle, float volume) =>
        FindChannel(handle)?.SetVolume(volume * masterVolume);

    public AudioChannelHandle PlayMusic(AudioClipHandle handle, float volume, float seek, bool loop) =>
        Play(handle, volume, pan: 0, seek, loop);

    /// <summary>
    /// Returns false if the clip or the channel is unknown or playback can't start.
    /// AUDELMusicDriver then falls back to PlayMusic, which opens a new channel. Both lookups come
    /// before PlayChannel, so an unknown clip doesn't interrupt what the channel is playing.
    /// </summary>
    public bool PlayOnChannel(
        AudioChannelHandle channel,
        AudioClipHandle handle,
        float volume,
        float seek,
        bool loop
    ) =>
        loadedAudioClips.TryGetValue(handle.Key, out var audio)
        && FindChannel(channel) is { } existingChannel
        && PlayChannel(existingChannel, audio.Clip, volume, pan: 0, seek, loop);

    public bool IsPlaying(AudioChannelHandle handle) => FindChannel(handle) is { IsPlaying: true };

    public bool IsPaused(AudioChannelHandle handle) => FindChannel(handle) is { IsPaused: true };

    public void SeekChannel(AudioChannelHandle handle, float offset) => FindChannel(handle)?.Seek(offset);

    public float GetChannelPlayingPosition(AudioChannelHandle handle) =>
        (float)(FindChannel(handle)?.PosInSeconds ?? 0);

    public float GetChannelNormalizedPosition(AudioChannelHandle handle) =>
        (float)(FindChannel(handle)?.NormalizedPos ?? 0);

    bool PlayChannel(AUDELUAudioChannel channel, AUDELUAudioClip clip, float volume, float pan, float seek, bool loop)
    {
        // A reused channel may still hold earlier playback, even if paused, which must end before
        // another clip is attached.
        if (channel.IsPlaying || channel.IsPaused)
            channel.Stop();
        return channel.AttachClip(clip) && channel.Play(loop, volume * masterVolume, seek, pan);
    }

    AUDELUAudioChannel? FindChannel(AudioChannelHandle handle) => playingChannels.GetValueOrDefault(handle.Key);
}
