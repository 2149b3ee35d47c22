namespace Velmora;

/// <summary>Plays long sounds, one voice for each.</summary>
public interface IMusicDriver
{
    /// <summary>
    /// A routine that loads a file and calls one of the two, once; neither when the music is unloaded meanwhile.
    /// </summary>
    IEnumerator<object?> LoadAsync(
        string bundlePath,
        string audioName,
        AudioLoadType loadType,
        Action<MusicHandle> onLoadCompleteCallback,
        Action onLoadFailCallback
    );

    /// <summary>Makes a clip of the effect driver playable as music.</summary>
    MusicHandle LoadFromAudioClip(AudioClipHandle handle);
    void Unload(MusicHandle handle);
    bool IsPlaying(MusicHandle handle);
    bool IsPaused(MusicHandle handle);

    /// <summary>Starts so many seconds into the music.</summary>
    void Play(MusicHandle handle, bool looping, float offset);
    void Stop(MusicHandle handle);
    void Pause(MusicHandle handle);
    void Resume(MusicHandle handle);
    void Seek(MusicHandle handle, float seek);
    void SetVolume(MusicHandle handle, float volume);

    /// <summary>In seconds.</summary>
    float GetCurrentPosition(MusicHandle handle);

    /// <summary>A fraction of the length, 0 to 1.</summary>
    float GetNormalizedPosition(MusicHandle handle);
}
