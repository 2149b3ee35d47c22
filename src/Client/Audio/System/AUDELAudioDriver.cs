/*
 * Owns the loaded clips and connects the game to the shared AUDEL instance. Loading builds a clip
 * from a completed path, prepares it and stores it under a new key, which later calls use to play,
 * measure or unload it. Initialize must run before playback and installs the callbacks through
 * which AUDEL reports port changes and media service resets; the driver passes these on to
 * registered handlers. The other part of the class plays the clips stored here on channels.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Plays sounds through <see cref="AUDEL"/>. Each playback has a source of its own.</summary>
/// <param name="masterVolume">
/// A factor for all volumes, which leaves headroom for several sounds at the same time.
/// </param>
public sealed partial class AUDELAudioDriver(float masterVolume = AUDELAudioDriver.DefaultMasterVolume)
    : IChannelAudioDriver
{
    /// <summary>
    /// ANAAudioDriver uses the same factor, so both drivers scale volumes alike by default: 0.5
    /// becomes 0.5 * 0.7 = 0.35.
    /// </summary>
    public const float DefaultMasterVolume = 0.7f;

    readonly Dictionary<int, AUDELUAudioChannel> playingChannels = [];
    readonly Dictionary<int, LoadedAUDELAudio> loadedAudioClips = [];
    readonly List<Action<AudioPortType, int>> deviceChangeHandlerList = [];
    readonly List<Action> mediaServicesWereResetHandlerList = [];
    /// <summary>
    /// Clips and channels count separately, so key 1 can name one of each. Both start at 1 and thus
    /// stay clear of the invalid key, -1.
    /// </summary>
    int clipKeyIssuerIdx = 1;
    int channelKeyIssuerIdx = 1;
    int deviceLatency;
    AudioPortType audioPortType;

    readonly record struct LoadedAUDELAudio(AUDELUAudioClip Clip, bool IsPinned);

    public IMusicDriver CreateMusicDriver() => new AUDELMusicDriver(this);

    public bool Initialize()
    {
        AUDELUAsset.FileSystemProvider = new AUDELUOrrikFileSystemProvider();
        // The handlers are in place before AUDEL starts, so an event raised during its start
        // already reaches this driver. The latency is read only afterwards, when the device is set
        // up.
        AUDEL.Instance.OnAudioPortChangeHandler = OnAudioPortChange;
        AUDEL.Instance.OnMediaServicesWereResetHandler = OnMediaServicesWereReset;
        AUDEL.Instance.Initialize();
        deviceLatency = AUDEL.Instance.GetEstimatedDeviceLatency();
        return true;
    }

    public void Cleanup() => AUDEL.Instance.Cleanup();

    public void Update() => AUDEL.Instance.Update();

    public void Pause() => AUDEL.Instance.Pause();

    public void Resume() => AUDEL.Instance.Resume();

    public void Reset()
    {
        // Clips go first, while AUDEL can still stop its sources. Clearing the channels at the end
        // makes handles from before the reset find nothing.
        UnloadAll();
        AUDEL.Instance.Reset();
        playingChannels.Clear();
    }

    public void RegisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler) =>
        deviceChangeHandlerList.Add(handler);

    /// <summary>
    /// Delegates compare by target and method, so pass the same method on the same object. A
    /// handler that was added twice needs two calls.
    /// </summary>
    public void UnregisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler) =>
        deviceChangeHandlerList.Remove(handler);

    public void RegisterMediaServicesWereResetHandler(Action handler) => mediaServicesWereResetHandlerList.Add(handler);

    public void UnregisterMediaServicesWereResetHandler(Action handler) =>
        mediaServicesWereResetHandlerList.Remove(handler);

    public AudioPortType GetAudioPortType() => audioPortType;

    public int GetDeviceLatency() => deviceLatency;

    public AudioClipHandle LoadInternalAudio(string fileName, AudioLoadType loadType, bool isPinned)
    {
        var clip = CreateClip(fileName, loadType);
        if (clip.PrepareLoad())
            return StoreClip(clip, isPinned);
        Debug.LogError($"AUDELAudioDriver.LoadAudio(): failed! - filename : {fileName}");
        return AudioClipHandle.Invalid;
    }

    public IEnumerator<object?> LoadExternalAudioAsync(
        string bundlePath,
        string audioName,
        AudioLoadType loadType,
        Action<AudioClipHandle> onLoadCallback,
        Action onLoadFailCallback
    )
    {
        var clip = CreateClip(bundlePath, loadType);
        bool loaded = false;
        // The code that runs this routine must finish the nested one before it resumes here,
        // because the result is read right after. If the callback never reports success, the load
        // counts as failed.
        yield return clip.PrepareLoadAsync(success => loaded = success);
        if (loaded)
        {
            onLoadCallback(StoreClip(clip, isPinned: false));
            yield break;
        }
        Debug.LogWarning($"AUDELAudioDriver.LoadAudio(): failed! - filename : {bundlePath}");
        onLoadFailCallback();
    }

    public bool UnloadAudio(AudioClipHandle handle)
    {
        // A pinned clip is refused like an unknown one, and the caller gets false. Only UnloadAll
        // and UnloadClips dispose of pinned clips.
        if (!loadedAudioClips.TryGetValue(handle.Key, out var audio) || audio.IsPinned)
            return false;
        loadedAudioClips.Remove(handle.Key);
        audio.Clip.Dispose();
        return true;
    }

    public void UnloadAll()
    {
        // Sources stop before the clips are disposed of, so that none still plays from a disposed
        // clip. UnloadClips alone skips this step, so its callers must see to it themselves.
        AUDEL.Instance.StopAllSources();
        UnloadClips();
    }

    internal void UnloadClips()
    {
        foreach (var audio in loadedAudioClips.Values)
            audio.Clip.Dispose();
        loadedAudioClips.Clear();
    }

    /// <summary>Returns the length of a clip in seconds, or 0 if the clip is not loaded.</summary>
    internal double GetLength(AudioClipHandle handle) =>
        loadedAudioClips.TryGetValue(handle.Key, out var audio) ? audio.Clip.LengthInSeconds : 0;

    public bool IsClipLoaded(AudioClipHandle handle) => loadedAudioClips.ContainsKey(handle.Key);

    /// <summary>
    /// Returns the complete path of a sound. A path without a root folder refers to the built-in assets; URIs and the
    /// player's own files remain unchanged.
    /// </summary>
    internal static string MakePathType(string bundlePath)
    {
        // The comparison is ordinal and thus case-sensitive. For example, "sfx/tap.wav" matches
        // none of the three tests and gets the built-in folder and a slash in front, while a path
        // containing "://" is returned as it is.
        bool isComplete =
            bundlePath.Contains("://")
            || bundlePath.StartsWith(ContentFolders.Player, StringComparison.Ordinal)
            || bundlePath.StartsWith(ContentFolders.BuiltIn, StringComparison.Ordinal);
        return isComplete ? bundlePath : $"{ContentFolders.BuiltIn}/{bundlePath}";
    }

    static AUDELUAudioClip CreateClip(string path, AudioLoadType loadType) => new(new(MakePathType(path)), loadType);

    AudioClipHandle StoreClip(AUDELUAudioClip clip, bool isPinned)
    {
        loadedAudioClips[clipKeyIssuerIdx] = new(clip, isPinned);
        return new(clipKeyIssuerIdx++);
    }

    void OnAudioPortChange(AUDELAudioPortType type)
    {
        // Both fields are updated before the handlers run, so a handler that calls
        // GetDeviceLatency or GetAudioPortType sees the new values.
        deviceLatency = AUDEL.Instance.GetEstimatedDeviceLatency();
        audioPortType = type switch
        {
            AUDELAudioPortType.BluetoothA2DP or AUDELAudioPortType.BluetoothLE => AudioPortType.Bluetooth,
            AUDELAudioPortType.HDMI or AUDELAudioPortType.AirPlay => AudioPortType.Streaming,
            _ => AudioPortType.Default,
        };
        // The loop runs over a copy because a handler may register or unregister handlers, and
        // changing the list during its own enumeration would throw.
        foreach (var handler in deviceChangeHandlerList.ToArray())
            handler(audioPortType, deviceLatency);
    }

    /// <summary>
    /// Only passes the event on. The driver reloads no clips itself, so that is up to the handlers.
    /// </summary>
    void OnMediaServicesWereReset()
    {
        foreach (var handler in mediaServicesWereResetHandlerList.ToArray())
            handler();
    }
}
