using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>
/// The player's account as the server sends it: profile, currencies and limits. The record is immutable, so a reference
/// to it does not show later changes. Remaining times are in seconds.
/// </summary>
[SnakeCase]
public record GameAsset
{
    public int Guid { get; init; }
    [JsonPropertyName("nickname")] public string NickName { get; init; } = "";
    public int Level { get; init; }
    public int Exp { get; init; }
    public int MaxExp { get; init; }
    public int Gold { get; init; }
    [JsonPropertyName("cash")] public int PrismPoint { get; init; }
    public int PvpPoint { get; init; }
    public int Mileage { get; init; }
    public int SocialPoint { get; init; }
    [JsonPropertyName("staff_asset")] public int StaffTradePoint { get; init; }
    [JsonPropertyName("character_inven_id")] public int RepresentiveCharacterInvenId { get; init; }
    public int CharacterInvenCount { get; init; }
    public int StaffInvenCount { get; init; }
    public string FlatRateUpdDay { get; init; } = "";
    public string FlatRateEndDay { get; init; } = "";
    public int RefreshShopInvenCount { get; init; }
    public int RefreshShopRefreshTime { get; init; }
    [JsonPropertyName("stamina_max")] public int MaxStamina { get; init; }
    [JsonPropertyName("pvp_stamina_max")] public int MaxPvpStamina { get; init; }
    public string ExpBoosterExpireDate { get; init; } = "";
    public int ExpBoosterExpireTime { get; init; }
    public int DayRemainTime { get; init; }
    public int CharacterInvenBuyCount { get; init; }
    public int StaffInvenBuyCount { get; init; }
    public int AdvertisementWatchCount { get; init; }
    [JsonPropertyName("gacha_asset_normal")] public int NormalCastingBonus { get; init; }
    [JsonPropertyName("gacha_asset_super")] public int SuperCastingBonus { get; init; }
    [JsonPropertyName("last_login")] public string LastLoginTime { get; init; } = "";
    public int Tutorial { get; init; }
    public int TutorialSub { get; init; }
    public int TutorialPvp { get; init; }
    [JsonPropertyName("quick_clear_count")] public int QuickPlayClearCount { get; init; }
    public int PeakPoint { get; init; }
    public int RegionId { get; init; }
    public int ThemeId { get; init; }
    [JsonPropertyName("ap_max")] public int MaxActionPoint { get; init; }
    [JsonPropertyName("ap_exchange_count")] public int ActionPointExchangeCount { get; init; }
}
// csharpier-ignore-end
