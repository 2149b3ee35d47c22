/*
 * Keeps a clip, a channel and a volume for each piece of music and turns music calls into channel
 * calls on the audio driver. Loading fills in the clip, and Play assigns a channel, which Stop
 * gives up again. Pausing, seeking and the queries go through GetChannel, so for unknown or
 * stopped music the audio driver receives the invalid handle. The volume lives in the instance and
 * thus outlasts the channel.
 */
using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Plays music through an audio driver. Each piece has its own channel and keeps its volume when it is stopped.
/// </summary>
public sealed class AUDELMusicDriver(IChannelAudioDriver audioDriver) : IMusicDriver
{
    readonly Dictionary<int, MusicInstance> loadedMusics = [];
    int nextKeyIssuer = 1;

    sealed class MusicInstance
    {
        public AudioClipHandle ClipHandle = AudioClipHandle.Invalid;
        public AudioChannelHandle ChannelHandle = AudioChannelHandle.Invalid;
        public float Volume = 1;
    }

    public IEnumerator<object?> LoadAsync(
        string bundlePath,
        string audioName,
        AudioLoadType loadType,
        Action<MusicHandle> onLoadCompleteCallback,
        Action onLoadFailCallback
    )
    {
        // This method is no iterator, so the key is reserved as soon as it is called, before the
        // returned routine takes its first step. The entry has no clip until OnLoaded runs.
        int key = nextKeyIssuer++;
        loadedMusics[key] = new();
        return audioDriver.LoadExternalAudioAsync(bundlePath, audioName, loadType, OnLoaded, OnFailed);

        void OnLoaded(AudioClipHandle clip)
        {
            // The music may have been unloaded while it was loading.
            if (!loadedMusics.TryGetValue(key, out var music))
            {
                // Neither of the caller's callbacks runs in this case. AudioManager still
                // finishes, because its own routine completes the load in a finally block.
                audioDriver.UnloadAudio(clip);
                return;
            }
            music.ClipHandle = clip;
            onLoadCompleteCallback(new(key));
        }

        void OnFailed()
        {
            loadedMusics.Remove(key);
            onLoadFailCallback();
        }
    }

    /// <summary>
    /// The music doesn't get a copy of its own: unloading it also asks the audio driver to unload
    /// this clip, which AUDELAudioDriver refuses if the clip is pinned.
    /// </summary>
    public MusicHandle LoadFromAudioClip(AudioClipHandle handle)
    {
        loadedMusics[nextKeyIssuer] = new() { ClipHandle = handle };
        return new(nextKeyIssuer++);
    }

    public void Unload(MusicHandle handle)
    {
        if (!loadedMusics.Remove(handle.Key, out var music))
            return;
        // Playback ends before the clip goes away. For music that is still loading, both handles
        // are invalid.
        audioDriver.StopChannel(music.ChannelHandle);
        audioDriver.UnloadAudio(music.ClipHandle);
    }

    public bool IsPlaying(MusicHandle handle) => audioDriver.IsPlaying(GetChannel(handle));

    public bool IsPaused(MusicHandle handle) => audioDriver.IsPaused(GetChannel(handle));

    public void Play(MusicHandle handle, bool looping, float offset)
    {
        if (!loadedMusics.TryGetValue(handle.Key, out var music))
        {
            Debug.LogError("Play: Invalid MusicHandle");
            return;
        }
        // Reuses the current channel if there is one. After Stop the handle is invalid, so
        // PlayOnChannel returns false and PlayMusic opens a new channel. If that fails too,
        // AUDELAudioDriver returns the invalid handle, and the music simply counts as not playing.
        if (!audioDriver.PlayOnChannel(music.ChannelHandle, music.ClipHandle, music.Volume, offset, looping))
            music.ChannelHandle = audioDriver.PlayMusic(music.ClipHandle, music.Volume, offset, looping);
    }

    public void Stop(MusicHandle handle)
    {
        if (!loadedMusics.TryGetValue(handle.Key, out var music))
            return;
        audioDriver.StopChannel(music.ChannelHandle);
        // Forgetting the channel also loses the position, so Resume can't continue stopped music;
        // it needs Play.
        music.ChannelHandle = AudioChannelHandle.Invalid;
    }

    public void Pause(MusicHandle handle) => audioDriver.PauseChannel(GetChannel(handle));

    public void Resume(MusicHandle handle) => audioDriver.ResumeChannel(GetChannel(handle));

    public void Seek(MusicHandle handle, float seek) => audioDriver.SeekChannel(GetChannel(handle), seek);

    /// <summary>Sets the volume. If the music is not playing, the volume applies when it starts.</summary>
    public void SetVolume(MusicHandle handle, float volume)
    {
        if (!loadedMusics.TryGetValue(handle.Key, out var music))
            return;
        music.Volume = volume;
        audioDriver.SetVolume(music.ChannelHandle, volume);
    }

    public float GetCurrentPosition(MusicHandle handle) => audioDriver.GetChannelPlayingPosition(GetChannel(handle));

    public float GetNormalizedPosition(MusicHandle handle) =>
        audioDriver.GetChannelNormalizedPosition(GetChannel(handle));

    AudioChannelHandle GetChannel(MusicHandle handle) =>
        loadedMusics.GetValueOrDefault(handle.Key)?.ChannelHandle ?? AudioChannelHandle.Invalid;
}
