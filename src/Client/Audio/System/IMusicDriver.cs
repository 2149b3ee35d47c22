namespace Velmora;

/// <summary>Plays music. A loaded piece can't play several times simultaneously.</summary>
public interface IMusicDriver
{
    /// <summary>
    /// Returns a routine that loads a file and then calls one of the two callbacks. Success is not reported if the
    /// music was unloaded while it was loading.
    /// </summary>
    IEnumerator<object?> LoadAsync(
        string bundlePath,
        string audioName,
        AudioLoadType loadType,
        Action<MusicHandle> onLoadCompleteCallback,
        Action onLoadFailCallback
    );

    /// <summary>Makes it possible to play a clip of the audio driver as music.</summary>
    MusicHandle LoadFromAudioClip(AudioClipHandle handle);
    void Unload(MusicHandle handle);
    bool IsPlaying(MusicHandle handle);
    bool IsPaused(MusicHandle handle);

    /// <summary>Starts the music.</summary>
    /// <param name="offset">The start position in seconds.</param>
    void Play(MusicHandle handle, bool looping, float offset);
    void Stop(MusicHandle handle);
    void Pause(MusicHandle handle);
    void Resume(MusicHandle handle);

    /// <param name="seek">The new position in seconds.</param>
    void Seek(MusicHandle handle, float seek);
    void SetVolume(MusicHandle handle, float volume);

    /// <summary>Returns the playback position in seconds.</summary>
    float GetCurrentPosition(MusicHandle handle);

    /// <summary>Returns the playback position as a fraction of the length, from 0 to 1.</summary>
    float GetNormalizedPosition(MusicHandle handle);
}
