/*
 * Tests HXEvent, which combines the description of an event with the player's progress, and the
 * path of a throw in MarbleBoard. The events are created directly from reply objects, and later
 * data arrives through UpdateRecord or by setting properties such as Trades and Marble.
 * CreateEvent makes an event that is open for an hour before and after the current server time,
 * for tests in which the dates do not matter.
 */
using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Data.PlayEventType;

namespace Velmora.Tests;

/// <summary>Tests the data that the pages of events display.</summary>
public sealed class EventModelTests : IDisposable
{
    readonly PlayerFixture fixture = new();
    /// <summary>
    /// Field initializers run in their textual order, so the fixture exists before the server time
    /// is read.
    /// </summary>
    readonly DateTime now = ServerTimeHelper.GetTime();

    public void Dispose() => fixture.Dispose();

    HXEvent CreateEvent(PlayEventType type, params PlayEventStruct[] steps) =>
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

    /// <summary>The dates are given in seconds from now.</summary>
    [Theory]
    [InlineData(INGAME, 1, 0, 9, 9, true, true)]
    [InlineData(INGAME, 1, 1, 9, 9, false, false)]
    [InlineData(INGAME, 1, -9, 0, 0, true, true)]
    [InlineData(INGAME, 1, -9, -1, 0, false, true)]
    [InlineData(INGAME, 1, -9, -2, -1, false, false)]
    [InlineData(INGAME, 0, -9, 9, 9, false, true)]
    [InlineData(CHARGE, 0, -9, 9, 9, true, true)]
    [InlineData(NONE, 1, -9, 9, 9, false, true)]
    public void An_event_is_open_and_visible_between_its_dates(
        PlayEventType type,
        int steps,
        int start,
        int end,
        int expose,
        bool isOpen,
        bool canExpose
    )
    {
        // Start and end belong to the open period, so an offset of 0 still counts as open. This
        // requires that the server clock has not moved on since the dates were set. After its end
        // an event stays visible until the expose date. Without missions an INGAME event is
        // visible but not open, whereas a CHARGE event needs none, and an event of type NONE does
        // not open even with a mission.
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

    /// <summary>
    /// A direct reward is received automatically at the goal. An indirect one has to be claimed by the player.
    /// </summary>
    [Theory]
    [InlineData(RewardMethodType.DIRECT, null, false, false)]
    [InlineData(RewardMethodType.DIRECT, 2, false, false)]
    [InlineData(RewardMethodType.DIRECT, 3, false, true)]
    [InlineData(RewardMethodType.INDIRECT, null, false, false)]
    [InlineData(RewardMethodType.INDIRECT, 3, false, false)]
    [InlineData(RewardMethodType.INDIRECT, 3, true, true)]
    public void A_mission_is_completed_when_its_reward_has_been_received(
        RewardMethodType method,
        int? count,
        bool isClaimed,
        bool isCompleted
    )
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
            // The event works on this mission object itself, so the checks below can read the
            // results from it.
            var entry = CreateEvent(type, mission);
            // The server sends the counts again after each song, without the claimed rewards.
            for (int i = 0; i < 2; i++)
            {
                // Without a count, the record belongs to the unknown mission 9 and must leave
                // mission 1 unchanged.
                entry.UpdateRecord(
                    count is { } currentCount
                        ? [new() { EventDetailId = 1, Count = currentCount }]
                        : [new() { EventDetailId = 9 }]
                );
                // The reward is claimed in the first round only. The second round shows that the
                // next update from the server does not undo the claim.
                if (isClaimed && i == 0)
                    entry.UpdateRewardReceived(1);
                Assert.Equal((count ?? 0, isCompleted), (mission.CurrentGoalCount, mission.Status));
            }
        }
    }

    /// <summary>Copper can be exchanged for silver, silver for gold, and both silver and gold for rewards.</summary>
    [Fact]
    public void Coins_can_only_be_exchanged_for_coins_that_still_buy_something()
    {
        var market = CreateEvent(TRADE);
        // Item 9 is the reward. Silver buys it once and gold twice, whereas the two exchanges
        // between coins have the limit 0, which means no limit.
        TradeList silver = CreateTrade(3, 2, 9, 1);
        TradeList gold = CreateTrade(4, 3, 9, 2);
        market.Trades = [CreateTrade(1, 1, 2, 0), CreateTrade(2, 2, 3, 0), silver, gold];
        // Lists the items that can be given away, each of them once, although silver is used in
        // two trades. The reward is not among them.
        Assert.Equal([1, 2, 3], market.TradeItems.Select(static coin => coin.Id));
        // The last two are false because they lead to the reward and not to another coin.
        Assert.Equal([true, true, false, false], GetExchangeableItems());
        gold.UserCount = 2;
        // Gold has reached its limit, so exchanging silver for gold is pointless. Copper can still
        // become silver, which buys one reward.
        Assert.Equal([true, false, false, false], GetExchangeableItems());
        silver.UserCount = 1;
        // Now silver has no use left either, not even by way of gold, so copper cannot be
        // exchanged any more.
        Assert.Equal([false, false, false, false], GetExchangeableItems());

        bool[] GetExchangeableItems() => [.. Enumerable.Range(1, 4).Select(market.IsExchangeableItems)];
        static TradeList CreateTrade(int id, int from, int to, int limit) =>
            new()
            {
                TradeId = id,
                limitCount = limit,
                fromItem = [new(RewardType.RT_ITEM, from, 1)],
                toItem = [new(RewardType.RT_ITEM, to, 1)],
            };
    }

    /// <summary>The cells are numbered from 0. The last one is 15, followed by the start cell 0.</summary>
    [Theory]
    [InlineData(13, 2, 15, "14 15")]
    [InlineData(14, 2, 0, "15 0")]
    [InlineData(14, 4, 0, "15 0")]
    [InlineData(3, 2, 9, "9")] // The target from the server differs from the throw.
    [InlineData(3, 0, 4, "4")]
    [InlineData(3, 7, 4, "4")]
    public void A_throw_of_the_dice_ends_at_the_start_or_on_the_cell_that_the_server_has_sent(
        int from,
        int moveCount,
        int target,
        string expectedCells
    ) => Assert.Equal(expectedCells, string.Join(' ', MarbleBoard.GetPath(from, moveCount, target)));

    [Fact]
    public void Each_reward_for_laps_is_listed_once_with_its_first_amount()
    {
        var board = CreateEvent(MARBLE);
        // The default values, until the server has sent the data of the board.
        Assert.Equal((0, 10, 10), (board.LapRewards.Count, board.RemainDiceCount, board.MaxDailyThrows));
        // Sequences 101 and 102 are the rewards for laps 1 and 2, while 1 and 2 belong to cells.
        // They are out of order on purpose, because the results are expected in order.
        board.MarbleRewards = new()
        {
            RewardList = [CreateReward(102, 200), CreateReward(2, 5), CreateReward(101, 100), CreateReward(1, 7)],
        };
        board.Marble = new() { PointToday = 4 };
        // Both lap rewards are the same item, so the list has one entry, with the 100 of lap 1
        // although lap 2 was sent first. GetLapRewards(2) still returns the 200 of that lap. Four
        // of the ten throws are used, which leaves 6.
        Assert.Equal(
            (100, "1 2", 200, 6),
            (
                board.LapRewards.Single().Value,
                string.Join(' ', board.CellRewards.Select(static cell => cell.Sequence)),
                board.GetLapRewards(2)[0].Value,
                board.RemainDiceCount
            )
        );
        board.ResetTodayPoint();
        Assert.Equal(10, board.RemainDiceCount);

        // The item is the same for every reward, which is what makes the lap rewards merge into
        // one entry.
        static MarbleReward CreateReward(int sequence, int value) =>
            new() { Sequence = sequence, RewardList = [new(RewardType.RT_ITEM, 1, value)] };
    }
}
