namespace Velmora;

partial class AUDELAudioDriver
{
    public AudioChannelHandle Play(AudioClipHandle handle, float volume, float pan, float seek, bool loop)
    {
        if (!loadedAudioClips.TryGetValue(handle.Key, out var audio)) return AudioChannelHandle.Invalid;
        var channel = new AUDELUAudioChannel();
        if (!PlayChannel(channel, audio.Clip, volume, pan, seek, loop)) return AudioChannelHandle.Invalid;

        int key = channelKeyIssuerIdx++;
        playingChannels[key] = channel;
        channel.OnReleaseEvent += () => playingChannels.Remove(key);
        return new(key);
    }

    public void PauseChannel(AudioChannelHandle handle)
    {
        if (FindChannel(handle) is { IsPlaying: true } channel) channel.Pause();
    }

    public void ResumeChannel(AudioChannelHandle handle)
    {
        if (FindChannel(handle) is { IsPaused: true } channel) channel.Resume();
    }

    public void StopChannel(AudioChannelHandle handle)
    {
        if (playingChannels.Remove(handle.Key, out var channel)) channel.Release();
    }

    public void StopPlayingClip(AudioClipHandle handle)
    {
        if (!loadedAudioClips.TryGetValue(handle.Key, out var audio)) return;
        foreach (var (key, channel) in playingChannels)
        {
            if (channel.AttachedClip != audio.Clip || !channel.IsPlaying) continue;
            playingChannels.Remove(key);
            channel.Release();
        }
    }

    public void SetVolume(AudioChannelHandle handle, float volume) => FindChannel(handle)?.SetVolume(volume * MasterVolume);

    /// <summary>Plays on a voice that is there already; false when it has ended.</summary>
    internal bool PlayOnChannel(AudioChannelHandle channel, AudioClipHandle handle, float volume, float pan, float seek, bool loop) =>
        loadedAudioClips.TryGetValue(handle.Key, out var audio) && FindChannel(channel) is { } voice && PlayChannel(voice, audio.Clip, volume, pan, seek, loop);

    internal bool IsPlaying(AudioChannelHandle handle) => FindChannel(handle) is { IsPlaying: true };
    internal bool IsPaused(AudioChannelHandle handle) => FindChannel(handle) is { IsPaused: true };
    internal void SeekChannel(AudioChannelHandle handle, float offset) => FindChannel(handle)?.Seek(offset);
    internal float GetChannelPlayingPosition(AudioChannelHandle handle) => (float)(FindChannel(handle)?.PosInSeconds ?? 0);
    internal float GetChannelNormalizedPosition(AudioChannelHandle handle) => (float)(FindChannel(handle)?.NormalizedPos ?? 0);

    static bool PlayChannel(AUDELUAudioChannel channel, AUDELUAudioClip clip, float volume, float pan, float seek, bool loop)
    {
        if (channel.IsPlaying || channel.IsPaused) channel.Stop();
        return channel.AttachClip(clip) && channel.Play(loop, volume * MasterVolume, seek, pan);
    }

    AUDELUAudioChannel? FindChannel(AudioChannelHandle handle) => playingChannels.GetValueOrDefault(handle.Key);
}
