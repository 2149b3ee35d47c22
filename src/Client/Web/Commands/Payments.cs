/*
 * Handles attendance rewards, payment events and trades of event items. The replies for attendance
 * rewards and the trade list go whole to their managers. Those for the first payment, day payment
 * and attendance events use only the first entry, and a null or empty list leaves the state as it
 * was. A successful trade passes Exchange to Player.EventManager as a callback, which books what
 * was given and received.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The day where the player is, in 8 digits.</summary>
public sealed record SetUserAttendRequest([SortOrder(1)] string toDate) : PerUserRequest;

public sealed record SetTradeEventRequest([SortOrder(1)] int TradeEventId, [SortOrder(2)] int EventId) : PerUserRequest;

// Rewards for coming and for buying, and events that exchange items.
partial class WebRequest2
{
    public WebRequest2 getAttendRewardList() => Add(WebProtocol.getAttendRewardList, new Request());
    /// <summary>
    /// The day is read from Clock when the command is added, not when the request is sent.
    /// </summary>
    public WebRequest2 setUserAttend() => Add(WebProtocol.setUserAttend, new SetUserAttendRequest(Clock.Now.ToDayDigits()));
    public WebRequest2 getAttendanceEvent() => Add(WebProtocol.getAttendanceEvent);
    public WebRequest2 getDayPaymentEvent() => Add(WebProtocol.getDayPaymentEvent);
    public WebRequest2 getFirstPaymentRewardList() => Add(WebProtocol.getFirstPaymentRewardList);
    public WebRequest2 getTradeEventList() => Add(WebProtocol.getTradeEventList);
    public WebRequest2 setTradeEvent(int eventId, int tradeId) => Add(WebProtocol.setTradeEvent, new SetTradeEventRequest(tradeId, eventId));
}

partial class WebResponseProcessor
{
    static void getAttendRewardList(GetAttendRewardListResponse reply) => Player.AttendManager.SetAttendRewardList(reply);
    static void setUserAttend(SetUserAttendResponse reply) => Player.AttendManager.SetUserAttend(reply);
    static void getTradeEventList(GetTradeEventListResponse reply) => Player.EventManager.ApplyHalvexTradeEventInfo(reply);

    static void setTradeEvent(SetTradeEventRequest request, StatusResponse reply)
    {
        if (reply.Status) Player.EventManager.ApplyHalvexTrade(request.EventId, request.TradeEventId, Exchange);
    }

    /// <summary>
    /// Books both sides of a trade. If 50 of one item buys 1 of another, it processes -50 and then
    /// 1; by mail, only -50.
    /// </summary>
    static void Exchange(Reward given, Reward received, bool byMail)
    {
        // Builds a new Reward with the negated value, so the given one keeps its own.
        ProcessRewardList([new(given.Type, given.Id, -given.Value)]);
        if (!byMail) ProcessRewardList([new(received.Type, received.Id, received.Value)]);
    }

    static void getFirstPaymentRewardList(GetFirstPaymentRewardListResponse reply)
    {
        // The pattern fails on null as well as on an empty list, so no separate check is needed.
        if (reply.FirstPayments is [var offer, ..]) Player.EventManager.ApplyHalvexFirstPaymentEvent(offer);
    }

    static void getDayPaymentEvent(GetDayPaymentEventResponse reply)
    {
        if (reply.eventList is not [var payment, ..]) return;
        Player.EventManager.ApplyHalvexChargeEvent(payment);
        // Comes after the event is applied, so the ticker is set up with the new event already in
        // place.
        Player.QuestManager.InitTickerMarigo();
    }

    static void getAttendanceEvent(GetAttendanceEventResponse reply)
    {
        if (reply.eventList is not [var attendance, ..]) return;
        Player.EventManager.ApplyHalvexAttendanceEvent(attendance);
        Player.QuestManager.InitTickerMarigo();
    }
}
