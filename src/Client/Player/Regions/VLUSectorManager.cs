using Velmora.Data;

namespace Velmora;

/// <summary>The regions, and how many live there.</summary>
public sealed partial class VLUSectorManager : IUserSectorMapper
{
    public void Initialize(ISectorInfoMapper sectorInfoMapper) { }

    public void ApplySectorCount(List<RegionCountInfo>? regions, int total) { }
}
