/*
 * Limits playback to eight virtual channels, each of which forwards to a channel of the inner
 * AUDELAudioDriver. Callers only hold keys issued here; FindSource turns a key into a virtual
 * channel, and GetOutputChannel goes on to the inner handle. Play picks a channel in turn, frees
 * it and gives it a new key, which makes handles to its previous sound stale. PlayMusic does the
 * same and then locks the channel, so that GetNextSource passes over it until Free unlocks it.
 */
using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Plays sounds on eight channels. A new sound effect replaces the oldest one, but music keeps its channel until it is
/// stopped. The game currently uses <see cref="AUDELAudioDriver"/> instead.
/// </summary>
public sealed class HostAudioDriver : NullAudioDriver, IChannelAudioDriver
{
    const int MaxChannelCount = 8;

    readonly AUDELAudioDriver output = new();
    readonly VirtualChannel[] audioSources =
    [
        .. Enumerable.Range(0, MaxChannelCount).Select(static _ => new VirtualChannel()),
    ];
    /// <summary>
    /// Where the next search starts, always from 0 to 7.
    /// </summary>
    int nextChannelIdx;
    /// <summary>
    /// Starts at 1 because 0 marks a free channel. UnloadAll does not restart the count, so old
    /// handles do not match sounds played later.
    /// </summary>
    int channelKeyIssuerIdx = 1;

    /// <summary>One of the eight channels. It is locked while it belongs to music.</summary>
    sealed class VirtualChannel
    {
        public bool Locked;
        public bool Loops;
        public int ActiveChannelKey;
        public AudioClipHandle Clip = AudioClipHandle.Invalid;
        public AudioChannelHandle OutputChannel = AudioChannelHandle.Invalid;
    }

    /// <summary>
    /// Passes this driver rather than the inner one, so that music takes its place among the eight
    /// channels.
    /// </summary>
    public override IMusicDriver CreateMusicDriver() => new AUDELMusicDriver(this);

    public override AudioClipHandle LoadInternalAudio(string fileName, AudioLoadType loadType, bool isPinned) =>
        output.LoadInternalAudio(fileName, loadType, isPinned);

    public override bool UnloadAudio(AudioClipHandle handle) => output.UnloadAudio(handle);

    public override bool IsClipLoaded(AudioClipHandle handle) => output.IsClipLoaded(handle);

    public override IEnumerator<object?> LoadExternalAudioAsync(
        string bundlePath,
        string audioName,
        AudioLoadType loadType,
        Action<AudioClipHandle> onLoadCallback,
        Action onLoadFailCallback
    ) => output.LoadExternalAudioAsync(bundlePath, audioName, loadType, onLoadCallback, onLoadFailCallback);

    public override void UnloadAll()
    {
        // Channels are freed before the clips they refer to are unloaded. This also unlocks those
        // of music.
        foreach (var source in audioSources)
            Free(source);
        output.UnloadClips();
    }

    /// <summary>
    /// Plays a clip. The pan is ignored. Returns the invalid handle if the clip is not loaded or already playing in a
    /// loop.
    /// </summary>
    public override AudioChannelHandle Play(AudioClipHandle handle, float volume, float pan, float seek, bool loop)
    {
        // A clip that is already looping is refused before a channel is chosen, so the attempt
        // does not cut off another sound.
        if (!IsClipLoaded(handle) || IsPlayingInLoop(handle))
            return AudioChannelHandle.Invalid;
        var source = GetNextSource();
        Free(source);
        source.ActiveChannelKey = channelKeyIssuerIdx++;
        Start(source, handle, volume, seek, loop);
        return new(source.ActiveChannelKey);
    }

    public AudioChannelHandle PlayMusic(AudioClipHandle handle, float volume, float seek, bool loop)
    {
        var channel = Play(handle, volume, pan: 0, seek, loop);
        // The lock comes after Play, because Play frees the channel and would clear it.
        FindSource(channel)?.Locked = true;
        return channel;
    }

    public bool PlayOnChannel(AudioChannelHandle channel, AudioClipHandle handle, float volume, float seek, bool loop)
    {
        if (!IsClipLoaded(handle) || FindSource(channel) is not { } source)
            return false;
        // The channel keeps its key and lock, so the caller's handle stays valid even if Start has
        // to open a new inner channel.
        Start(source, handle, volume, seek, loop);
        return true;
    }

