using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests which data the lobby requests for open events.</summary>
public sealed class OpenEventTests : IDisposable
{
    const string Record = "game.getPlayEventRecord";
    const string Rewards = "game.getPlayEventRewardRecord";
    const string Puzzle = "event.getUserPuzzleEventValue";
    const string Board = "event.getMarbleInfo";
    const string Trades = "game.getTradeEventList";
    const string Items = "game.getItemInvenList[0]";

    readonly ServerFixture fixture = ServerFixture.WithTables();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// The commands contain the type only for events in which songs are played. A board whose state is known is not
    /// requested again.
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
        Items
    )]
    [InlineData(
        PlayEventType.MARBLE,
        false,
        Record + """[0,0,""]""",
        Rewards + """[0,0,""]""",
        Puzzle + "[0]",
        Board + "[0,12]",
        Trades + "[0]",
        Items
    )]
    [InlineData(
        PlayEventType.MARBLE,
        true,
        Record + """[0,0,""]""",
        Rewards + """[0,0,""]""",
        Puzzle + "[0]",
        Trades + "[0]",
        Items
    )]
    public void Only_data_of_open_events_is_requested(PlayEventType open, bool isBoardKnown, params string[] commands)
    {
        var events = fixture.Player.EventManager;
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
        int completedCount = 0;

        Assert.Equal(commands.Length > 0, MainSceneConfig.RequestPlayEvents(events, _ => completedCount++));
        fixture.Step();

        Assert.Equal(commands, fixture.Sent.Count > 0 ? fixture.GetCommands() : []);
        Assert.Equal(fixture.Sent.Count, completedCount);
    }
}
