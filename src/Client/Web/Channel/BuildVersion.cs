using Orrik.Foundation;

namespace Velmora;

/// <summary>Identifies this build of the game to the server.</summary>
public sealed class BuildVersion
{
    public string Type => GameDefine.BuildType.ToString();
    public string Device => "desktop";
    public string Version => VL2Settings.BundleVersion;
}
