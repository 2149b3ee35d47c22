using Orrik.Host;

namespace Velmora;

/// <summary>Plays nothing. Reports every film as prepared and finished in the next frame.</summary>
public sealed class NullMovieController : IMovieController2
{
    MoviePlayerSetting setting = new();
    bool closed;

    public MovieDriverType DriverType => MovieDriverType.NULL;
    public bool Playing => false;
    public bool Paused => false;
    public double Time { get; set; }
    public double NormalizedTime { get; set; }
    public bool Looping { get; set; }
    public bool IsPrepared => false;
    public double Duration => 0;

    public void Initialize(MoviePlayerSetting newSetting) => setting = newSetting;

    public void SetVideoClip(string path) =>
        MainThread.Post(() =>
        {
            if (closed)
                return;
            setting.OnPrepareCompleted?.Invoke(this);
            if (!closed)
                setting.OnLoopPointReached?.Invoke(this);
        });

    public void Play() { }

    public void Stop() { }

    public void Pause() { }

    public void Resume() { }

    public void Rewind() { }

    public void SetVisible(bool visible) { }

    public void OnAppPause() { }

    public void OnAppUnpause() { }

    public void Close() => closed = true;

    public void Dispose() => closed = true;
}
