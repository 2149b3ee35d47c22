/*
 * Carries the account's values between JSON and the client as plain properties, with no checks or
 * logic of its own. An explicit JSON name appears where the key differs from the snake case form
 * of the property, so renaming a property without one also changes its key. A key that is absent
 * from the JSON leaves its number at 0 or its text at null, which a reader can't tell from a sent
 * 0 or null.
 */
using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>The account as the server keeps it: who the player is, what she owns and how much she can hold.</summary>
[SnakeCase]
public class GameAsset
{
    public int Guid { get; set; }
    [JsonPropertyName("nickname")] public string? NickName { get; set; }
    public int Level { get; set; }
    public int Exp { get; set; }
    public int MaxExp { get; set; }
    public int Gold { get; set; }
    /// <summary>
    /// Without the explicit name, the key would be prism_point and the balance sent as cash would
    /// not arrive here.
    /// </summary>
    [JsonPropertyName("cash")] public int PrismPoint { get; set; }
    public int PvpPoint { get; set; }
    public int Mileage { get; set; }
    public int SocialPoint { get; set; }
    [JsonPropertyName("staff_asset")] public int StaffTradePoint { get; set; }
    [JsonPropertyName("character_inven_id")] public int RepresentiveCharacterInvenId { get; set; }
    public int CharacterInvenCount { get; set; }
    public int StaffInvenCount { get; set; }
    /// <summary>
    /// Dates stay as the text that was received; nothing here parses them, so readers must handle
    /// null and the format.
    /// </summary>
    public string? FlatRateUpdDay { get; set; }
    public string? FlatRateEndDay { get; set; }
    public int RefreshShopInvenCount { get; set; }
    public int RefreshShopRefreshTime { get; set; }
    /// <summary>
    /// The key puts the word max last, unlike MaxExp, which becomes max_exp.
    /// </summary>
    [JsonPropertyName("stamina_max")] public int MaxStamina { get; set; }
    [JsonPropertyName("pvp_stamina_max")] public int MaxPvpStamina { get; set; }
    public string? ExpBoosterExpireDate { get; set; }
    public int ExpBoosterExpireTime { get; set; }
    public int DayRemainTime { get; set; }
    public int CharacterInvenBuyCount { get; set; }
    public int StaffInvenBuyCount { get; set; }
    public int AdvertisementWatchCount { get; set; }
    [JsonPropertyName("gacha_asset_normal")] public int NormalCastingBonus { get; set; }
    [JsonPropertyName("gacha_asset_super")] public int SuperCastingBonus { get; set; }
    [JsonPropertyName("last_login")] public string? LastLoginTime { get; set; }
    public int Tutorial { get; set; }
    public int TutorialSub { get; set; }
    public int TutorialPvp { get; set; }
    [JsonPropertyName("quick_clear_count")] public int QuickPlayClearCount { get; set; }
    public int PeakPoint { get; set; }
    public int RegionId { get; set; }
    public int ThemeId { get; set; }
    [JsonPropertyName("ap_max")] public int MaxActionPoint { get; set; }
    [JsonPropertyName("ap_exchange_count")] public int ActionPointExchangeCount { get; set; }
}
