using Velmora.Data;

namespace Velmora;

/// <summary>Makes controllers for films.</summary>
public static class MovieFactory
{
    /// <summary>What a screen would like to play its film with.</summary>
    public enum SelectMode { AUTO, PREFER_HOST, PREFER_GPUV, PREFER_PLUGIN, PREFER_EMT }

    public static SelectMode ArrangePlayerType(SelectMode backendType, string videoSourcePath) => backendType switch
    {
        SelectMode.AUTO or SelectMode.PREFER_GPUV => videoSourcePath.EndsWith(".webm") ? SelectMode.PREFER_HOST : SelectMode.PREFER_PLUGIN,
        SelectMode.PREFER_EMT => SelectMode.PREFER_HOST,
        _ => backendType,
    };

    /// <summary>A controller for a film among the built-in assets. With the usual setting it opens the film at once and plays it over and over.</summary>
    public static IMovieController2 CreateVideo(SelectMode backendType, string videoSourcePath, MoviePlayerSetting setting)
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
}