    public override void StopChannel(AudioChannelHandle handle)
    {
        if (FindSource(handle) is { } source)
            Free(source);
    }

    /// <summary>Stops a clip on all channels. Music keeps its channel.</summary>
    public override void StopPlayingClip(AudioClipHandle handle)
    {
        // Only the inner channel is stopped. Key and lock remain, so PlayOnChannel can start music
        // again with the same handle.
        foreach (var source in audioSources)
            if (source.Clip.Equals(handle))
                output.StopChannel(source.OutputChannel);
    }

    public override void PauseChannel(AudioChannelHandle handle) => output.PauseChannel(GetOutputChannel(handle));

    public override void ResumeChannel(AudioChannelHandle handle) => output.ResumeChannel(GetOutputChannel(handle));

    public override void SetVolume(AudioChannelHandle handle, float volume) =>
        output.SetVolume(GetOutputChannel(handle), volume);

    public bool IsPlaying(AudioChannelHandle handle) => output.IsPlaying(GetOutputChannel(handle));

    public bool IsPaused(AudioChannelHandle handle) => output.IsPaused(GetOutputChannel(handle));

    public void SeekChannel(AudioChannelHandle handle, float offset) =>
        output.SeekChannel(GetOutputChannel(handle), offset);

    public float GetChannelPlayingPosition(AudioChannelHandle handle) =>
        output.GetChannelPlayingPosition(GetOutputChannel(handle));

    public float GetChannelNormalizedPosition(AudioChannelHandle handle) =>
        output.GetChannelNormalizedPosition(GetOutputChannel(handle));

    /// <summary>
    /// Returns the next channel that does not belong to music. If all of them do, returns one of them anyway.
    /// </summary>
    VirtualChannel GetNextSource()
    {
        // Channels are taken in turn, whether or not they are silent: without music, eight sounds
        // use 0 to 7 and the ninth replaces the one on 0. If the search starts at 6 while 6 and 7
        // are locked, it returns 0 and the next one starts at 1.
        int index = nextChannelIdx;
        while (audioSources[index].Locked)
        {
            index = (index + 1) % MaxChannelCount;
            // Back at the start, so all channels are locked. The one at the start is returned, and
            // Play then stops its music by freeing it.
            if (index == nextChannelIdx)
            {
                Debug.Log("Failed to acquire channel");
                break;
            }
        }
        nextChannelIdx = (index + 1) % MaxChannelCount;
        return audioSources[index];
    }

    void Start(VirtualChannel source, AudioClipHandle clip, float volume, float seek, bool loop)
    {
        source.Clip = clip;
        source.Loops = loop;
        // Reuses the inner channel while it exists. After Free there is none, so a new one is
        // opened.
        if (!output.PlayOnChannel(source.OutputChannel, clip, volume, seek, loop))
            source.OutputChannel = output.Play(clip, volume, pan: 0, seek, loop);
    }

    void Free(VirtualChannel source)
    {
        // The inner channel has to be stopped before its handle is discarded below, as nothing
        // else here refers to it.
        output.StopChannel(source.OutputChannel);
        source.Locked = false;
        source.ActiveChannelKey = 0;
        source.Clip = AudioClipHandle.Invalid;
        source.OutputChannel = AudioChannelHandle.Invalid;
    }

    /// <summary>
    /// The flag alone is not enough, because it stays set after a loop has been stopped.
    /// </summary>
    bool IsPlayingInLoop(AudioClipHandle clip) =>
        audioSources.Any(source => source.Loops && source.Clip.Equals(clip) && output.IsPlaying(source.OutputChannel));

    VirtualChannel? FindSource(AudioChannelHandle handle) =>
        audioSources.FirstOrDefault(source => source.ActiveChannelKey == handle.Key);

    /// <summary>
    /// Keys that no channel carries anymore lead to the invalid handle, so a late call cannot
    /// affect the sound that replaced the old one.
    /// </summary>
    AudioChannelHandle GetOutputChannel(AudioChannelHandle handle) =>
        FindSource(handle)?.OutputChannel ?? AudioChannelHandle.Invalid;
}
