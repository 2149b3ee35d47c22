using Velmora.Data;

namespace Velmora;

/// <summary>A casting for display, with access to the currencies and items that it costs.</summary>
public sealed record GachaData(
    GachaBase GachaBase,
    GachaUI GachaUI,
    IUserGachaFreeStatus? UserGachaFreeStatus,
    IUserStatusMapper UserStatusMapper,
    IUserItemMapper UserItemMapper
)
{
    public string TickerKey => $"{GachaUIType.CASTING}${GachaBase.Id}";
    public bool IsForFree => UserGachaFreeStatus is { Count: > 0, CoolTime: < 1 };

    public int GetCurrentAssetCount() =>
        GetAssetCount(GachaBase.Cost.FirstOrDefault(), UserStatusMapper, UserItemMapper);

    public bool IsEnoughAsset() => GetCurrentAssetCount() >= (GachaBase.Cost.FirstOrDefault()?.Cost ?? 0);

    /// <summary>Returns how much the player has of the currency or item that a casting costs.</summary>
    internal static int GetAssetCount(
        GachaCost? cost,
        IUserStatusMapper userStatusMapper,
        IUserItemMapper userItemMapper
    ) =>
        cost?.Type switch
        {
            RewardType.RT_ASSET => userStatusMapper.GetAssetCount(cost.Id),
            RewardType.RT_GOLD => userStatusMapper.GetAssetCount(AssetType.Gold),
            RewardType.RT_PRISMPOINT => userStatusMapper.GetAssetCount(AssetType.Cash),
            RewardType.RT_CHARGED_CASH => userStatusMapper.GetAssetCount(AssetType.ChargedCash),
            RewardType.RT_ITEM => userItemMapper.GetItem(cost.Id).Count,
            _ => 0,
        };
}
