using Orrik.Host;

namespace Velmora;

/// <summary>The types of film players.</summary>
public enum MovieDriverType
{
    NULL,
    HOST,
    GPUV,
    PLUGIN,
    EMT,
}

/// <summary>Where a film is shown: behind the scene, in front of it, or only as a texture that others show.</summary>
public enum MovieRenderType
{
    CameraFarPlane,
    CameraNearPlane,
    MaterialOverride,
    Quad,
}

/// <summary>How a film is fitted to the window.</summary>
public enum MovieAspectRatio
{
    FitVertically = 1,
    FitHorizontally,
    FitInside,
    FitOutside,
    Stretch,
}

/// <summary>The settings of a film, with callbacks that receive its controller.</summary>
public sealed class MoviePlayerSetting
{
    public MovieAspectRatio AspectRatio { get; set; } = MovieAspectRatio.FitHorizontally;
    public MovieRenderType RenderType { get; set; }

    /// <summary>Where the film is shown instead of the window.</summary>
    public AttachTarget? AttachTarget { get; set; }

    /// <summary>Whether the film is opened as soon as its path is set.</summary>
    public bool AutoOpen { get; set; } = true;

    /// <summary>Whether the film plays as soon as it is ready.</summary>
    public bool AutoStart { get; set; } = true;

    /// <summary>Whether frames are skipped when decoding is too slow.</summary>
    public bool SkipOnFrameDrop { get; set; } = true;
    public bool Looping { get; set; } = true;
    public float PlayingSpeed { get; set; } = 1;
    public bool AdvancedOverride { get; set; }
    public bool AdvancedUseYUV { get; set; }

    /// <summary>Called once, when the film is ready or can't be played.</summary>
    public Action<IMovieController2>? OnPrepareCompleted { get; set; }

    /// <summary>Called when the first frame is shown.</summary>
    public Action<IMovieController2>? OnFirstFrameReady { get; set; }

    /// <summary>Called each time the film reaches its end. If it can't be played, called once immediately.</summary>
    public Action<IMovieController2>? OnLoopPointReached { get; set; }
}

/// <summary>Something other than the window that can show a film.</summary>
public abstract class AttachTarget;

/// <summary>Shows a film in a widget.</summary>
public sealed class AttachToWidgetTexture(Image targetTexture) : AttachTarget
{
    public Image TargetTexture { get; } = targetTexture;
}
