namespace Velmora;

/// <summary>
/// A phone's own quick sound: a pool of short sounds, and players for music. Numbers below 0 mean failure.
/// </summary>
public interface IANAPlugin
{
    void CreatePool(int streamCount);
    void ReleasePool();
    int Load(string path);

    /// <summary>Tells the number once the sound is there.</summary>
    void LoadAsync(string path, Action<int> loaded);
    void Unload(int soundId);

    /// <summary>Answers the number of the stream.</summary>
    int Play(int soundId, float volume, bool loop);
    void SetStreamVolume(int streamId, float volume);
    void PauseAll();
    void ResumeAll();

    void LoadMusic(string path, Action<int> loaded);
    void ReleaseMusic(int musicId);
    bool IsMusicPlaying(int musicId);

    /// <summary>From where it is.</summary>
    void PlayMusic(int musicId);
    void PauseMusic(int musicId);
    void SeekMusic(int musicId, int milliseconds);
    void SetMusicLooping(int musicId, bool looping);
    void SetMusicVolume(int musicId, float volume);
    int GetMusicPosition(int musicId);
    int GetMusicLength(int musicId);
}
