/*
 * Answers commands for visit rewards, monthly events, the first purchase and coupon codes. The
 * handlers leave checks and changes of state to Player and only shape its results into replies.
 * Attendance and payment events follow the same path: GetEvents selects the events,
 * EventReplies.Create fills the common part, and a helper here adds one entry per day. The game
 * then claims a day with the matching sendMail command, by event and day. Rewards are shown as
 * open, earned or claimed.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for rewards that the player gets for visits, for purchases and for codes.</summary>
static class GiftCommands
{
    /// <summary>
    /// Serves as both dates of the first purchase offer, which has no real end. It is a static
    /// field because a DateTime can't be a constant.
    /// </summary>
    static readonly DateTime distantDate = new(2099, 12, 31);

    /// <summary>Counts today's visit. The server uses its own date and ignores the one in the command.</summary>
    [Command("game.setUserAttend")]
    static SetUserAttendResponse SetUserAttend(Player player, string day)
    {
        // Attend must run before DaysAttended is read, so that a visit it counts is included in
        // the reply.
        bool status = player.Attend();
        return new() { Status = status, Count = player.DaysAttended };
    }

    [Command("game.getAttendRewardList")]
    static GetAttendRewardListResponse GetAttendRewardList(Call call) =>
        new()
        {
            AttendRewardList =
            [
                .. from day in call.Player.Server.GameData.Attendance
                let reward = call.Player.CreateReward(day.Type, day.Id, day.Value)
                select new AttendReward
                {
                    // Type, Id and Value come from the result of CreateReward rather than straight
                    // from the attendance table, while the day and the special mark come from the
                    // table. The mark is sent as 1 or 0, not as a boolean.
                    Day = day.Day,
                    Type = reward.Type,
                    Id = reward.Id,
                    Value = reward.Value,
                    Special = day.IsSpecial ? 1 : 0,
                },
            ],
        };

    [Command("event.getAccessEventReward")]
    static StatusResponse GetAccessEventReward(Player player, int window) =>
        new() { Status = player.TakeSnack(window) };

    /// <summary>
    /// Gives one entry for each ATTEND event that GetEvents returns, and an empty list if there is
    /// none.
    /// </summary>
    [Command("game.getAttendanceEvent")]
    static GetAttendanceEventResponse GetAttendanceEvent(Player player) =>
        new()
        {
            eventList =
            [
                .. player
                    .GetEvents(PlayEventType.ATTEND)
                    .Select(monthlyEvent => CreateAttendance(player, monthlyEvent)),
            ],
        };

    /// <summary>
    /// The visit count is the same in each day's entry, and only the status and the rewards differ.
    /// With 3 visits and gifts on days 1, 3 and 7, days 1 and 3 are earned unless already taken,
    /// and day 7 is open.
    /// </summary>
    static EventListAttendance CreateAttendance(Player player, MonthlyEvent monthlyEvent)
    {
        var progress = player.GetEventProgress(monthlyEvent);
        var reply = EventReplies.Create<EventListAttendance>(player, monthlyEvent);
        reply.DayList =
        [
            .. monthlyEvent.Kind.Gifts.Select(rewards => new EventListAttendance.DayInfo
            {
                Day = rewards.Key,
                UserDay = progress.Visits,
                CurrentCount = progress.Visits,
                Status = GetVisitStatus(progress, rewards.Key),
                RewardList = player.GetEventGifts(monthlyEvent, rewards.Key),
            }),
        ];
        return reply;
    }

    /// <summary>
    /// Taken days are checked first, because a taken day normally has enough visits too and would
    /// otherwise show as earned again. The comparison is inclusive: the third visit earns day 3.
    /// </summary>
    static string GetVisitStatus(EventProgress progress, int day)
    {
        if (progress.Taken.Contains(day))
            return RewardStatus.Claimed;
        return progress.Visits >= day ? RewardStatus.Earned : RewardStatus.Open;
    }

    [Command("user.sendMailAttendanceReward")]
    static StatusResponse SendMailAttendanceReward(Player player, int eventId, int day) =>
        new() { Status = player.ClaimAttendance(eventId, day) };

    [Command("game.getDayPaymentEvent")]
    static GetDayPaymentEventResponse GetDayPaymentEvent(Player player) =>
        new()
        {
            eventList =
            [
                .. player
                    .GetEvents(PlayEventType.CHARGE)
                    .Select(monthlyEvent => CreateDayPayment(player, monthlyEvent)),
            ],
        };

    /// <summary>
    /// Unlike attendance, the counts and the status are worked out per day by GetPayments, and are
    /// only copied here.
    /// </summary>
    static EventListDayPayment CreateDayPayment(Player player, MonthlyEvent monthlyEvent)
    {
        var reply = EventReplies.Create<EventListDayPayment>(player, monthlyEvent);
        // A negative UserDay leaves the date empty, so CompleteDate is formatted only for days
        // from 0 up. The rewards are looked up by Day, not by UserDay.
        reply.DayList = player
            .GetPayments(monthlyEvent)
            .Days.ConvertAll(day => new EventListDayPayment.DayInfo
            {
                Day = day.Day,
                UserDay = day.UserDay,
                CurrentCount = day.CurrentCount,
                GoalCount = day.GoalCount,
                tmpDate = day.UserDay < 0 ? "" : day.CompleteDate.FormatDate(),
                Status = day.Status,
                RewardList = player.GetEventGifts(monthlyEvent, day.Day),
            });
        return reply;
    }

    [Command("user.sendMailDayPaymentReward")]
    static StatusResponse SendMailDayPaymentReward(Player player, int eventId, int day) =>
        new() { Status = player.ClaimPayment(eventId, day) };

    /// <summary>
    /// Returns the rewards for the first purchase, even if they were claimed: the game would keep showing an offer that
    /// is missing in the reply.
    /// </summary>
    [Command("game.getFirstPaymentRewardList")]
    static GetFirstPaymentRewardListResponse GetFirstPaymentRewardList(Player player) =>
        new()
        {
            FirstPayments =
            [
                new()
                {
                    // The Flag below depends on the FirstPurchase record with key 0: no record
                    // means open, a record not yet taken means earned, and a taken one means
                    // claimed. The offer itself is returned in all three cases.
                    Id = 1,
                    BackgroundImageUrl = EventReplies.GetImageUrl(player, "first_purchase"),
                    EndDate = distantDate,
                    ExposeDate = distantDate,
                    RewardList =
                    [
                        .. player.Server.GameData.FirstPurchase.Select(reward =>
                            player.CreateReward(reward.Type, reward.Id, reward.Value)
                        ),
                    ],
                    Flag = player.Find<FirstPurchase>(0) switch
                    {
                        null => RewardStatus.Open,
                        { IsTaken: false } => RewardStatus.Earned,
                        _ => RewardStatus.Claimed,
                    },
                },
            ],
        };

    [Command("user.sendMailFirstPaymentReward")]
    static StatusResponse SendMailFirstPaymentReward(Player player) => new() { Status = player.ClaimFirstPurchase() };

    [Command("game.useCampaignCoupon")]
    static StatusResponse UseCampaignCoupon(Player player, string coupon)
    {
        // RedeemCode reports a bad or used code by throwing a CommandException, which is not
        // caught here. The true status below is therefore reached only after the code was
        // accepted, and the returned rewards are not part of this reply.
        player.RedeemCode(CodeKind.Coupon, coupon);
        return new() { Status = true };
    }
}
