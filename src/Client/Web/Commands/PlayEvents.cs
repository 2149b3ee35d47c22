/*
 * Loads events with missions, the player's progress and the rewards already received, and sends
 * claims and trades. The handlers store the result in Player.EventManager first and then update
 * the ticker through Player.QuestManager. A new event list sets the ticker up with
 * InitTickerMarigo, while progress, received rewards and claims only call EvaluateTicker. The
 * trade handlers don't touch the ticker.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>Selects an event.</summary>
/// <param name="EventId">The ID of the event, or 0 for all events of the type.</param>
public sealed record GetPlayEventIdRequest([SortOrder(1)] int EventId, [SortOrder(2)] string EventType)
    : PerUserRequest;

/// <summary>
/// The handler needs only the two IDs afterwards; the event type is there for the server, as text
/// from TableTexts.
/// </summary>
public sealed record ReceivePlayEventRewardRequest(
    [SortOrder(1)] int EventId,
    [SortOrder(2)] int EventDetailId,
    [SortOrder(3)] string EventType
) : PerUserRequest;

public sealed record SetTradeEventRequest([SortOrder(1)] int TradeEventId, [SortOrder(2)] int EventId) : PerUserRequest;

// Commands for events with missions and trades.
partial class WebRequest2
{
    /// <summary>
    /// Loads the events. The reply replaces the whole list, so add this command before those that add other events.
    /// </summary>
    public WebRequest2 getPlayEventList() => Add(WebProtocol.getPlayEventList, new Request());

    public WebRequest2 getPlayEventRecord(int eventId, PlayEventType eventType) =>
        Add(
            WebProtocol.getPlayEventRecord,
            new GetPlayEventIdRequest(eventId, TableTexts<PlayEventType>.Format(eventType))
        );

    public WebRequest2 getPlayEventRewardRecord(int eventId, PlayEventType eventType) =>
        Add(
            WebProtocol.getPlayEventRewardRecord,
            new GetPlayEventIdRequest(eventId, TableTexts<PlayEventType>.Format(eventType))
        );

    public WebRequest2 receivePlayEventReward(int eventId, PlayEventType eventType, int eventDetailId) =>
        Add(
            WebProtocol.receivePlayEventReward,
            new ReceivePlayEventRewardRequest(eventId, eventDetailId, TableTexts<PlayEventType>.Format(eventType))
        );

    public WebRequest2 getTradeEventList() => Add(WebProtocol.getTradeEventList);

    /// <summary>
    /// The request takes the IDs in the opposite order. setTradeEvent(12, 3) builds a request with
    /// TradeEventId 3 and EventId 12, and as both are int, the compiler won't notice a swap.
    /// </summary>
    public WebRequest2 setTradeEvent(int eventId, int tradeId) =>
        Add(WebProtocol.setTradeEvent, new SetTradeEventRequest(tradeId, eventId));
}

partial class WebResponseProcessor
{
    static void getPlayEventList(GetPlayEventListResponse reply)
    {
        Player.EventManager.ApplyHalvexPlayEvent(reply);
        Player.QuestManager.InitTickerMarigo();
    }

    static void getPlayEventRecord(GetPlayEventRecordResponse reply)
    {
        // Without a good status, the progress stored earlier and the ticker stay as they are.
        if (!reply.Status)
            return;
        Player.EventManager.ApplyHalvexPlayEventRecord(reply);
        Player.QuestManager.EvaluateTicker();
    }

    static void getPlayEventRewardRecord(GetPlayEventRewardRecordResponse reply)
    {
        Player.EventManager.ApplyHalvexPlayEventRewardRecord(reply);
        Player.QuestManager.EvaluateTicker();
    }

    /// <summary>
    /// Marks the reward as received. The status is ignored: it is only false if the reward was received before.
    /// </summary>
    static void receivePlayEventReward(ReceivePlayEventRewardRequest request)
    {
        // The IDs come from the request, as this handler takes no reply. It doesn't call
        // ProcessRewardList itself, unlike the handler for mission rewards.
        Player.EventManager.ApplyHalvexPlayEventRewardReceived(request.EventId, request.EventDetailId);
        Player.QuestManager.EvaluateTicker();
    }

    static void getTradeEventList(GetTradeEventListResponse reply) =>
        Player.EventManager.ApplyHalvexTradeEventInfo(reply);

    static void setTradeEvent(SetTradeEventRequest request, StatusResponse reply)
    {
        // Exchange is only handed over here; ApplyHalvexTrade supplies the two rewards and says
        // whether the received one goes by mail.
        if (reply.Status)
            Player.EventManager.ApplyHalvexTrade(request.EventId, request.TradeEventId, Exchange);
    }

    static void Exchange(Reward given, Reward received, bool isSentByMail)
    {
        // The cost goes through the same path as a reward, with its sign turned: giving 30 is
        // processed as -30.
        ProcessRewardList([new(given.Type, given.Id, -given.Value)]);
        // An item sent by mail isn't added here, or it would count before the player takes it from
        // the mail.
        if (!isSentByMail)
            ProcessRewardList([new(received.Type, received.Id, received.Value)]);
    }
}
