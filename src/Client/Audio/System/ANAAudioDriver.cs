/*
 * Loads sound effects through the plugin and plays them by file ID. Loading stores each ID under a
 * key of the driver's own, and playing or unloading a clip looks that key up again. Channel
 * handles work differently: their key is the value that the plugin returned from Play, so
 * SetVolume passes it on without a lookup. The music driver made here shares the same plugin
 * instance.
 */
using Orrik.Foundation;

namespace Velmora;

/// <summary>Plays sound effects through the low-latency sound functions of phones.</summary>
public sealed class ANAAudioDriver(IANAPlugin plugin) : NullAudioDriver
{
    const int StreamCount = 16;

    readonly Dictionary<int, LoadedANAAudio> loadedAudioClips = [];
    int nextKey = 1;

    readonly record struct LoadedANAAudio(int Fid, bool IsPinned);

    public override IMusicDriver CreateMusicDriver() => new ANAMusicDriver(plugin);

    public override bool Initialize()
    {
        plugin.CreatePool(StreamCount);
        return true;
    }

    public override void Cleanup() => plugin.ReleasePool();

    public override void Pause() => plugin.PauseAll();

    public override void Resume() => plugin.ResumeAll();

    public override AudioClipHandle LoadInternalAudio(string fileName, AudioLoadType loadType, bool isPinned) =>
        StoreClip(plugin.Load(fileName), isPinned);

    public override IEnumerator<object?> LoadExternalAudioAsync(
        string bundlePath,
        string audioName,
        AudioLoadType loadType,
        Action<AudioClipHandle> onLoadCallback,
        Action onLoadFailCallback
    )
    {
        // Null means that the callback has not run yet, so the routine yields until it has. A
        // negative number then means failure, while 0 counts as a loaded file.
        int? file = null;
        plugin.LoadAsync(bundlePath, loaded => file = loaded);
        while (file == null)
            yield return null;
        if (file < 0)
        {
            Debug.LogError($"ANAADLEAA Load failed {bundlePath}");
            onLoadFailCallback();
        }
        else
        {
            onLoadCallback(StoreClip(file.Value, isPinned: false));
        }
    }

    public override bool UnloadAudio(AudioClipHandle handle)
    {
        // Pinned clips stay loaded and give false, just like unknown keys. UnloadAll releases them
        // too.
        if (!loadedAudioClips.TryGetValue(handle.Key, out var audio) || audio.IsPinned)
            return false;
        plugin.Unload(audio.Fid);
        return loadedAudioClips.Remove(handle.Key);
    }

    public override void UnloadAll()
    {
        foreach (var audio in loadedAudioClips.Values)
            plugin.Unload(audio.Fid);
        loadedAudioClips.Clear();
    }

    public override bool IsClipLoaded(AudioClipHandle handle) => loadedAudioClips.ContainsKey(handle.Key);

    /// <summary>
    /// Pan and seek have no effect here. A volume of 0.5 reaches the plugin as 0.5 * 0.7 = 0.35.
    /// </summary>
    public override AudioChannelHandle Play(AudioClipHandle handle, float volume, float pan, float seek, bool loop) =>
        loadedAudioClips.TryGetValue(handle.Key, out var audio)
            ? new(plugin.Play(audio.Fid, volume * AUDELAudioDriver.DefaultMasterVolume, loop))
            : AudioChannelHandle.Invalid;

    public override void SetVolume(AudioChannelHandle handle, float volume) =>
        plugin.SetStreamVolume(handle.Key, volume * AUDELAudioDriver.DefaultMasterVolume);

    AudioClipHandle StoreClip(int file, bool isPinned)
    {
        if (file < 0)
            return AudioClipHandle.Invalid;
        // Keys count up from 1 and UnloadAll does not restart them, so an old handle does not find
        // a later clip.
        loadedAudioClips[nextKey] = new(file, isPinned);
        return new(nextKey++);
    }
}
