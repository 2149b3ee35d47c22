/*
 * Serves short sounds and music from one AUDELAudioDriver by passing the keys of its handles out
 * as IDs and wrapping them in handles again when they come back. Short sounds run on streams,
 * which are tracked as a group for PauseAll, ResumeAll and ReleasePool. Music has to be loaded
 * with LoadMusic first, which creates the entry that the other music methods look up. That entry
 * outlives the channel, so settings and channel can be reused each time PlayMusic is called.
 */
using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Implements the low-latency sound functions of phones on computers, with <see cref="AUDELAudioDriver"/>.
/// </summary>
public sealed class DesktopANAPlugin : IANAPlugin
{
    readonly AUDELAudioDriver driver = new(masterVolume: 1);
    readonly Dictionary<int, Music> musicById = [];
    readonly HashSet<AudioChannelHandle> streams = [];

    /// <summary>
    /// Keeps the settings of one piece, because volume and looping can be set before there is a
    /// channel to apply them to.
    /// </summary>
    sealed class Music(AudioClipHandle clip)
    {
        public readonly AudioClipHandle Clip = clip;
        public AudioChannelHandle Channel = AudioChannelHandle.Invalid;
        public float Volume = 1;
        public bool Looping;
    }

    /// <summary>Does nothing, because streams are created when they are needed.</summary>
    public void CreatePool(int streamCount) { }

    public void ReleasePool()
    {
        foreach (var stream in streams)
            driver.StopChannel(stream);
        streams.Clear();
    }

    public int Load(string path) => driver.LoadInternalAudio(path, AudioLoadType.Normal, isPinned: false).Key;

    public void LoadAsync(string path, Action<int> loaded) => Load(path, AudioLoadType.Normal, loaded);

    public void Unload(int soundId) => driver.UnloadAudio(new(soundId));

    public int Play(int soundId, float volume, bool loop)
    {
        // Ended streams are removed only here, so the set can hold some until the next sound
        // plays. Paused ones stay, or ResumeAll would miss them.
        streams.RemoveWhere(stream => !driver.IsPlaying(stream) && !driver.IsPaused(stream));
        var stream = driver.Play(new(soundId), volume, pan: 0, seek: 0, loop);
        streams.Add(stream);
        return stream.Key;
    }

    public void SetStreamVolume(int streamId, float volume) => driver.SetVolume(new(streamId), volume);

    public void PauseAll()
    {
        foreach (var stream in streams)
            driver.PauseChannel(stream);
    }

    public void ResumeAll()
    {
        foreach (var stream in streams)
            driver.ResumeChannel(stream);
    }

    public void LoadMusic(string path, Action<int> loaded) =>
        Load(
            path,
            AudioLoadType.Streaming,
            id =>
            {
                // Registered before the callback, which can therefore use the ID immediately.
                // Failed loads have a negative ID and leave no entry.
                if (id >= 0)
                    musicById[id] = new Music(new(id));
                loaded(id);
            }
        );

    public void ReleaseMusic(int musicId)
    {
        // Taking the entry out first makes a second release of the same ID do nothing.
        if (!musicById.Remove(musicId, out var music))
            return;
        driver.StopChannel(music.Channel);
        driver.UnloadAudio(music.Clip);
    }

    public void PlayMusic(int musicId)
    {
        if (!musicById.TryGetValue(musicId, out var music))
            return;
        // Starting and continuing are the same operation: the position of the old channel becomes
        // the start position, whether that channel is reused or replaced.
        float position = driver.GetChannelPlayingPosition(music.Channel);
        if (!driver.PlayOnChannel(music.Channel, music.Clip, music.Volume, position, music.Looping))
            music.Channel = driver.PlayMusic(music.Clip, music.Volume, position, music.Looping);
    }

    public void SetMusicLooping(int musicId, bool looping) => musicById.GetValueOrDefault(musicId)?.Looping = looping;

    public void SetMusicVolume(int musicId, float volume)
    {
        musicById.GetValueOrDefault(musicId)?.Volume = volume;
        driver.SetVolume(GetChannel(musicId), volume);
    }

    public bool IsMusicPlaying(int musicId) => driver.IsPlaying(GetChannel(musicId));

    public void PauseMusic(int musicId) => driver.PauseChannel(GetChannel(musicId));

    public void SeekMusic(int musicId, int milliseconds) =>
        driver.SeekChannel(GetChannel(musicId), milliseconds / 1000f);

    /// <summary>
    /// Seconds become the nearest whole millisecond, so 1.2346 gives 1235.
    /// </summary>
    public int GetMusicPosition(int musicId) =>
        (int)MathF.Round(driver.GetChannelPlayingPosition(GetChannel(musicId)) * 1000);

    public int GetMusicLength(int musicId) =>
        musicById.TryGetValue(musicId, out var music) ? (int)(driver.GetLength(music.Clip) * 1000) : 0;

    /// <summary>
    /// Joins the two outcomes of the driver's routine in one callback, with the key of the invalid
    /// handle standing for failure.
    /// </summary>
    void Load(string path, AudioLoadType loadType, Action<int> loaded) =>
        RoutineTaskManager.AddTask(
            driver.LoadExternalAudioAsync(
                path,
                "",
                loadType,
                clip => loaded(clip.Key),
                () => loaded(AudioClipHandle.Invalid.Key)
            )
        );

    /// <summary>
    /// Yields the invalid handle for unknown IDs and for music that has not been played yet, so
    /// callers need no check of their own.
    /// </summary>
    AudioChannelHandle GetChannel(int musicId) =>
        musicById.GetValueOrDefault(musicId)?.Channel ?? AudioChannelHandle.Invalid;
}
