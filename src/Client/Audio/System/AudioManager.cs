using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Plays sounds through the audio drivers. Sound effects are identified by keys that the caller selects. Music plays on
/// numbered channels, which belong to mixing groups with a common volume.
/// </summary>
public sealed partial class AudioManager : Singleton<AudioManager>
{
    /// <summary>
    /// One player for each driver type. The game does not use <see cref="HostAudioDriver"/>, so a silent driver takes
    /// its place.
    /// </summary>
    readonly AudioPlayer[] audioPlayers =
    [
        new(AudioDriverType.Null),
        new(AudioDriverType.AUDEL),
        new(AudioDriverType.Null),
        new(AudioDriverType.AndroidLowLatency),
    ];

    readonly Dictionary<int, AudioClipPair> loadedAudioClips = [];
    bool initialized;

    readonly record struct AudioClipPair(AudioDriverType DriverType, AudioClipHandle Handle);

    /// <summary>
    /// Initializes all drivers. Afterwards, the number of music channels and their drivers are fixed.
    /// </summary>
    public void Initialize()
    {
        if (initialized)
            return;
        foreach (var player in audioPlayers)
            player.AudioDriver.Initialize();
        initialized = true;
    }

    /// <summary>Updates all drivers. Called once per frame.</summary>
    public void Update()
    {
        if (!initialized)
            return;
        foreach (var player in audioPlayers)
            player.AudioDriver.Update();
    }

    public void Pause()
    {
        if (!initialized)
            return;
        foreach (var player in audioPlayers)
            player.AudioDriver.Pause();
    }

    public void Resume()
    {
        if (!initialized)
            return;
        foreach (var player in audioPlayers)
            player.AudioDriver.Resume();
    }

    /// <summary>
    /// Resets all drivers after the sound device was reset. All sound effects have to be loaded again.
    /// </summary>
    public void Reset()
    {
        if (!initialized)
            return;
        loadedAudioClips.Clear();
        foreach (var player in audioPlayers)
            player.AudioDriver.Reset();
    }

    /// <summary>
    /// Stops all sounds and closes all drivers. Afterwards, the manager can be configured and initialized again.
    /// </summary>
    public void Cleanup()
    {
        if (!initialized)
            return;
        foreach (var player in audioPlayers)
            player.Cleanup();
        loadedAudioClips.Clear();
        initialized = false;
    }

    public void RegisterNotifyDeviceChangeHandler(AudioDriverType type, Action<AudioPortType, int> handler) =>
        GetDriver(type).RegisterNotifyDeviceChangeHandler(handler);

    public void UnregisterNotifyDeviceChangeHandler(AudioDriverType type, Action<AudioPortType, int> handler) =>
        GetDriver(type).UnregisterNotifyDeviceChangeHandler(handler);

    public void RegisterMediaServicesWereResetHandler(AudioDriverType type, Action handler) =>
        GetDriver(type).RegisterMediaServicesWereResetHandler(handler);

    public void UnregisterMediaServicesWereResetHandler(AudioDriverType type, Action handler) =>
        GetDriver(type).UnregisterMediaServicesWereResetHandler(handler);

    public AudioPortType GetAudioPortType(AudioDriverType type) => GetDriver(type).GetAudioPortType();

    /// <summary>Returns the latency of the sound device in milliseconds.</summary>
    public int GetDeviceLatency(AudioDriverType type) => GetDriver(type).GetDeviceLatency();

    /// <summary>Loads a sound effect. If that fails, the key remains free, and playing it does nothing.</summary>
    /// <exception cref="ArgumentException">The key is already in use.</exception>
    public void LoadInternalAudio(
        AudioDriverType type,
        int key,
        string audioName,
        AudioLoadType loadType,
        bool isPinned
    )
    {
        if (loadedAudioClips.ContainsKey(key))
            throw new ArgumentException($"The key {key} already has a sound effect. Unload it first.");
        var handle = GetDriver(type).LoadInternalAudio(audioName, loadType, isPinned);
        if (!handle.Equals(AudioClipHandle.Invalid))
            loadedAudioClips[key] = new(type, handle);
    }

    /// <summary>Unloads a sound effect. Returns false if it is pinned or not loaded.</summary>
    public bool UnloadAudio(int key) =>
        loadedAudioClips.TryGetValue(key, out var clip)
        && GetDriver(clip.DriverType).UnloadAudio(clip.Handle)
        && loadedAudioClips.Remove(key);

    /// <summary>Plays a sound effect once.</summary>
    public void PlayAudio(int key, float volume, float pan)
    {
        if (loadedAudioClips.TryGetValue(key, out var clip))
            GetDriver(clip.DriverType).Play(clip.Handle, volume, pan, seek: 0, loop: false);
    }

    /// <summary>Stops a sound effect, even if it is playing several times.</summary>
    public void StopAudio(int key)
    {
        if (loadedAudioClips.TryGetValue(key, out var clip))
            GetDriver(clip.DriverType).StopPlayingClip(clip.Handle);
    }

    IAudioDriver GetDriver(AudioDriverType type) => audioPlayers[(int)type].AudioDriver;
}
