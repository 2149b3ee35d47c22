namespace Velmora;

/// <summary>
/// Loads clips and plays them, each time on a new channel. Methods ignore handles that are not valid anymore.
/// </summary>
public interface IAudioDriver
{
    /// <summary>Returns a new music driver that plays through this driver.</summary>
    IMusicDriver CreateMusicDriver();

    /// <summary>Opens the sound output. Returns whether that was successful.</summary>
    bool Initialize();
    void Cleanup();
    void Update();
    void Pause();
    void Resume();

    /// <summary>Opens the sound output again after the device was reset. Discards all clips and channels.</summary>
    void Reset();

    /// <summary>
    /// Registers a handler for changes of the output. It is called with the new kind of output and the latency in
    /// milliseconds.
    /// </summary>
    void RegisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler);
    void UnregisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler);

    /// <summary>Registers a handler that is called when the platform has reset its sound services.</summary>
    void RegisterMediaServicesWereResetHandler(Action handler);
    void UnregisterMediaServicesWereResetHandler(Action handler);

    AudioPortType GetAudioPortType();

    /// <summary>Returns the latency of the sound device in milliseconds.</summary>
    int GetDeviceLatency();

    /// <summary>Loads a clip immediately. Returns the invalid handle if that fails.</summary>
    /// <param name="isPinned">Whether only <see cref="UnloadAll"/> can unload the clip.</param>
    AudioClipHandle LoadInternalAudio(string fileName, AudioLoadType loadType, bool isPinned);

    /// <summary>
    /// Returns a routine that loads a clip over several frames and then calls exactly one of the two callbacks.
    /// </summary>
    IEnumerator<object?> LoadExternalAudioAsync(
        string bundlePath,
        string audioName,
        AudioLoadType loadType,
        Action<AudioClipHandle> onLoadCallback,
        Action onLoadFailCallback
    );

    /// <summary>Unloads a clip. Returns false if it is pinned or not loaded.</summary>
    bool UnloadAudio(AudioClipHandle handle);

    /// <summary>Unloads all clips, including pinned ones.</summary>
    void UnloadAll();
    bool IsClipLoaded(AudioClipHandle handle);

    /// <summary>Plays a clip on a new channel. Returns the invalid handle if that is impossible.</summary>
    /// <param name="pan">The balance, from -1 (left) to 1 (right).</param>
    /// <param name="seek">The start position in seconds.</param>
    AudioChannelHandle Play(AudioClipHandle handle, float volume, float pan, float seek, bool loop);
    void PauseChannel(AudioChannelHandle handle);
    void ResumeChannel(AudioChannelHandle handle);
    void StopChannel(AudioChannelHandle handle);

    /// <summary>Stops a clip on all channels.</summary>
    void StopPlayingClip(AudioClipHandle handle);
    void SetVolume(AudioChannelHandle handle, float volume);
}
