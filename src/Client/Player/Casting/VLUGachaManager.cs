using Velmora.Data;

namespace Velmora;

/// <summary>Castings and scouts: what is free, what is likely, and the pieces of stars.</summary>
public sealed partial class VLUGachaManager(IUserStatusMapper userStatusMapper, IUserItemMapper userItemMapper, IUserMenuContentsMapper userMenuMapper) : IUserGachaMapper, ILocalPushReserveDataMapper
{
    readonly IUserStatusMapper userStatusMapper = userStatusMapper;
    readonly IUserItemMapper userItemMapper = userItemMapper;
    readonly IUserMenuContentsMapper userMenuMapper = userMenuMapper;

    public void Initialize(IGachaMapper gachaMapper, IGachaUIMapper gachaUIMapper, ICharacterMapper characterMapper, IItemMapper itemMapper, IConfigMapper configMapper) { }

    public void ReserveLocalPush() { }
    public void CancelLocalPush() { }
    public void AddCharacterPiece(int characterId, int count) { }
    public void ApplyCharacterPieceInvenList(GetCharacterPieceInvenListResponse reply) { }
    public void ApplyGachaCountHolder() { }
    public void ApplyGachaFreeStatusResponse(GetGachaFreeStatusResponse reply) { }
    public void ApplyGachaProbList(int gachaId, List<GachaProb>? probs) { }
    public void ApplyGachaProbUpEvent(List<GachaProbUpEvent>? events) { }
    public void ApplyPickUpGachaList(GetPickupGachaListResponse? reply) { }
    public void UpdateBonusTicketTicker() { }
    public void UpdateGachaFreeStatusAfterPerformGacha(int gachaId) { }
    public void EvaluateTicker() { }
    public GachaBase? GetGachaBase(int gachaId) => null;
    public IReadOnlyList<Cost> GetScoutCost(int characterId) => [];
}
