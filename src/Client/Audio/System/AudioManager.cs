using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Stands between the game and the drivers: effects by the caller's keys, and numbered channels of music in groups with
/// a volume of their own.
/// </summary>
public sealed partial class AudioManager : Singleton<AudioManager>
{
    /// <summary>The game has no use for the pair of eight voices.</summary>
    readonly AudioPlayer[] audioPlayers =
    [
        .. Enumerable
            .Range(0, (int)AudioDriverType.MaxType)
            .Select(static type => new AudioPlayer(
                (AudioDriverType)type is AudioDriverType.HostAudio ? AudioDriverType.Null : (AudioDriverType)type
            )),
    ];

    readonly Dictionary<int, AudioClipPair> loadedAudioClips = [];
    bool initialized;

    readonly record struct AudioClipPair(AudioDriverType DriverType, AudioClipHandle Handle);

    /// <summary>From now on the number of channels and their drivers are fixed.</summary>
    public void Initialize()
    {
        if (initialized)
            return;
        foreach (var player in audioPlayers)
            player.AudioDriver.Initialize();
        initialized = true;
    }

    /// <summary>Once a frame.</summary>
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

    /// <summary>The device was reset: all effects are forgotten and the output is built anew.</summary>
    public void Reset()
    {
        if (!initialized)
            return;
        loadedAudioClips.Clear();
        foreach (var player in audioPlayers)
            player.AudioDriver.Reset();
    }

    /// <summary>Ends all sound. It can be configured and initialised again.</summary>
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

    /// <summary>In milliseconds.</summary>
    public int GetDeviceLatency(AudioDriverType type) => GetDriver(type).GetDeviceLatency();

    /// <summary>
    /// Loads an effect under a key that is free. One that can't be loaded leaves it so, and is silent.
    /// </summary>
    public void LoadInternalAudio(
        AudioDriverType type,
        int key,
        string audioName,
        AudioLoadType loadType,
        bool isPinned
    )
    {
        if (loadedAudioClips.ContainsKey(key))
            throw new ArgumentException($"The effect {key} is loaded already.");
        var handle = GetDriver(type).LoadInternalAudio(audioName, loadType, isPinned);
        if (!handle.Equals(AudioClipHandle.Invalid))
            loadedAudioClips[key] = new(type, handle);
    }

    /// <summary>False for a pinned effect and for one that isn't there.</summary>
    public bool UnloadAudio(int key) =>
        loadedAudioClips.TryGetValue(key, out var clip)
        && GetDriver(clip.DriverType).UnloadAudio(clip.Handle)
        && loadedAudioClips.Remove(key);

    /// <summary>Plays an effect once, from its start.</summary>
    public void PlayAudio(int key, float volume, float pan)
    {
        if (loadedAudioClips.TryGetValue(key, out var clip))
            GetDriver(clip.DriverType).Play(clip.Handle, volume, pan, 0, false);
    }

    /// <summary>Stops an effect wherever it plays.</summary>
    public void StopAudio(int key)
    {
        if (loadedAudioClips.TryGetValue(key, out var clip))
            GetDriver(clip.DriverType).StopPlayingClip(clip.Handle);
    }

    IAudioDriver GetDriver(AudioDriverType type) => audioPlayers[(int)type].AudioDriver;
}
