using Orrik.Host;

namespace Velmora;

public enum MoviePlayState
{
    STOPPED = 101,
    PLAYING,
    PAUSED,
    END,
}

public delegate void OnMovieStateCallback(IMovieController movie, MoviePlayState state);

/// <summary>
/// Shows films over the whole window, or only hands their picture out. They go on while the program has no focus.
/// </summary>
/// <param name="seekOffset">The second at which the film begins.</param>
/// <param name="stateCallback">Told when it plays, and when it is over.</param>
/// <param name="clip">The film itself, whatever the path says.</param>
public sealed class HostMovieController(
    double seekOffset = 0,
    OnMovieStateCallback? stateCallback = null,
    Film? clip = null
) : MovieController
{
    public override MovieDriverType DriverType => MovieDriverType.HOST;

    protected override bool OpensImmediately => clip != null || base.OpensImmediately;
    protected override double StartSeconds => seekOffset;

    protected override bool FillsWindow(MovieRenderType type) =>
        type is MovieRenderType.CameraFarPlane or MovieRenderType.CameraNearPlane;

    protected override Film? FindMovie(string path) => clip ?? base.FindMovie(path);

    protected override void OnStarted() => stateCallback?.Invoke(this, MoviePlayState.PLAYING);

    protected override void OnEnded()
    {
        base.OnEnded();
        if (!Playing)
            stateCallback?.Invoke(this, MoviePlayState.END);
    }
}
