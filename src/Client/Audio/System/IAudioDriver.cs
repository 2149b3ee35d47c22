namespace Velmora;

/// <summary>Loads clips and plays them, each time as a voice of its own. Handles it doesn't hold are ignored.</summary>
public interface IAudioDriver
{
    /// <summary>A new music driver that plays through this one.</summary>
    IMusicDriver CreateMusicDriver();

    /// <summary>True when it can play.</summary>
    bool Initialize();
    void Cleanup();
    void Update();
    void Pause();
    void Resume();

    /// <summary>Starts afresh on a device that was reset; clips and voices are forgotten.</summary>
    void Reset();

    /// <summary>The handler gets the new way out and its latency in milliseconds.</summary>
    void RegisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler);
    void UnregisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler);
    void RegisterMediaServicesWereResetHandler(Action handler);
    void UnregisterMediaServicesWereResetHandler(Action handler);

    AudioPortType GetAudioPortType();

    /// <summary>In milliseconds.</summary>
    int GetDeviceLatency();

    /// <summary>Loads at once; the invalid handle on failure.</summary>
    AudioClipHandle LoadInternalAudio(string fileName, AudioLoadType loadType, bool isPinned);

    /// <summary>A routine that loads over several frames and calls one of the two, once.</summary>
    IEnumerator<object?> LoadExternalAudioAsync(
        string bundlePath,
        string audioName,
        AudioLoadType loadType,
        Action<AudioClipHandle> onLoadCallback,
        Action onLoadFailCallback
    );

    /// <summary>False when the clip is pinned or not held.</summary>
    bool UnloadAudio(AudioClipHandle handle);

    /// <summary>Pinned clips, too.</summary>
    void UnloadAll();
    bool IsClipLoaded(AudioClipHandle handle);

    /// <summary>Starts a voice so many seconds into the clip; the invalid handle when it can't play.</summary>
    AudioChannelHandle Play(AudioClipHandle handle, float volume, float pan, float seek, bool loop);
    void PauseChannel(AudioChannelHandle handle);
    void ResumeChannel(AudioChannelHandle handle);
    void StopChannel(AudioChannelHandle handle);

    /// <summary>Stops every voice that plays the clip.</summary>
    void StopPlayingClip(AudioClipHandle handle);
    void SetVolume(AudioChannelHandle handle, float volume);
}
