using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Plays a film in the layout of a screen. The film pauses while the program is in the background, and closes with its
/// scene.
/// </summary>
public sealed class VL2VideoController : Component
{
    static readonly List<VL2VideoController> videos = [];

    IMovieController2? movie;
    bool isAppPaused;

    public MovieFactory.SelectMode backendType { get; set; }

    /// <summary>The path of the film below the built-in assets.</summary>
    public string videoSourcePath { get; set; } = "";

    /// <summary>Whether the film is opened when this component is created.</summary>
    public bool autoOpen { get; set; } = true;
    public bool autoStart { get; set; } = true;
    public MovieRenderType renderType { get; set; }
    public MovieAspectRatio aspectRatio { get; set; } = MovieAspectRatio.FitHorizontally;
    public bool isLooping { get; set; }

    /// <summary>Where the film is shown instead of the window.</summary>
    public VL2VideoApplier? applier { get; set; }

    public HandlerList PrepareCompletedEvent { get; } = new();
    public HandlerList FirstFrameReadyEvent { get; } = new();
    public HandlerList LoopEndPointReachedEvent { get; } = new();

    /// <summary>The length in seconds, or 0 if no film is open.</summary>
    public double Duration => movie?.Duration ?? 0;
    public bool Playing => movie is { Playing: true };
    public bool Paused => movie is { Paused: true };

    /// <summary>Closes the films of all layouts. They can be opened again.</summary>
    public static void CloseAll()
    {
        Debug.Log($"Closing all {videos.Count} videos");
        foreach (var video in videos)
            video.Close();
    }

    public void Open() => movie ??= CreateVideo();

    public void Close()
    {
        movie?.Close();
        movie = null;
    }

    /// <summary>Selects the film for the next <see cref="Open"/>. Ignores an empty path.</summary>
    public void SetVideoClip(string sourcePath)
    {
        if (sourcePath != "")
            videoSourcePath = sourcePath;
    }

    public void SetLooping(bool looping)
    {
        isLooping = looping;
        movie?.Looping = looping;
    }

    public void Play()
    {
        movie?.SetVisible(true);
        movie?.Play();
    }

    public void Stop()
    {
        movie?.Stop();
        movie?.SetVisible(false);
    }

    public void Pause()
    {
        movie?.Pause();
        movie?.SetVisible(false);
    }

    public void Resume()
    {
        movie?.SetVisible(true);
        movie?.Resume();
    }

    public void Rewind() => movie?.Rewind();

    protected override void Created()
    {
        videos.Add(this);
        if (GameHost.Current is { } host)
        {
            host.Paused += SetAppPaused;
            host.Focused += OnFocus;
        }
        if (autoOpen)
            Open();
    }

    protected override void Destroyed()
    {
        Close();
        videos.Remove(this);
        if (GameHost.Current is not { } host)
            return;
        host.Paused -= SetAppPaused;
        host.Focused -= OnFocus;
    }

    IMovieController2 CreateVideo() =>
        MovieFactory.CreateVideo(
            backendType,
            videoSourcePath,
            new()
            {
                AutoOpen = autoOpen,
                AutoStart = autoStart,
                Looping = isLooping,
                RenderType = renderType,
                AspectRatio = aspectRatio,
                AttachTarget = applier is VL2VideoApplyToWidget { TargetTexture: { } texture }
                    ? new AttachToWidgetTexture(texture)
                    : null,
                OnPrepareCompleted = _ => PrepareCompletedEvent.Run(this),
                OnFirstFrameReady = _ => FirstFrameReadyEvent.Run(this),
                OnLoopPointReached = _ => LoopEndPointReachedEvent.Run(this),
            }
        );

    void OnFocus(bool hasFocus) => SetAppPaused(!hasFocus);

    void SetAppPaused(bool pause)
    {
        if (pause == isAppPaused)
            return;
        isAppPaused = pause;
        if (pause)
            movie?.OnAppPause();
        else
            movie?.OnAppUnpause();
    }
}
