using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the monthly puzzles and board games.</summary>
static class PuzzleAndMarbleCommands
{
    [Command("event.getUserPuzzleEventValue")]
    static object GetUserPuzzleEventValue(Player player) =>
        new
        {
            puzzle_event = player
                .GetEvents(PlayEventType.PUZZLE)
                .Select(monthlyEvent => new
                {
                    event_id = monthlyEvent.Id,
                    puzzle_value = player.GetEventProgress(monthlyEvent).Pieces,
                }),
        };

    [Command("event.openPuzzlePiece")]
    static object OpenPuzzlePiece(Player player, int eventId, int piece) =>
        new { puzzle_value = player.OpenPuzzlePiece(eventId, piece) };

    [Command("game.getMarbleEvent")]
    static object GetMarbleEvent(Player player) =>
        new
        {
            marble_list = player
                .GetEvents(PlayEventType.MARBLE)
                .Select(monthlyEvent => new BoardEventReply(player, monthlyEvent)
                {
                    RewardList = monthlyEvent.Kind.Gifts.Select(rewards =>
                        (object)
                            new
                            {
                                sequence = rewards.Key,
                                req_count = 0,
                                reward_list = player.GetEventGifts(monthlyEvent, rewards.Key),
                            }
                    ),
                }),
        };

    [Command("event.getMarbleInfo")]
    static object GetMarbleInfo(Player player, int eventId)
    {
        var monthlyEvent = player.GetEvent(eventId, PlayEventType.MARBLE);
        var board = player.GetBoard(monthlyEvent);
        return new
        {
            status = true,
            stamina_total = 0,
            point_total = 0,
            point_use = 0,
            upd_day = 0,
            cell_count = Player.GetCellCount(monthlyEvent),
            position = board.Position,
            complete_count = board.Laps - board.LapsTaken,
            point_curr = board.Dice,
            point_today = board.GetThrows(player.Now),
            point_today_max = Board.MaxThrowsPerDay,
        };
    }

    [Command("event.setMarbleRoll")]
    static object SetMarbleRoll(Player player, int eventId) =>
        player.ThrowDie(eventId) is var (number, position)
            ? new
            {
                status = true,
                number,
                position,
            }
            : new
            {
                status = false,
                number = 0,
                position = 0,
            };

    [Command("event.setMarbleComplete")]
    static object SetMarbleComplete(Player player, int eventId)
    {
        var rewardNumber = player.ClaimLapReward(eventId);
        return new { status = rewardNumber != null, reward_sequence = rewardNumber ?? 0 };
    }
}
