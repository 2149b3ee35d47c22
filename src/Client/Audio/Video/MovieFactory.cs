using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Makes controllers for films.</summary>
public static class MovieFactory
{
    /// <summary>What a screen would like to play its film with.</summary>
    public enum SelectMode
    {
        AUTO,
        PREFER_HOST,
        PREFER_GPUV,
        PREFER_PLUGIN,
        PREFER_EMT,
    }

    public static SelectMode ArrangePlayerType(SelectMode backendType, string videoSourcePath) =>
        backendType switch
        {
            SelectMode.AUTO or SelectMode.PREFER_GPUV => videoSourcePath.EndsWith(".webm")
                ? SelectMode.PREFER_HOST
                : SelectMode.PREFER_PLUGIN,
            SelectMode.PREFER_EMT => SelectMode.PREFER_HOST,
            _ => backendType,
        };

    /// <summary>
    /// A controller for a film among the built-in assets. With the usual setting it opens the film at once and plays it
    /// over and over.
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

    /// <summary>Fills the window, behind all else, with the film of an address.</summary>
    /// <param name="seekOffset">The second at which it begins.</param>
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
            throw new NotImplementedException($"There is no film player {mode}.");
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

    /// <summary>The same for a film that is here already.</summary>
    public static IMovieController Create(
        SelectMode mode,
        MoviePlayerSetting setting,
        Film clip,
        double seekOffset,
        OnMovieStateCallback? stateCallback
    )
    {
        if (mode != SelectMode.PREFER_HOST)
            throw new NotSupportedException($"The film player {mode} takes no films from memory.");
        var controller = new HostMovieController(seekOffset, stateCallback, clip);
        controller.Initialize(setting);
        controller.SetVideoClip("from memory");
        return controller;
    }
}
