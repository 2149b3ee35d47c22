using Velmora.Data;

namespace Velmora.Server;

/// <summary>The puzzles and the board games of the month.</summary>
static class PuzzleAndMarbleCommands
{
    [Command("event.getUserPuzzleEventValue")]
    static object GetUserPuzzleEventValue(Player player) =>
        new
        {
            puzzle_event = player
                .EventsOf(PlayEventType.PUZZLE)
                .Select(running => new { event_id = running.Id, puzzle_value = player.ProgressOf(running).Pieces }),
        };

    [Command("event.openPuzzlePiece")]
    static object OpenPuzzlePiece(Player player, int eventId, int piece) =>
        new { puzzle_value = player.OpenPiece(eventId, piece) };

    [Command("game.getMarbleEvent")]
    static object GetMarbleEvent(Player player) =>
        new
        {
            marble_list = player
                .EventsOf(PlayEventType.MARBLE)
                .Select(running => new BoardEvent(player, running)
                {
                    RewardList = running.Kind.Gifts.Select(gifts =>
                        (object)
                            new
                            {
                                sequence = gifts.Key,
                                req_count = 0,
                                reward_list = player.GiftsOf(running, gifts.Key),
                            }
                    ),
                }),
        };

    [Command("event.getMarbleInfo")]
    static object GetMarbleInfo(Player player, int eventId)
    {
        var running = player.Event(eventId, PlayEventType.MARBLE);
        var board = player.BoardOf(running);
        return new
        {
            status = true,
            stamina_total = 0,
            point_total = 0,
            point_use = 0,
            upd_day = 0,
            cell_count = Player.CellsOf(running),
            position = board.Position,
            complete_count = board.Laps - board.LapsTaken,
            point_curr = board.Dice,
            point_today = board.ThrowsOn(player.Now),
            point_today_max = Board.ThrowsOfDay,
        };
    }

    [Command("event.setMarbleRoll")]
    static object SetMarbleRoll(Player player, int eventId) =>
        player.Throw(eventId) is var (number, position)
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
        var lap = player.ClaimLap(eventId);
        return new { status = lap != null, reward_sequence = lap ?? 0 };
    }
}
