using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>A teacher, who trains stars. <see cref="CompleteTime"/> is in seconds.</summary>
public sealed class StaffBase
{
    [CsvColumn("staff_id")] public int StaffId { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("use_cost")] public int UseCost { get; set; }
    [CsvColumn("use_limit_count")] public int UseLimitCount { get; set; }
    [CsvColumn("renew_limit_count")] public int RenewLimitCount { get; set; }
    [CsvColumn("complete_time")] public int CompleteTime { get; set; }
    [CsvColumn("type")] public StaffExpType Type { get; set; }
    [CsvColumn("result_value")] public int ResultValue { get; set; }
    [CsvColumn("complete_cost")] public int CompleteCost { get; set; }
    [CsvColumn("sell_cost")] public int SellCost { get; set; }
    [CsvColumn("description")] public string Description { get; set; } = "";
    [CsvColumn("thumbnail_name")] public string ThumbnailName { get; set; } = "";
    [CsvColumn("atlas_name")] public string AtlasName { get; set; } = "";
    [CsvColumn("sprite_name")] public string SpriteName { get; set; } = "";
    [CsvColumn("status")] public CustomBoolean Status { get; set; }
}

/// <summary>One reward in a tier of a tour.</summary>
public sealed class Tour
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("tour_id")] public int TourId { get; set; }
    [CsvColumn("weekday")] public int Weekday { get; set; }
    [CsvColumn("reward_percent_max")] public int PerformancePercentMax { get; set; }
    [CsvColumn("reward_id")] public int RewardId { get; set; }
    [CsvColumn("time_minutes")] public int TimeMinutes { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
}

/// <summary>The costs and the experience of a tour with a number of stars.</summary>
public sealed class TourCharacterCount
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("character_count")] public int CharacterCount { get; set; }
    [CsvColumn("use_stamina")] public int UseStamina { get; set; }
    [CsvColumn("total_exp")] public int TotalExp { get; set; }
}
// csharpier-ignore-end
