using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Reports the daily login.</summary>
/// <param name="toDate">The local date of the player, in the format yyyyMMdd.</param>
public sealed record SetUserAttendRequest([SortOrder(1)] string toDate) : PerUserRequest;

/// <summary>Requests the reward for playing at a certain time of the day.</summary>
/// <param name="Sequence">1 for noon, 2 for the evening.</param>
public sealed record GetAccessEventRewardRequest([SortOrder(1)] int Sequence) : PerUserRequest;

/// <summary>Requests the reward for one day of an event. It is sent by mail.</summary>
public sealed record MailEventDayRequest([SortOrder(1)] int EventId, [SortOrder(2)] int Day) : PerUserRequest;

public sealed record UseCampaignCouponRequest([SortOrder(1), Secret] string Coupon) : PerUserRequest;

// Commands for the rewards that the player gets for logging in, for purchases and with coupons.
partial class WebRequest2
{
    public WebRequest2 getAttendRewardList() => Add(WebProtocol.getAttendRewardList, new Request());

    public WebRequest2 setUserAttend() =>
        Add(WebProtocol.setUserAttend, new SetUserAttendRequest(Clock.Now.FormatDate()));

    public WebRequest2 getAccessEventReward(int sequence) =>
        Add(WebProtocol.getAccessEventReward, new GetAccessEventRewardRequest(sequence));

    public WebRequest2 checkWebviewEventReward() => Add(WebProtocol.checkWebviewEventReward);

    public WebRequest2 getAttendanceEvent() => Add(WebProtocol.getAttendanceEvent);

    public WebRequest2 sendMailAttendanceReward(int eventId, int day) =>
        Add(WebProtocol.sendMailAttendanceReward, new MailEventDayRequest(eventId, day));

    public WebRequest2 getDayPaymentEvent() => Add(WebProtocol.getDayPaymentEvent);

    public WebRequest2 sendMailDayPaymentReward(int eventId, int day) =>
        Add(WebProtocol.sendMailDayPaymentReward, new MailEventDayRequest(eventId, day));

    public WebRequest2 getFirstPaymentRewardList() => Add(WebProtocol.getFirstPaymentRewardList);

    public WebRequest2 sendMailFirstPaymentReward() => Add(WebProtocol.sendMailFirstPaymentReward);

    public WebRequest2 useCampaignCoupon(string coupon) =>
        Add(WebProtocol.useCampaignCoupon, new UseCampaignCouponRequest(coupon));

    public WebRequest2 getGmEventReward() => Add(WebProtocol.getGmEventReward);
}

partial class WebResponseProcessor
{
    static void getAttendRewardList(GetAttendRewardListResponse reply) =>
        Player.AttendManager.SetAttendRewardList(reply);

    static void setUserAttend(SetUserAttendResponse reply) => Player.AttendManager.SetUserAttend(reply);

    static void getFirstPaymentRewardList(GetFirstPaymentRewardListResponse reply)
    {
        if (reply.FirstPayments is [var offer, ..])
            Player.EventManager.ApplyHalvexFirstPaymentEvent(offer);
    }

    static void getDayPaymentEvent(GetDayPaymentEventResponse reply)
    {
        if (reply.eventList is not [var payment, ..])
            return;
        Player.EventManager.ApplyHalvexChargeEvent(payment);
        Player.QuestManager.InitTickerMarigo();
    }

    static void getAttendanceEvent(GetAttendanceEventResponse reply)
    {
        if (reply.eventList is not [var attendance, ..])
            return;
        Player.EventManager.ApplyHalvexAttendanceEvent(attendance);
        Player.QuestManager.InitTickerMarigo();
    }

    static void sendMailDayPaymentReward(MailEventDayRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        Player.EventManager.ApplyChargeReward(request.EventId, request.Day);
        Player.QuestManager.EvaluateTicker();
    }

    static void sendMailAttendanceReward(MailEventDayRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        Player.EventManager.ApplyAttandanceReward(request.EventId, request.Day);
        Player.QuestManager.EvaluateTicker();
    }

    // These rewards are sent by mail, or the caller reads the result.
    static void getAccessEventReward() { }

    static void checkWebviewEventReward() { }

    static void sendMailFirstPaymentReward() { }

    static void useCampaignCoupon() { }

    static void getGmEventReward() { }
}
