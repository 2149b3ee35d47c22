/*
 * Holds the rows of the castings, their costs and the entries of the casting screen, with each
 * property bound to a table column. VLMGachaManager loads them, checks the entries and sorts them
 * into pages. The price methods in the other part of GachaBase work on Cost, Gacha10DiscountRate
 * and IsGacha10, so changes to these change what draws cost.
 */
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>
/// A casting, in which the player draws new stars or teachers. <see cref="FreeCycle"/> is in hours,
/// <see cref="FreeCooltime"/> in minutes.
/// </summary>
public sealed partial class GachaBase
{
    [CsvColumn("gacha_id")] public int Id { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("free_cycle")] public int FreeCycle { get; set; }
    [CsvColumn("free_count")] public int FreeCount { get; set; }
    [CsvColumn("free_cooltime")] public int FreeCooltime { get; set; }
    [CsvColumn("is_gacha_prob")] public CustomBoolean IsGachaProb { get; set; }
    /// <summary>
    /// When this is off, the main cost of more than one draw is 0, which means that the casting
    /// doesn't offer them, not that they are free.
    /// </summary>
    [CsvColumn("is_gacha_10")] public CustomBoolean IsGacha10 { get; set; }
    /// <summary>
    /// A percentage off the main cost of ten draws, rounded down to a whole amount. Values below 1
    /// mean no discount. With 50 and a cost of 300, ten draws cost 1500 instead of 3000.
    /// </summary>
    [CsvColumn("gacha_10_discount_rate")] public int Gacha10DiscountRate { get; set; }
    [CsvColumn("gacha_element")] public ElementType GachaElementType { get; set; }
    [CsvColumn("gacha_property")] public GachaPropertyType GachaPropertyType { get; set; }
    /// <summary>
    /// The order matters: the first cost is the main one and the only one with a discount, the
    /// second is the secondary one. With costs of 100 and 5 and a discount of 50, ten draws cost
    /// 500 and 50.
    /// </summary>
    [CsvCompoundList(2)] public GachaCost[] Cost { get; set; } = [];
    [CsvColumn("is_always")] public CustomBoolean IsAlways { get; set; }
    [CsvColumn("is_normal_bonus")] public CustomBoolean IsNormalBonus { get; set; }
    [CsvColumn("is_super_bonus")] public CustomBoolean IsSuperBonus { get; set; }
}

/// <summary>A cost of one draw.</summary>
public sealed class GachaCost
{
    [CsvCompoundListElement("gacha_type_")] public RewardType Type { get; set; }
    [CsvCompoundListElement("gacha_id_")] public int Id { get; set; }
    [CsvCompoundListElement("gacha_cost_")] public int Cost { get; set; }
}

/// <summary>An entry of the casting screen.</summary>
public sealed class GachaUI
{
    [CsvColumn("starcasting_ui_type")] public GachaUIType UIType { get; set; }
    /// <summary>
    /// Entries appear on their page in ascending order of this number.
    /// </summary>
    [CsvColumn("starcasting_ui_id")] public int Id { get; set; }
    /// <summary>
    /// 0 means that the entry shows no casting, and may occur repeatedly. Any other casting may
    /// have only one entry, or loading fails.
    /// </summary>
    [CsvColumn("gacha_id")] public int GachaId { get; set; }
    [CsvColumn("starcasting_name")] public string Name { get; set; } = "";
    [CsvColumn("ticket_atlas_name")] public string TicketAtlasName { get; set; } = "";
    [CsvColumn("ticket_sprite_name")] public string TicketSpriteName { get; set; } = "";
    [CsvColumn("asset_sprite_name")] public string AssetSpriteName { get; set; } = "";
    [CsvColumn("element_sprite_name")] public string ElementSpriteName { get; set; } = "";
    /// <summary>
    /// An entry with the value Max has no class and appears only when the page isn't filtered.
    /// </summary>
    [CsvColumn("gacha_grade")] public GachaGradeType GachaGradeType { get; set; }
    [CsvColumn("low_grade")] public int LowGrade { get; set; }
    [CsvColumn("high_grade")] public int HighGrade { get; set; }
    [CsvColumn("confirm")] public CustomBoolean Confirm { get; set; }
    [CsvColumn("show_buy_ticket_button")] public CustomBoolean ShowButTicketButton { get; set; }
    [CsvColumn("show_ticker_on_ui")] public CustomBoolean ShowTickerOnUI { get; set; }
    [CsvColumn("prob_info_button")] public CustomBoolean ShowProbInfoOnUI { get; set; }
}
// csharpier-ignore-end
