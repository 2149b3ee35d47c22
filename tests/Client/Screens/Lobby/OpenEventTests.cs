using Velmora.Data;

namespace Velmora.Tests;

/// <summary>What the lobby asks of the events that are open, once it knows them.</summary>
public sealed class OpenEventTests : IDisposable
{
    const string Record = "game.getPlayEventRecord";
    const string Rewards = "game.getPlayEventRewardRecord";
    const string Puzzle = "event.getUserPuzzleEventValue";
    const string Board = "event.getMarbleInfo";
    const string Trades = "game.getTradeEventList";
    const string Things = "game.getItemInvenList[0]";

    readonly ServerWorld world = ServerWorld.WithTables();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Only events of songs are asked for by their kind, and a board that is known isn't asked for again.
    /// </summary>
    [Theory]
    [InlineData(PlayEventType.NONE, false)]
    [InlineData(
        PlayEventType.INGAME,
        false,
        Record + """[0,0,"ingame"]""",
        Rewards + """[0,0,"ingame"]""",
        Puzzle + "[0]",
        Trades + "[0]",
        Things
    )]
    [InlineData(
        PlayEventType.MARBLE,
        false,
        Record + """[0,0,""]""",
        Rewards + """[0,0,""]""",
        Puzzle + "[0]",
        Board + "[0,12]",
        Trades + "[0]",
        Things
    )]
    [InlineData(
        PlayEventType.MARBLE,
        true,
        Record + """[0,0,""]""",
        Rewards + """[0,0,""]""",
        Puzzle + "[0]",
        Trades + "[0]",
        Things
    )]
    public void Only_open_events_are_asked_for(PlayEventType open, bool isBoardKnown, params string[] asked)
    {
        var events = world.Player.EventManager;
        if (open == PlayEventType.INGAME)
            events.ApplyHalvexPlayEvent(
                new()
                {
                    PlayEventList =
                    [
                        new()
                        {
                            EventId = 12,
                            EventType = open,
                            StartDate = new(2000, 1, 1),
                            EndDate = DateTime.MaxValue,
                            PlayEventList = [new()],
                        },
                    ],
                }
            );
        if (open == PlayEventType.MARBLE)
            events.ApplyMarbleEvent(
                new()
                {
                    EventId = 12,
                    StartDate = new(2000, 1, 1),
                    EndDate = DateTime.MaxValue,
                    ExposeDate = DateTime.MaxValue,
                }
            );
        if (isBoardKnown)
            events.ApplyEventMarble(12, new());
        int answers = 0;

        Assert.Equal(asked.Length > 0, MainSceneConfig.AskForPlayEvents(events, _ => answers++));
        world.Step();

        Assert.Equal(asked, world.Sent.Count > 0 ? world.Commands() : []);
        Assert.Equal(world.Sent.Count, answers);
    }
}
