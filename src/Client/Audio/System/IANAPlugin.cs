namespace Velmora;

/// <summary>
/// A phone's own quick sound: a pool of short sounds, and players for music. Numbers below 0 mean failure.
/// </summary>
public interface IANAPlugin
{
    void MakePool(int streams);
    void ReleasePool();
    int Load(string path);

    /// <summary>Tells the number once the sound is there.</summary>
    void LoadAsync(string path, Action<int> loaded);
    void Unload(int file);

    /// <summary>Answers the number of the stream.</summary>
    int Play(int file, float volume, bool loop);
    void SetStreamVolume(int stream, float volume);
    void PauseAll();
    void ResumeAll();

    void LoadMusic(string path, Action<int> loaded);
    void ReleaseMusic(int music);
    bool IsMusicPlaying(int music);

    /// <summary>From where it is.</summary>
    void PlayMusic(int music);
    void PauseMusic(int music);
    void SeekMusic(int music, int milliseconds);
    void SetMusicLooping(int music, bool looping);
    void SetMusicVolume(int music, float volume);
    int GetMusicPosition(int music);
    int GetMusicLength(int music);
}
