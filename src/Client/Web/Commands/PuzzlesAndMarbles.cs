using Velmora.Data;

namespace Velmora;

/// <summary>Opens a piece of a puzzle.</summary>
/// <param name="PuzzlePos">The number of the piece, counted from 1.</param>
public sealed record OpenPuzzlePieceRequest([SortOrder(1)] int EventId, [SortOrder(2)] int PuzzlePos) : PerUserRequest;

public sealed record MarbleRequest([SortOrder(1)] int EventId) : PerUserRequest;

// Commands for events with a puzzle or a board game.
partial class WebRequest2
{
    public WebRequest2 openPuzzlePiece(int eventId, int puzzlePos) =>
        Add(WebProtocol.openPuzzlePiece, new OpenPuzzlePieceRequest(eventId, puzzlePos));

    public WebRequest2 getUserPuzzleEventValue() => Add(WebProtocol.getUserPuzzleEventValue);

    public WebRequest2 getMarbleEvent() => Add(WebProtocol.getMarbleEvent);

    public WebRequest2 getMarbleInfo(int eventId) => Add(WebProtocol.getMarbleInfo, new MarbleRequest(eventId));

    public WebRequest2 setMarbleRoll(int eventId) => Add(WebProtocol.setMarbleRoll, new MarbleRequest(eventId));

    public WebRequest2 setMarbleComplete(int eventId) => Add(WebProtocol.setMarbleComplete, new MarbleRequest(eventId));
}

// A handler with an optional request does nothing if no request belongs to the reply.
partial class WebResponseProcessor
{
    static void getUserPuzzleEventValue(GetUserPuzzleEventValueResponse reply) =>
        Player.EventManager.ApplyHalvexEventPuzzleInfo(reply);

    /// <summary>Updates the puzzle and pays for the piece, unless it was already open.</summary>
    static void openPuzzlePiece(OpenPuzzlePieceResponse reply, OpenPuzzlePieceRequest? request = null)
    {
        if (request == null)
            return;
        if (!Player.EventManager.ApplyHalvexEventPuzzleInfo(request.EventId, request.PuzzlePos, reply.PuzzleValue))
            return;
        Player.QuestManager.CheckQuest(QuestEvents.PuzzlePieceOpened);
        if (Player.EventManager.GetEvent(request.EventId) is { } puzzle)
            ProcessRewardList([new(RewardType.RT_ITEM, puzzle.GetPuzzleItemId, -puzzle.GetPuzzleItemCount)]);
    }

    static void getMarbleEvent(GetMarbleEventResponse reply)
    {
        if (reply.eventList is not [var marble, ..])
            return;
        Player.EventManager.ApplyMarbleEvent(marble);
        Player.QuestManager.InitTickerMarigo();
    }

    static void getMarbleInfo(GetMarbleInfoResponse reply, MarbleRequest? request = null)
    {
        if (request == null || !reply.Status)
            return;
        Player.EventManager.ApplyEventMarble(request.EventId, reply);
        UpdateMarbleBadges();
    }

    static void setMarbleRoll(SetMarbleRollResponse reply, MarbleRequest? request = null)
    {
        if (request == null || !reply.Status)
            return;
        Player.EventManager.ApplyEventMarbleRoll(request.EventId, reply);
        UpdateMarbleBadges();
    }

    /// <summary>Marks the reward for a lap as received. It is sent by mail.</summary>
    static void setMarbleComplete(SetMarbleCompleteResponse reply, MarbleRequest? request = null)
    {
        if (request == null || !reply.Status)
            return;
        Player.EventManager.DecreaseMarbleCompleteCount(request.EventId);
        UpdateMarbleBadges();
    }

    static void UpdateMarbleBadges()
    {
        Player.QuestManager.UpdateMableTicker();
        Player.QuestManager.EvaluateTicker();
    }
}
