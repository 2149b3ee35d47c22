using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// csharpier-ignore-start

/// <summary>What each day of attendance brings.</summary>
public sealed class GetAttendRewardListResponse
{
    [JsonPropertyName("attendRewardList")] public List<AttendReward>? AttendRewardList { get; set; }
}

/// <summary>The reward of one day.</summary>
public sealed class AttendReward
{
    [JsonPropertyName("attend_day")] public int Day { get; set; }
    [JsonPropertyName("reward_type")] public RewardType Type { get; set; }
    [JsonPropertyName("reward_id")] public int Id { get; set; }
    [JsonPropertyName("reward_value")] public int Value { get; set; }
    [JsonPropertyName("reward_special")] public int Special { get; set; }
}

/// <summary>The status is true when today was just counted.</summary>
[SnakeCase]
public sealed class SetUserAttendResponse : StatusResponse
{
    public int Count { get; set; }
}

/// <summary>The attendance events; the first counts.</summary>
public sealed class GetAttendanceEventResponse
{
    [JsonPropertyName("attendance_list")] public List<EventListAttendance>? eventList { get; set; }
}

/// <summary>An attendance event with its days.</summary>
[SnakeCase]
public sealed class EventListAttendance : EventBase
{
    public List<DayInfo>? DayList { get; set; }

    /// <summary>A day: "E" is to come, "N" can be taken, "Y" was taken.</summary>
    [SnakeCase]
    public sealed class DayInfo
    {
        public int Day { get; set; }
        public int UserDay { get; set; }
        [JsonPropertyName("cnt")] public int CurrentCount { get; set; }
        public string? Status { get; set; }
        public List<Reward>? RewardList { get; set; }

        public int GoalCount => Day;
    }
}

/// <summary>The events that reward daily purchases; the first counts.</summary>
public sealed class GetDayPaymentEventResponse
{
    [JsonPropertyName("day_payment_list")] public List<EventListDayPayment>? eventList { get; set; }
}

/// <summary>Such an event with its days.</summary>
[SnakeCase]
public sealed class EventListDayPayment : EventBase
{
    public List<DayInfo>? DayList { get; set; }

    /// <summary>The same as the rules see them. Purchases are counted here until the next reply.</summary>
    [JsonIgnore] public IReadOnlyList<IPaymentDay> Days => DayList ?? [];

    /// <summary>A day; number 0 stands for all of them.</summary>
    [SnakeCase]
    public sealed class DayInfo : IPaymentDay
    {
        public int Day { get; set; }
        public int UserDay { get; set; }
        [JsonPropertyName("sum_price")] public int CurrentCount { get; set; }
        [JsonPropertyName("min_price")] public int GoalCount { get; set; }
        [JsonPropertyName("last_date")] public string? tmpDate { get; set; }
        public string? Status { get; set; }
        public List<Reward>? RewardList { get; set; }

        [JsonIgnore] public DateTime CompleteDate { get => tmpDate.TryParseDate() ?? default; set => tmpDate = value.FormatDate(); }
    }
}

/// <summary>The offers for a first purchase; the first counts.</summary>
public sealed class GetFirstPaymentRewardListResponse
{
    [JsonPropertyName("first_payment_list")] public List<FirstPaymentResponse>? FirstPayments { get; set; }
}

/// <summary>What a first purchase brings.</summary>
[SnakeCase]
public sealed class FirstPaymentResponse
{
    [JsonPropertyName("fp_id")] public int Id { get; set; }
    [JsonPropertyName("back_img_url")] public string? BackgroundImageUrl { get; set; }
    [ServerDate] public DateTime StartDate { get; set; }
    [ServerDate] public DateTime EndDate { get; set; }
    [JsonPropertyName("ext_date"), ServerDate] public DateTime ExposeDate { get; set; }
    [JsonPropertyName("rewardList")] public List<Reward>? RewardList { get; set; }
    public string? Flag { get; set; }

    public bool IsOpen => Period.IsOpen(StartDate, EndDate);
    public bool IsExpose => Period.IsOpen(StartDate, ExposeDate);
}
// csharpier-ignore-end
