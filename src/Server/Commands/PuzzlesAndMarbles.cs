using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the monthly puzzles and board games.</summary>
static class PuzzleAndMarbleCommands
{
    [Command("event.getUserPuzzleEventValue")]
    static GetUserPuzzleEventValueResponse GetUserPuzzleEventValue(Player player) =>
        new()
        {
            PuzzleList =
            [
                .. player
                    .GetEvents(PlayEventType.PUZZLE)
                    .Select(monthlyEvent => new PuzzleInfo
                    {
                        EventId = monthlyEvent.Id,
                        PuzzleData = player.GetEventProgress(monthlyEvent).Pieces,
                    }),
            ],
        };

    [Command("event.openPuzzlePiece")]
    static OpenPuzzlePieceResponse OpenPuzzlePiece(Player player, int eventId, int piece) =>
        new() { PuzzleValue = player.OpenPuzzlePiece(eventId, piece) };

    [Command("game.getMarbleEvent")]
    static GetMarbleEventResponse GetMarbleEvent(Player player) =>
        new()
        {
            eventList =
            [
                .. player.GetEvents(PlayEventType.MARBLE).Select(monthlyEvent => CreateBoard(player, monthlyEvent)),
            ],
        };

    static EventListMarble CreateBoard(Player player, MonthlyEvent monthlyEvent)
    {
        var reply = EventReplies.Create<EventListMarble>(player, monthlyEvent);
        reply.RewardList =
        [
            .. monthlyEvent.Kind.Gifts.Select(rewards => new MarbleReward
            {
                Sequence = rewards.Key,
                RewardList = player.GetEventGifts(monthlyEvent, rewards.Key),
            }),
        ];
        return reply;
    }

    [Command("event.getMarbleInfo")]
    static GetMarbleInfoResponse GetMarbleInfo(Player player, int eventId)
    {
        var monthlyEvent = player.GetEvent(eventId, PlayEventType.MARBLE);
        var board = player.GetBoard(monthlyEvent);
        return new()
        {
            Status = true,
            CellCount = Player.GetCellCount(monthlyEvent),
            Position = board.Position,
            CompleteCount = board.Laps - board.LapsTaken,
            PointCurr = board.Dice,
            PointToday = board.GetThrows(player.Now),
            PointTodayMax = Board.MaxThrowsPerDay,
        };
    }

    [Command("event.setMarbleRoll")]
    static SetMarbleRollResponse SetMarbleRoll(Player player, int eventId) =>
        player.ThrowDie(eventId) is var (number, position)
            ? new()
            {
                Status = true,
                Number = number,
                RewardSeauence = position,
            }
            : new();

    [Command("event.setMarbleComplete")]
    static SetMarbleCompleteResponse SetMarbleComplete(Player player, int eventId)
    {
        var rewardNumber = player.ClaimLapReward(eventId);
        return new() { Status = rewardNumber != null, RewardSeauence = rewardNumber ?? 0 };
    }
}
