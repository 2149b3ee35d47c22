using Velmora.Data;

namespace Velmora;

/// <summary>The lucky box.</summary>
public sealed partial class VLURouletteManager : IUserRouletteMapper, ILocalPushReserveDataMapper
{
    public void Initialize(IConfigMapper configMapper, IUserMenuContentsMapper userMenuContentsMapper) { }

    public void ReserveLocalPush() { }
    public void CancelLocalPush() { }
    public void ReceiveRouletteList(GetRouletteListResponse reply) { }
    public void ReceiveRouletteFreeStatus(GetRouletteFreeStatusResponse reply) { }
    public RewardData? ReceivePerformRoulette(PerformRouletteResponse reply) => null;
}
