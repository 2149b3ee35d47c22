namespace Velmora;

/// <summary>
/// The low-latency sound functions of phones: a pool of streams for short sounds, and players for music. Sounds and
/// music are identified by numbers; negative numbers indicate a failure.
/// </summary>
public interface IANAPlugin
{
    void CreatePool(int streamCount);
    void ReleasePool();

    /// <summary>Loads a short sound and returns its ID.</summary>
    int Load(string path);

    /// <summary>Loads a short sound and calls back with its ID.</summary>
    void LoadAsync(string path, Action<int> loaded);
    void Unload(int soundId);

    /// <summary>Plays a short sound and returns the ID of its stream.</summary>
    int Play(int soundId, float volume, bool loop);
    void SetStreamVolume(int streamId, float volume);
    void PauseAll();
    void ResumeAll();

    /// <summary>Loads music and calls back with its ID.</summary>
    void LoadMusic(string path, Action<int> loaded);
    void ReleaseMusic(int musicId);
    bool IsMusicPlaying(int musicId);

    /// <summary>Starts or continues music at its current position.</summary>
    void PlayMusic(int musicId);
    void PauseMusic(int musicId);
    void SeekMusic(int musicId, int milliseconds);
    void SetMusicLooping(int musicId, bool looping);
    void SetMusicVolume(int musicId, float volume);

    /// <summary>Returns the playback position in milliseconds.</summary>
    int GetMusicPosition(int musicId);

    /// <summary>Returns the length in milliseconds.</summary>
    int GetMusicLength(int musicId);
}
