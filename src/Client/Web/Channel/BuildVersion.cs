using Orrik.Foundation;

namespace Velmora;

/// <summary>What the server is told of this program.</summary>
public sealed class BuildVersion
{
    public string Type => GameDefine.BuildType.ToString();
    public string Device => "desktop";
    public string Version => VL2Settings.BundleVersion;
}
