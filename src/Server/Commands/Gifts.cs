using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for rewards that the player gets for visits, for purchases and for codes.</summary>
static class GiftCommands
{
    static readonly DateTime distantDate = new(2099, 12, 31);

    /// <summary>Counts today's visit. The server uses its own date and ignores the one in the command.</summary>
    [Command("game.setUserAttend")]
    static object SetUserAttend(Player player, string day)
    {
        bool status = player.Attend();
        return new { status, count = player.DaysAttended };
    }

    [Command("game.getAttendRewardList")]
    static object GetAttendRewardList(Call call) =>
        new
        {
            attendRewardList = from day in call.Player.Server.GameData.Attendance
            let reward = call.Player.CreateReward(day.Type, day.Id, day.Value)
            select new
            {
                attend_day = day.Day,
                reward_type = reward.Type,
                reward_id = reward.Id,
                reward_value = reward.Value,
                reward_special = day.IsSpecial ? 1 : 0,
            },
        };

    [Command("event.getAccessEventReward")]
    static object GetAccessEventReward(Player player, int window) => new { status = player.TakeSnack(window) };

    [Command("game.getAttendanceEvent")]
    static object GetAttendanceEvent(Player player) =>
        new
        {
            attendance_list = from monthlyEvent in player.GetEvents(PlayEventType.ATTEND)
            let progress = player.GetEventProgress(monthlyEvent)
            select new DailyEventReply(player, monthlyEvent)
            {
                DayList = monthlyEvent.Kind.Gifts.Select(rewards =>
                    (object)
                        new
                        {
                            day = rewards.Key,
                            user_day = progress.Visits,
                            cnt = progress.Visits,
                            status = GetVisitStatus(progress, rewards.Key),
                            reward_list = player.GetEventGifts(monthlyEvent, rewards.Key),
                        }
                ),
            },
        };

    static string GetVisitStatus(EventProgress progress, int day)
    {
        if (progress.Taken.Contains(day))
            return RewardStatus.Claimed;
        return progress.Visits >= day ? RewardStatus.Earned : RewardStatus.Open;
    }

    [Command("user.sendMailAttendanceReward")]
    static object SendMailAttendanceReward(Player player, int eventId, int day) =>
        new { status = player.ClaimAttendance(eventId, day) };

    [Command("game.getDayPaymentEvent")]
    static object GetDayPaymentEvent(Player player) =>
        new
        {
            day_payment_list = player
                .GetEvents(PlayEventType.CHARGE)
                .Select(monthlyEvent => new DailyEventReply(player, monthlyEvent)
                {
                    DayList = player
                        .GetPayments(monthlyEvent)
                        .Days.Select(day =>
                            (object)
                                new
                                {
                                    day = day.Day,
                                    user_day = day.UserDay,
                                    sum_price = day.CurrentCount,
                                    min_price = day.GoalCount,
                                    last_date = day.UserDay < 0 ? "" : day.CompleteDate.FormatDate(),
                                    status = day.Status,
                                    reward_list = player.GetEventGifts(monthlyEvent, day.Day),
                                }
                        ),
                }),
        };

    [Command("user.sendMailDayPaymentReward")]
    static object SendMailDayPaymentReward(Player player, int eventId, int day) =>
        new { status = player.ClaimPayment(eventId, day) };

    /// <summary>
    /// Returns the rewards for the first purchase, even if they were claimed: the game would keep showing an offer that
    /// is missing in the reply.
    /// </summary>
    [Command("game.getFirstPaymentRewardList")]
    static object GetFirstPaymentRewardList(Player player) =>
        new
        {
            first_payment_list = new[]
            {
                new
                {
                    fp_id = 1,
                    back_img_url = EventReply.GetImageUrl(player, "first_purchase"),
                    start_date = default(DateTime).FormatDateTime(),
                    end_date = distantDate.FormatDateTime(),
                    ext_date = distantDate.FormatDateTime(),
                    rewardList = player.Server.GameData.FirstPurchase.Select(reward =>
                        player.CreateReward(reward.Type, reward.Id, reward.Value)
                    ),
                    flag = player.Find<FirstPurchase>(0) switch
                    {
                        null => RewardStatus.Open,
                        { IsTaken: false } => RewardStatus.Earned,
                        _ => RewardStatus.Claimed,
                    },
                },
            },
        };

    [Command("user.sendMailFirstPaymentReward")]
    static object SendMailFirstPaymentReward(Player player) => new { status = player.ClaimFirstPurchase() };

    [Command("game.useCampaignCoupon")]
    static object UseCampaignCoupon(Player player, string coupon)
    {
        player.RedeemCode(CodeKind.Coupon, coupon);
        return new { status = true };
    }
}
