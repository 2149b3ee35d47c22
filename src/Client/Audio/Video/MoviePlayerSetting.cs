using Orrik.Host;

namespace Velmora;

public enum MovieDriverType
{
    NULL,
    HOST,
    GPUV,
    PLUGIN,
    EMT,
}

/// <summary>Where the picture is drawn: behind the scene, over it, or by others.</summary>
public enum MovieRenderType
{
    CameraFarPlane,
    CameraNearPlane,
    MaterialOverride,
    Quad,
}

/// <summary>How the picture is fitted to the screen.</summary>
public enum MovieAspectRatio
{
    FitVertically = 1,
    FitHorizontally,
    FitInside,
    FitOutside,
    Stretch,
}

/// <summary>How a film is shown. The controller keeps it, and tells the callbacks about itself.</summary>
public sealed class MoviePlayerSetting
{
    public MovieAspectRatio AspectRatio { get; set; } = MovieAspectRatio.FitHorizontally;
    public MovieRenderType RenderType { get; set; }

    /// <summary>Where the picture goes in place of the screen.</summary>
    public AttachTarget? AttachTarget { get; set; }

    /// <summary>Opens the film as soon as it is named.</summary>
    public bool AutoOpen { get; set; } = true;

    /// <summary>Plays as soon as the film is ready.</summary>
    public bool AutoStart { get; set; } = true;

    /// <summary>Leaves pictures out to keep time.</summary>
    public bool SkipOnFrameDrop { get; set; } = true;
    public bool Looping { get; set; } = true;
    public float PlayingSpeed { get; set; } = 1;
    public bool AdvancedOverride { get; set; }
    public bool AdvancedUseYUV { get; set; }

    /// <summary>The film is ready. Comes once, also for one that can't be played.</summary>
    public Action<IMovieController2>? OnPrepareCompleted { get; set; }
    public Action<IMovieController2>? OnFirstFrameReady { get; set; }

    /// <summary>The end was reached. Comes once, at once, for a film that can't be played.</summary>
    public Action<IMovieController2>? OnLoopPointReached { get; set; }
}

/// <summary>A place for the picture other than the screen.</summary>
public abstract class AttachTarget;

/// <summary>Shows the film inside a widget.</summary>
public sealed class AttachToWidgetTexture(Image targetTexture) : AttachTarget
{
    public Image TargetTexture { get; } = targetTexture;
}
