namespace Velmora;

/// <summary>The regions, and how many live there.</summary>
public sealed partial class VLUSectorManager
{
    public void ApplySectorCount(List<RegionCountInfo>? regions, int total) { }
}
