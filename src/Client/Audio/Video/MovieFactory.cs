using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Creates film controllers.</summary>
public static class MovieFactory
{
    /// <summary>The film players that a screen can request.</summary>
    public enum SelectMode
    {
        AUTO,
        PREFER_HOST,
        PREFER_GPUV,
        PREFER_PLUGIN,
        PREFER_EMT,
    }

    /// <summary>Returns the player that is used instead of the requested one.</summary>
    public static SelectMode ArrangePlayerType(SelectMode backendType, string videoSourcePath) =>
        backendType switch
        {
            SelectMode.AUTO or SelectMode.PREFER_GPUV => videoSourcePath.EndsWith(".webm", StringComparison.Ordinal)
                ? SelectMode.PREFER_HOST
                : SelectMode.PREFER_PLUGIN,
            SelectMode.PREFER_EMT => SelectMode.PREFER_HOST,
            _ => backendType,
        };

    /// <summary>
    /// Creates a controller for a film from the built-in assets. With the default settings, the film starts immediately
    /// and plays in a loop.
    /// </summary>
    public static IMovieController2 CreateVideo(
        SelectMode backendType,
        string videoSourcePath,
        MoviePlayerSetting setting
    )
    {
        IMovieController2 controller = ArrangePlayerType(backendType, videoSourcePath) switch
        {
            SelectMode.PREFER_HOST => new HostMovieController(),
            SelectMode.PREFER_PLUGIN => new PluginMovieController(),
            _ => new NullMovieController(),
        };
        controller.Initialize(setting);
        controller.SetVideoClip(Path.Combine(ContentFolders.BuiltIn, videoSourcePath));
        return controller;
    }

    /// <summary>Creates a controller that shows a film over the whole window, behind everything else.</summary>
    /// <param name="uri">The path or URI of the film.</param>
    /// <param name="seekOffset">The start position in seconds.</param>
    public static IMovieController Create(
        SelectMode mode,
        string uri,
        bool autoStart,
        bool looping,
        double seekOffset,
        OnMovieStateCallback? stateCallback
    )
    {
        if (mode is not (SelectMode.PREFER_HOST or SelectMode.PREFER_GPUV))
            throw new NotImplementedException(
                $"There is no film player for {mode}. Use {SelectMode.PREFER_HOST} instead."
            );
        var controller = new HostMovieController(seekOffset, stateCallback);
        controller.Initialize(
            new()
            {
                AutoStart = autoStart,
                Looping = looping,
                AspectRatio = MovieAspectRatio.Stretch,
            }
        );
        controller.SetVideoClip(uri);
        return controller;
    }

    /// <summary>Creates a controller for a film that is already in memory.</summary>
    /// <param name="seekOffset">The start position in seconds.</param>
    public static IMovieController Create(
        SelectMode mode,
        MoviePlayerSetting setting,
        Film clip,
        double seekOffset,
        OnMovieStateCallback? stateCallback
    )
    {
        if (mode != SelectMode.PREFER_HOST)
            throw new NotSupportedException(
                $"{mode} can't play films from memory. Use {SelectMode.PREFER_HOST} instead."
            );
        var controller = new HostMovieController(seekOffset, stateCallback, clip);
        controller.Initialize(setting);
        controller.SetVideoClip("from memory");
        return controller;
    }
}
