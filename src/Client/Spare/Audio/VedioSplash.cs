/*
 * Creates a movie player for the video at path when the component starts, so path must be set
 * before then; the player closes itself when the video ends, and destroying the component closes
 * it in any case.
 */
using Orrik.Host;

namespace Velmora;

/// <summary>Plays a video in front of everything else when its scene starts.</summary>
public sealed class VedioSplash : Component
{
    IMovieController2? movie;

    public string path { get; set; } = "";

    protected override void Started() =>
        movie = MovieFactory.CreateVideo(
            MovieFactory.SelectMode.AUTO,
            path,
            new()
            {
                RenderType = MovieRenderType.CameraNearPlane,
                AspectRatio = MovieAspectRatio.FitInside,
                Looping = false,
                OnLoopPointReached = static controller => controller.Close(),
            }
        );

    protected override void Destroyed() => movie?.Close();
}
