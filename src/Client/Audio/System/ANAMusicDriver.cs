using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Plays music through the low-latency sound functions of phones. The key of a handle is the ID that
/// <see cref="IANAPlugin"/> gives the music.
/// </summary>
public sealed class ANAMusicDriver(IANAPlugin plugin) : NullMusicDriver
{
    const float MillisecondsPerSecond = 1000;

    public override IEnumerator<object?> LoadAsync(
        string bundlePath,
        string audioName,
        AudioLoadType loadType,
        Action<MusicHandle> onLoadCompleteCallback,
        Action onLoadFailCallback
    )
    {
        int? loaded = null;
        plugin.LoadMusic(bundlePath, music => loaded = music);
        while (loaded == null)
            yield return null;
        int id = loaded.Value;
        if (id < 0)
        {
            Debug.LogError($"ANAMDLA Load failed {bundlePath}");
            onLoadFailCallback();
            yield break;
        }
        // Starting music for the first time takes long, so do it now without a sound.
        plugin.SetMusicVolume(id, 0);
        plugin.PlayMusic(id);
        plugin.PauseMusic(id);
        plugin.SeekMusic(id, 0);
        plugin.SetMusicVolume(id, 1);
        Debug.Log($"ANAMDLA MID {id}");
        onLoadCompleteCallback(new(id));
    }

    public override MusicHandle LoadFromAudioClip(AudioClipHandle handle) =>
        throw new NotSupportedException(
            "This driver can't play sound effects as music. Load a file with LoadAsync instead."
        );

    public override void Unload(MusicHandle handle) => plugin.ReleaseMusic(handle.Key);

    public override bool IsPlaying(MusicHandle handle) => plugin.IsMusicPlaying(handle.Key);

    public override void Play(MusicHandle handle, bool looping, float offset)
    {
        plugin.SetMusicLooping(handle.Key, looping);
        plugin.PlayMusic(handle.Key);
        Seek(handle, offset);
    }

    /// <summary>Stops the music and returns to its start. Paused music stays at its position.</summary>
    public override void Stop(MusicHandle handle)
    {
        if (!IsPlaying(handle))
            return;
        plugin.PauseMusic(handle.Key);
        plugin.SeekMusic(handle.Key, 0);
    }

    public override void Pause(MusicHandle handle) => plugin.PauseMusic(handle.Key);

    public override void Resume(MusicHandle handle) => plugin.PlayMusic(handle.Key);

    public override void Seek(MusicHandle handle, float seek) =>
        plugin.SeekMusic(handle.Key, (int)(seek * MillisecondsPerSecond));

    public override void SetVolume(MusicHandle handle, float volume) => plugin.SetMusicVolume(handle.Key, volume);

    public override float GetCurrentPosition(MusicHandle handle) =>
        plugin.GetMusicPosition(handle.Key) / MillisecondsPerSecond;

    public override float GetNormalizedPosition(MusicHandle handle) =>
        Math.Min(1, plugin.GetMusicPosition(handle.Key) / Math.Max(0.00001f, plugin.GetMusicLength(handle.Key)));
}
