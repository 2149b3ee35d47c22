/*
 * Maps plain numbers onto one AUDELAudioDriver: the ID of a sound or piece of music is the key of
 * its clip handle, and the ID of a stream is the key of its channel handle. Short sounds are
 * remembered in streams only so that they can be paused, resumed and stopped together. Music gets
 * an entry in musics once it has loaded, and PlayMusic reads the volume, looping and last voice
 * from there.
 */
using Orrik.Foundation;

namespace Velmora;

/// <summary>Does with the program's own output what phones have a part of their own for.</summary>
public sealed class ClipANAPlugin : IANAPlugin
{
    readonly AUDELAudioDriver sounds = new(masterVolume: 1);
    readonly Dictionary<int, Music> musics = [];
    readonly HashSet<AudioChannelHandle> streams = [];

    sealed class Music(AudioClipHandle clip)
    {
        public readonly AudioClipHandle Clip = clip;
        public AudioChannelHandle Voice = AudioChannelHandle.Invalid;
        public float Volume = 1;
        public bool Looping;
    }

    /// <summary>Streams are made as they are needed.</summary>
    public void MakePool(int count) { }

    /// <summary>
    /// Music is not in this set, so its voices keep playing.
    /// </summary>
    public void ReleasePool()
    {
        foreach (var stream in streams)
            sounds.StopChannel(stream);
        streams.Clear();
    }

    public int Load(string path) => sounds.LoadInternalAudio(path, AudioLoadType.Normal, isPinned: false).Key;

    public void LoadAsync(string path, Action<int> loaded) => Load(path, AudioLoadType.Normal, loaded);

    public void Unload(int file) => sounds.UnloadAudio(new(file));

    public int Play(int file, float volume, bool loop)
    {
        // Forgets streams that have ended, as the set would otherwise grow with each sound. The
        // second check keeps paused streams, which ResumeAll still has to reach.
        streams.RemoveWhere(stream => !sounds.IsPlaying(stream) && !sounds.IsPaused(stream));
        var stream = sounds.Play(new(file), volume, pan: 0, seek: 0, loop);
        streams.Add(stream);
        return stream.Key;
    }

    public void SetStreamVolume(int stream, float volume) => sounds.SetVolume(new(stream), volume);

    public void PauseAll()
    {
        foreach (var stream in streams)
            sounds.PauseChannel(stream);
    }

    public void ResumeAll()
    {
        foreach (var stream in streams)
            sounds.ResumeChannel(stream);
    }

    public void LoadMusic(string path, Action<int> loaded) =>
        Load(
            path,
            AudioLoadType.Streaming,
            file =>
            {
                // The entry has to exist before the callback runs, because the callback may start
                // the music at once. A negative number means failure: it gets no entry but is
                // still reported.
                if (file >= 0)
                    musics[file] = new(new(file));
                loaded(file);
            }
        );

    public void ReleaseMusic(int music)
    {
        if (!musics.Remove(music, out var released))
            return;
        sounds.StopChannel(released.Voice);
        sounds.UnloadAudio(released.Clip);
    }

    public void PlayMusic(int music)
    {
        if (!musics.TryGetValue(music, out var played))
            return;
        // The position is read before anything restarts, so paused music continues where it was.
        // If the old voice is gone, PlayOnChannel returns false and a new voice takes its place in
        // the entry.
        float position = sounds.GetChannelPlayingPosition(played.Voice);
        if (!sounds.PlayOnChannel(played.Voice, played.Clip, played.Volume, position, played.Looping))
            played.Voice = sounds.PlayMusic(played.Clip, played.Volume, position, played.Looping);
    }

    /// <summary>
    /// This is only stored and takes effect at the next PlayMusic, whereas a new volume also goes
    /// to the current voice.
    /// </summary>
    public void SetMusicLooping(int music, bool looping) => musics.GetValueOrDefault(music)?.Looping = looping;

    public void SetMusicVolume(int music, float volume)
    {
        musics.GetValueOrDefault(music)?.Volume = volume;
        sounds.SetVolume(VoiceOf(music), volume);
    }

    public bool IsMusicPlaying(int music) => sounds.IsPlaying(VoiceOf(music));

    public void PauseMusic(int music) => sounds.PauseChannel(VoiceOf(music));

    public void SeekMusic(int music, int milliseconds) => sounds.SeekChannel(VoiceOf(music), milliseconds / 1000f);

    public int GetMusicPosition(int music) => (int)MathF.Round(sounds.GetChannelPlayingPosition(VoiceOf(music)) * 1000);

    /// <summary>
    /// The fraction is cut off here but rounded in GetMusicPosition: 1.9996 seconds give a length
    /// of 1999 but a position of 2000.
    /// </summary>
    public int GetMusicLength(int music) =>
        musics.TryGetValue(music, out var found) ? (int)(sounds.LengthOf(found.Clip) * 1000) : 0;

    void Load(string path, AudioLoadType loadType, Action<int> loaded) =>
        RoutineTaskManager.AddTask(
            sounds.LoadExternalAudioAsync(
                path,
                "",
                loadType,
                clip => loaded(clip.Key),
                () => loaded(AudioClipHandle.Invalid.Key)
            )
        );

    AudioChannelHandle VoiceOf(int music) => musics.GetValueOrDefault(music)?.Voice ?? AudioChannelHandle.Invalid;
}
