namespace Velmora;

/// <summary>Plays a film without sound.</summary>
public interface IMovieController : IDisposable
{
    MovieDriverType DriverType { get; }
    void Play();
    void Stop();
    void Pause();
    void Resume();
    bool Playing { get; }
    bool Paused { get; }

    /// <summary>The playback position in seconds.</summary>
    double Time { get; set; }

    /// <summary>The playback position as a fraction of the length, from 0 to 1.</summary>
    double NormalizedTime { get; set; }
    bool Looping { get; set; }
    bool IsPrepared { get; }
}

/// <summary>A film controller with the methods that screens need.</summary>
public interface IMovieController2 : IMovieController
{
    /// <summary>Creates the player. Has to be called before all other methods.</summary>
    void Initialize(MoviePlayerSetting setting);

    /// <summary>Called when the program moves to the background.</summary>
    void OnAppPause();
    void OnAppUnpause();
    void Rewind();

    /// <summary>Closes the film. The controller can't be used afterwards.</summary>
    void Close();

    /// <summary>Selects the film, by a complete path or a URI.</summary>
    void SetVideoClip(string path);

    /// <summary>Shows or hides the film, which continues to play.</summary>
    void SetVisible(bool visible);

    /// <summary>The length in seconds.</summary>
    double Duration { get; }
}
