using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Gifts for coming, for buying, and for codes.</summary>
static class GiftCommands
{
    static readonly DateTime always = new(2099, 12, 31);

    /// <summary>The player's own date doesn't matter.</summary>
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
            attendRewardList = from day in call.Player.Server.World.Attendance
            let gift = call.Player.Told(day.Type, day.Id, day.Value)
            select new
            {
                attend_day = day.Day,
                reward_type = gift.Type,
                reward_id = gift.Id,
                reward_value = gift.Value,
                reward_special = day.IsSpecial ? 1 : 0,
            },
        };

    [Command("event.getAccessEventReward")]
    static object GetAccessEventReward(Player player, int window) => new { status = player.TakeSnack(window) };

    [Command("game.getAttendanceEvent")]
    static object GetAttendanceEvent(Player player) =>
        new
        {
            attendance_list = from running in player.EventsOf(PlayEventType.ATTEND)
            let progress = player.ProgressOf(running)
            select new DayEvent(player, running)
            {
                DayList = running.Kind.Gifts.Select(gifts =>
                    (object)
                        new
                        {
                            day = gifts.Key,
                            user_day = progress.Visits,
                            cnt = progress.Visits,
                            status = progress.Taken.Contains(gifts.Key) ? PaymentDays.Taken
                            : progress.Visits >= gifts.Key ? PaymentDays.Earned
                            : PaymentDays.Open,
                            reward_list = player.GiftsOf(running, gifts.Key),
                        }
                ),
            },
        };

    [Command("user.sendMailAttendanceReward")]
    static object SendMailAttendanceReward(Player player, int eventId, int day) =>
        new { status = player.ClaimVisit(eventId, day) };

    [Command("game.getDayPaymentEvent")]
    static object GetDayPaymentEvent(Player player) =>
        new
        {
            day_payment_list = player
                .EventsOf(PlayEventType.CHARGE)
                .Select(running => new DayEvent(player, running)
                {
                    DayList = player
                        .PaymentsOf(running)
                        .Days.Select(day =>
                            (object)
                                new
                                {
                                    day = day.Day,
                                    user_day = day.UserDay,
                                    sum_price = day.CurrentCount,
                                    min_price = day.GoalCount,
                                    last_date = day.UserDay < 0 ? "" : day.CompleteDate.ToDayDigits(),
                                    status = day.Status,
                                    reward_list = player.GiftsOf(running, day.Day),
                                }
                        ),
                }),
        };

    [Command("user.sendMailDayPaymentReward")]
    static object SendMailDayPaymentReward(Player player, int eventId, int day) =>
        new { status = player.ClaimPayment(eventId, day) };

    /// <summary>The offer stays when its gifts were taken: the game would go on showing one that is missing.</summary>
    [Command("game.getFirstPaymentRewardList")]
    static object GetFirstPaymentRewardList(Player player) =>
        new
        {
            first_payment_list = new[]
            {
                new
                {
                    fp_id = 1,
                    back_img_url = EventAnswer.PictureOf(player, "first_purchase"),
                    start_date = default(DateTime).ToDateDigits(),
                    end_date = always.ToDateDigits(),
                    ext_date = always.ToDateDigits(),
                    rewardList = player.Server.World.FirstPurchase.Select(gift =>
                        player.Told(gift.Type, gift.Id, gift.Value)
                    ),
                    flag = player.Find<FirstPurchase>(0) switch
                    {
                        null => PaymentDays.Open,
                        { IsTaken: false } => PaymentDays.Earned,
                        _ => PaymentDays.Taken,
                    },
                },
            },
        };

    [Command("user.sendMailFirstPaymentReward")]
    static object SendMailFirstPaymentReward(Player player) => new { status = player.ClaimFirstPurchase() };

    [Command("game.useCampaignCoupon")]
    static object UseCampaignCoupon(Player player, string coupon)
    {
        player.Redeem(CodeKind.Coupon, coupon);
        return new { status = true };
    }
}
