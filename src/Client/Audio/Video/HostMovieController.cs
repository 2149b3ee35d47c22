using Orrik.Host;

namespace Velmora;

/// <summary>The states that are reported to an <see cref="OnMovieStateCallback"/>.</summary>
public enum MoviePlayState
{
    STOPPED = 101,
    PLAYING,
    PAUSED,
    END,
}

/// <summary>Called when a film starts or ends.</summary>
public delegate void OnMovieStateCallback(IMovieController movie, MoviePlayState state);

/// <summary>
/// Plays films over the whole window, or only provides their frames as a texture. They continue while the program has
/// no focus.
/// </summary>
/// <param name="seekOffset">The start position in seconds.</param>
/// <param name="stateCallback">Called when the film starts or ends.</param>
/// <param name="clip">A film to play instead of the file.</param>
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
