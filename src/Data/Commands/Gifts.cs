using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The rewards for logging in every day.</summary>
public sealed class GetAttendRewardListResponse
{
    [JsonPropertyName("attendRewardList")] public List<AttendReward> AttendRewardList { get; set; } = [];
}

/// <summary>The reward for logging in on one day.</summary>
public sealed class AttendReward
{
    [JsonPropertyName("attend_day")] public int Day { get; set; }
    [JsonPropertyName("reward_type")] public RewardType Type { get; set; }
    [JsonPropertyName("reward_id")] public int Id { get; set; }
    [JsonPropertyName("reward_value")] public int Value { get; set; }
    [JsonPropertyName("reward_special")] public int Special { get; set; }
}

/// <summary>The reply to the daily login. The status is true for the first login of the day.</summary>
[SnakeCase]
public sealed class SetUserAttendResponse : StatusResponse
{
    /// <summary>The number of days on which the player has logged in.</summary>
    public int Count { get; set; }
}

/// <summary>The attendance events, which reward the player for logging in. Only the first one is used.</summary>
public sealed class GetAttendanceEventResponse
{
    [JsonPropertyName("attendance_list")] public List<EventListAttendance> eventList { get; set; } = [];
}

/// <summary>An attendance event with its days.</summary>
[SnakeCase]
public sealed class EventListAttendance : EventBase
{
    public List<DayInfo> DayList { get; set; } = [];

    /// <summary>A day of an attendance event.</summary>
    [SnakeCase]
    public sealed class DayInfo
    {
        public int Day { get; set; }
        public int UserDay { get; set; }
        [JsonPropertyName("cnt")] public int CurrentCount { get; set; }

        /// <summary>
        /// "E" if the day has not been reached yet, "N" if its reward is available, "Y" if it was taken.
        /// </summary>
        public string Status { get; set; } = "";
        public List<Reward> RewardList { get; set; } = [];
    }
}

/// <summary>The events that reward purchases on several days. Only the first one is used.</summary>
public sealed class GetDayPaymentEventResponse
{
    [JsonPropertyName("day_payment_list")] public List<EventListDayPayment> eventList { get; set; } = [];
}

/// <summary>An event that rewards purchases on several days.</summary>
[SnakeCase]
public sealed class EventListDayPayment : EventBase
{
    public List<DayInfo> DayList { get; set; } = [];

    /// <summary>A day of the event. Day 0 contains the total of all days.</summary>
    [SnakeCase]
    public sealed class DayInfo : IPaymentDay
    {
        public int Day { get; set; }
        public int UserDay { get; set; }
        [JsonPropertyName("sum_price")] public int CurrentCount { get; set; }
        [JsonPropertyName("min_price")] public int GoalCount { get; set; }
        [JsonPropertyName("last_date")] public string tmpDate { get; set; } = "";
        public string Status { get; set; } = "";
        public List<Reward> RewardList { get; set; } = [];

        DateTime IPaymentDay.CompleteDate { get => tmpDate.TryParseDate() ?? default; set => tmpDate = value.FormatDate(); }
    }
}

/// <summary>The rewards for the player's first purchase. Only the first entry is used.</summary>
public sealed class GetFirstPaymentRewardListResponse
{
    [JsonPropertyName("first_payment_list")] public List<FirstPaymentResponse> FirstPayments { get; set; } = [];
}

/// <summary>The reward for the player's first purchase, and the period in which it is offered.</summary>
[SnakeCase]
public sealed class FirstPaymentResponse
{
    [JsonPropertyName("fp_id")] public int Id { get; set; }
    [JsonPropertyName("back_img_url")] public string BackgroundImageUrl { get; set; } = "";
    [ServerDate] public DateTime StartDate { get; set; }
    [ServerDate] public DateTime EndDate { get; set; }
    [JsonPropertyName("ext_date"), ServerDate] public DateTime ExposeDate { get; set; }
    [JsonPropertyName("rewardList")] public List<Reward> RewardList { get; set; } = [];

    /// <summary>"E" before the first purchase, "N" if the reward is available, "Y" if it was taken.</summary>
    public string Flag { get; set; } = "";
}
// csharpier-ignore-end
