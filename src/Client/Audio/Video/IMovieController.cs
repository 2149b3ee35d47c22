namespace Velmora;

/// <summary>Plays one film, without its sound.</summary>
public interface IMovieController : IDisposable
{
    MovieDriverType DriverType { get; }
    void Play();
    void Stop();
    void Pause();
    void Resume();
    bool Playing { get; }
    bool Paused { get; }

    /// <summary>In seconds.</summary>
    double Time { get; set; }

    /// <summary>A fraction of the length, 0 to 1.</summary>
    double NormalizedTime { get; set; }
    bool Looping { get; set; }
    bool IsPrepared { get; }
}

/// <summary>What screens drive a film with.</summary>
public interface IMovieController2 : IMovieController
{
    /// <summary>Takes the setting over, before all else.</summary>
    void Initialize(MoviePlayerSetting setting);

    /// <summary>The program goes to the background.</summary>
    void OnAppPause();
    void OnAppUnpause();
    void Rewind();

    /// <summary>Lets the film go. The controller is of no use any more.</summary>
    void Close();

    /// <summary>The film to play: a full path or an address.</summary>
    void SetVideoClip(string path);

    /// <summary>Shows or hides the picture; the film goes on.</summary>
    void SetVisible(bool visible);

    /// <summary>In seconds.</summary>
    double Duration { get; }
}
