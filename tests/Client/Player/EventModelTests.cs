using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Data.PlayEventType;

namespace Velmora.Tests;

/// <summary>What the pages of events ask of their event.</summary>
public sealed class EventModelTests : IDisposable
{
    readonly PlayerWorld world = new();
    readonly DateTime now = ServerTimeHelper.GetTime();

    public void Dispose() => world.Dispose();

    HXEvent Event(PlayEventType type, params PlayEventStruct[] steps) =>
        new(
            new()
            {
                EventId = 12,
                EventType = type,
                StartDate = now.AddHours(-1),
                EndDate = now.AddHours(1),
                ExposeDate = now.AddHours(1),
                PlayEventList = [.. steps],
            }
        );

    /// <summary>Seconds from now to its start, its end, and until when it is shown.</summary>
    [Theory]
    [InlineData(INGAME, 1, 0, 9, 9, true, true)]
    [InlineData(INGAME, 1, 1, 9, 9, false, false)]
    [InlineData(INGAME, 1, -9, 0, 0, true, true)]
    [InlineData(INGAME, 1, -9, -1, 0, false, true)]
    [InlineData(INGAME, 1, -9, -2, -1, false, false)]
    [InlineData(INGAME, 0, -9, 9, 9, false, true)]
    [InlineData(CHARGE, 0, -9, 9, 9, true, true)]
    [InlineData(NONE, 1, -9, 9, 9, false, true)]
    public void An_event_runs_between_its_dates(
        PlayEventType type,
        int steps,
        int start,
        int end,
        int expose,
        bool isOpen,
        bool canExpose
    )
    {
        var entry = new HXEvent(
            new()
            {
                EventId = 12,
                EventType = type,
                StartDate = now.AddSeconds(start),
                EndDate = now.AddSeconds(end),
                ExposeDate = now.AddSeconds(expose),
                PlayEventList = [.. Enumerable.Repeat(new PlayEventStruct(), steps)],
            }
        );
        Assert.Equal((isOpen, canExpose), (entry.IsOpen, entry.CanExpose));
    }

    /// <summary>Gifts that come by themselves are there at the goal; others once they were taken.</summary>
    [Theory]
    [InlineData(RewardMethodType.DIRECT, null, false, false)]
    [InlineData(RewardMethodType.DIRECT, 2, false, false)]
    [InlineData(RewardMethodType.DIRECT, 3, false, true)]
    [InlineData(RewardMethodType.INDIRECT, null, false, false)]
    [InlineData(RewardMethodType.INDIRECT, 3, false, false)]
    [InlineData(RewardMethodType.INDIRECT, 3, true, true)]
    public void A_mission_is_done_when_its_gift_is_there(RewardMethodType method, int? count, bool isTaken, bool isDone)
    {
        foreach (var type in (PlayEventType[])[MARIGO, PUZZLE])
        {
            var mission = new PlayEventStruct
            {
                EventId = 12,
                EventDetailId = 1,
                GoalCount = 3,
                RewardMethod = method,
            };
            var entry = Event(type, mission);
            for (int i = 0; i < 2; i++) // the counts come anew after each song, without what was taken
            {
                entry.UpdateRecord(
                    count is { } reached
                        ? [new() { EventDetailId = 1, Count = reached }]
                        : [new() { EventDetailId = 9 }]
                );
                if (isTaken && i == 0)
                    entry.UpdateRewardReceived(1);
                Assert.Equal((count ?? 0, isDone), (mission.CurrentGoalCount, mission.Status));
            }
        }
    }

    /// <summary>Copper becomes silver, silver gold, and both buy gifts.</summary>
    [Fact]
    public void Coins_are_changed_as_long_as_a_better_one_buys_something()
    {
        var market = Event(TRADE);
        TradeList silver = Trade(3, 2, 9, 1);
        TradeList gold = Trade(4, 3, 9, 2);
        market.Trades = [Trade(1, 1, 2, 0), Trade(2, 2, 3, 0), silver, gold];
        Assert.Equal([1, 2, 3], market.TradeItems.Select(static coin => coin.Id));
        Assert.Equal([true, true, false, false], Exchangeable());
        gold.UserCount = 2;
        Assert.Equal([true, false, false, false], Exchangeable());
        silver.UserCount = 1;
        Assert.Equal([false, false, false, false], Exchangeable());

        bool[] Exchangeable() => [.. Enumerable.Range(1, 4).Select(market.IsExchangeableItems)];
        static TradeList Trade(int id, int from, int to, int limit) =>
            new()
            {
                TradeId = id,
                limitCount = limit,
                fromItem = [new(RewardType.RT_ITEM, from, 1)],
                toItem = [new(RewardType.RT_ITEM, to, 1)],
            };
    }

    /// <summary>Cells count from 0 on the board, and from 1 at the server.</summary>
    [Theory]
    [InlineData(13, 2, 15, "14 15")]
    [InlineData(14, 2, 0, "15 0")]
    [InlineData(14, 4, 0, "15 0")]
    [InlineData(3, 2, 9, "9")] // the server knows better
    [InlineData(3, 0, 4, "4")]
    [InlineData(3, 7, 4, "4")]
    public void A_throw_ends_at_the_start_or_where_the_server_says(int from, int number, int target, string way) =>
        Assert.Equal(way, string.Join(' ', MarbleBoard.WayOf(from, number, target)));

    [Fact]
    public void Laps_tell_each_gift_once_with_its_first_amount()
    {
        var board = Event(MARBLE);
        Assert.Equal((0, 10, 10), (board.LapGifts.Count, board.RemainDiceCount, board.MostThrowsOfDay)); // until the server has told
        board.MarbleRewards = new() { RewardList = [Gift(102, 200), Gift(2, 5), Gift(101, 100), Gift(1, 7)] };
        board.Marble = new() { PointToday = 4 };
        Assert.Equal(
            (100, "1 2", 200, 6),
            (
                board.LapGifts.Single().Value,
                string.Join(' ', board.Cells.Select(static cell => cell.Sequence)),
                board.GiftsOfLap(2)[0].Value,
                board.RemainDiceCount
            )
        );
        board.ResetTodayPoint();
        Assert.Equal(10, board.RemainDiceCount);

        static MarbleReward Gift(int number, int value) =>
            new() { Sequence = number, RewardList = [new(RewardType.RT_ITEM, 1, value)] };
    }
}
