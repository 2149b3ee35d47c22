using Orrik.Host;

namespace Velmora;

/// <summary>
/// Plays films over the whole window or in a widget. They pause while the program is in the background.
/// </summary>
public sealed class PluginMovieController : MovieController
{
    public override MovieDriverType DriverType => MovieDriverType.PLUGIN;

    protected override bool OpensImmediately => true;
    protected override bool PausesInBackground => true;

    public override void Resume() => Play();

    protected override Image? FindTarget(MoviePlayerSetting newSetting) =>
        (newSetting.AttachTarget as AttachToWidgetTexture)?.TargetTexture;
}
