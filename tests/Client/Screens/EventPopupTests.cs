/*
 * Opens the event popup in a running game and checks its pages, the claiming of rewards and the
 * passing of time. The constructor waits until the events have arrived, and since xUnit creates an
 * instance for each test, every test gets its own game, which is disposed afterwards. Tests then
 * open the popup for an event, switch pages by clicking the entries of the list, and find the
 * visible page in the widget tree. The page has to be looked up again after each switch.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.PlayEventType;

namespace Velmora.Tests;

/// <summary>
/// Tests the popup of events, with the real server and an account that has made progress in all events.
/// </summary>
public sealed class EventPopupTests : IDisposable
{
    readonly PopupGame game = new();

    public EventPopupTests()
    {
        // The details of events arrive separately from the list, so waiting for the list is not
        // enough. The count is checked first, because FindEvent throws as long as the list has no
        // event of the type.
        game.Await(static () =>
            Events.GetEventList().Count == 7 && FindEvent(MARBLE).Marble != null && FindEvent(TRADE).Trades.Count > 0
        );
        game.Advance(1);
    }

    public void Dispose() => game.Dispose();

    static VLUEventManager Events => VL2Util.userDataManager!.EventManager;

    /// <summary>
    /// The list only supplies the ID; the event with its details comes from GetEvent. If there were
    /// several events of a type, the first one would be used.
    /// </summary>
    static HXEvent FindEvent(PlayEventType type) =>
        Events.GetEvent(Events.GetEventList().First(entry => entry.EventType == type).EventId)!;

    HalvexEventPopup Open(int eventId)
    {
        var popup = Popup.CreatePopup<HalvexEventPopup>();
        popup.Initialize(new HalvexEventPopupParam { MoveEventId = eventId });
        return game.Show(popup);
    }

    /// <summary>
    /// Hidden pages are not found by default, so Single also makes sure that exactly one page is
    /// visible.
    /// </summary>
    static HalvexEventBase Panel => WidgetScreen.Inst.CameraTrans.FindAllInChildren<HalvexEventBase>().Single();
    static HalvexEventNode[] Nodes => [.. WidgetScreen.Inst.CameraTrans.FindAllInChildren<HalvexEventNode>()];
    static int RewardPopupCount => BootedGame.Popups.Count(static popup => popup is NewCommonRewardPopup);

    /// <summary>
    /// Clicks the entry of the event in the list. Single throws if the event has no entry, for
    /// example after it has ended.
    /// </summary>
    void SelectEvent(PlayEventType type)
    {
        Nodes.Single(node => node.EventId == FindEvent(type).EventId).Object.Get<Trigger>()!.Click();
        game.Advance(0.1);
    }

    [Fact]
    public void Each_event_has_its_own_page_and_the_requested_one_is_shown_first()
    {
        Open(FindEvent(PUZZLE).EventId);
        Assert.IsType<HalvexEventPanelPuzzle>(Panel);
        // The page is remembered to check at the end that returning to an event shows the same
        // object and not a new page.
        var puzzle = Panel;
        (PlayEventType, Type)[] pages =
        [
            (INGAME, typeof(PlayEventInfoPopup)),
            (MARIGO, typeof(MarigoEventInfoPopup)),
            (CHARGE, typeof(HalvexEventPanelCharge)),
            (ATTEND, typeof(SpecialAttendanceEventInfo)),
            (TRADE, typeof(HalvexEventPanelTrade)),
            (MARBLE, typeof(EventPanelMarble)),
        ];
        foreach (var (type, page) in pages)
        {
            SelectEvent(type);
            Assert.IsType(page, Panel);
        }
        SelectEvent(PUZZLE);
        Assert.Same(puzzle, Panel);
        // An exception in the game may only show up in the log, where it would not fail the test
        // by itself.
        Assert.DoesNotContain(game.Logged, static line => line.Contains("Exception"));

        // An ID without an event must not leave the popup empty. It falls back to the page of the
        // INGAME event.
        foreach (int unknownId in (int[])[0, 99])
        {
            Open(unknownId);
            Assert.IsType<PlayEventInfoPopup>(Panel);
        }
    }

    /// <summary>
    /// Three days are completed, and purchases count for the fourth one. It is selected again when the player returns
    /// to the page.
    /// </summary>
    [Fact]
    public void Only_the_current_day_shows_how_much_is_left_to_buy()
    {
        Open(FindEvent(CHARGE).EventId);
        Assert.Equal((4, true), (GetSelectedDay(), ShowsRemainingAmount()));
        // Day 5 comes after the current one, so nothing can be bought for it yet and the remaining
        // amount disappears.
        Panel
            .Object.FindAllInChildren<ChargeEventSlot>()
            .Single(static day => day.Day == 5)
            .Object.Get<Trigger>()!
            .Click();
        Assert.Equal((5, false), (GetSelectedDay(), ShowsRemainingAmount()));
        SelectEvent(TRADE);
        SelectEvent(CHARGE);
        Assert.Equal((4, true), (GetSelectedDay(), ShowsRemainingAmount()));

        // The name of the selected day is on the page twice, that of any other day is not. The
        // group with two texts is therefore the selection, and cutting four characters off "Day 4"
        // leaves the number 4.
        static int GetSelectedDay() =>
            Panel
                .GetTexts()
                .Where(static text => text.StartsWith("Day "))
                .GroupBy(static text => text)
                .Where(static day => day.Count() == 2)
                .Select(static day => int.Parse(day.Key[4..]))
                .Single();
        static bool ShowsRemainingAmount() => Panel.GetTexts().Any(static text => text.StartsWith("Buy gems for "));
    }

    [Fact]
    public void The_mission_list_is_scrolled_to_the_top_when_the_player_returns()
    {
        Open(FindEvent(MARIGO).EventId);
        var missions = Panel.Object.FindInChildren<UIReuseScrollView>()!;
        float top = missions.NormalizedPosition.Y;
        missions.SetNormalizedPosition(0, 1);
        game.Advance(0.1);
        // Without this check, the test would also pass if the list had never moved.
        Assert.NotEqual(top, missions.NormalizedPosition.Y);
        SelectEvent(TRADE);
        SelectEvent(MARIGO);
        Assert.Equal(top, missions.NormalizedPosition.Y);
    }

    /// <summary>The lobby requests the player's progress after it has received the list of events.</summary>
    [Fact]
    public void An_open_page_shows_progress_that_arrives_later()
    {
        // The page is opened before the record arrives, so the number can only appear if the open
        // page updates itself.
        Open(FindEvent(INGAME).EventId);
        Events.ApplyHalvexPlayEventRecord(
            new()
            {
                PlayEventRecordList =
                [
                    new()
                    {
                        EventId = FindEvent(INGAME).EventId,
                        GoalType = GoalType.GT_EVENT_POINT_TOTAL,
                        Count = 98_765,
                    },
                ],
            }
        );
        // The page does not have to react at once; it gets some time to pick up the new record.
        game.Advance(1.5);
        Assert.Contains("98,765", Panel.GetTexts());

        ((PlayEventInfoPopup)Panel).OnClick_EventList();
        game.Advance(1);
        var steps = BootedGame.Popups[^1];
        Assert.Contains("All gifts are yours!", steps.GetTexts());
        // All steps are reached with this number of points, so the list of steps opens at its end,
        // which is position 1.
        Assert.Equal(1, steps.Object.FindInChildren<ScrollView>()!.NormalizedPosition.Y, 0.01f);
    }

    [Fact]
    public void A_puzzle_shows_its_price_and_the_contents_of_unearned_rewards()
    {
        Open(FindEvent(PUZZLE).EventId);
        // The first set is the expected part: both texts must be on the page, and other texts are
        // ignored.
        Assert.Superset(
            new HashSet<string> { "11 / 25", $"{FindEvent(PUZZLE).GetPuzzleItemCount} open one tile" },
            Panel.GetTexts().ToHashSet()
        );
        var puzzle = (HalvexEventPanelPuzzle)Panel;
        // This reward is not earned yet, so a click opens a box with its contents instead of
        // sending a request. The reward at 0 is earned, and a click claims it.
        puzzle.OnClickReward(4);
        Assert.NotNull(puzzle.Object.FindInChildren<UIPuzzleRewardBox>());
        puzzle.OnClickReward(0);
        game.Await(static () => !WebRequest2.webNetwork.IsActive);
        game.Advance(1);
        Assert.Equal(1, RewardPopupCount);
        puzzle.OnClickReward(0); // Already claimed.
        Assert.Null(puzzle.Object.FindInChildren<UIPuzzleRewardBox>());
    }

    /// <summary>
    /// Claims the reward of a page three times. The server first rejects the command, then fails, and finally accepts
    /// it. Rewards are only shown in the last case, and the button can be pressed again after an error.
    /// </summary>
    [Theory]
    [InlineData(CHARGE, "sendMailDayPaymentReward")]
    [InlineData(ATTEND, "sendMailAttendanceReward")]
    [InlineData(TRADE, "setTradeEvent")]
    [InlineData(PUZZLE, "receivePlayEventReward")]
    [InlineData(MARBLE, "setMarbleComplete")]
    [InlineData(MARBLE, "setMarbleRoll")]
    public void Rewards_are_shown_only_if_the_server_grants_them(PlayEventType type, string command)
    {
        Open(FindEvent(type).EventId);
        // Presses whatever claims the reward on the current page, then waits for the answer and
        // the release of the input lock. A lock that remained after an error would keep the second
        // wait from completing.
        void Claim()
        {
            switch (Panel)
            {
                // The page opens on day 4, which is not completed. Day 3 is, so it has to be
                // selected before its reward can be claimed.
                case HalvexEventPanelCharge days:
                    days.Object.FindAllInChildren<ChargeEventSlot>()
                        .Single(static day => day.Day == 3)
                        .Object.Get<Trigger>()!
                        .Click();
                    days.OnClickDayReward();
                    break;
                case HalvexEventPanelPuzzle puzzle:
                    puzzle.OnClickReward(0);
                    break;
                // Both marble commands belong to the same page, so the command decides which
                // button is pressed. This case has to come before the general one for the board.
                case EventPanelMarble board when command == "setMarbleRoll":
                    board.OnClickThrowDice();
                    break;
                case EventPanelMarble board:
                    board.OnClickGetReward();
                    break;
                case HalvexEventPanelTrade:
                    Panel
                        .Object.FindAllInChildren<TradeEventSlot>()[2]
                        .Object.FindInChildren<VL2ButtonDirection>()!
                        .OnClickTrigger();
                    break;
                default:
                    Panel
                        .Object.FindAllInChildren<VL2ButtonDirection>()
                        .First(static button => button is { Text: "Claim", EnabledFlag: true })
                        .OnClickTrigger();
                    break;
            }
            game.Await(static () => !WebRequest2.webNetwork.IsActive);
            game.Await(static () => !InputLock.LockInputState);
        }

        if (type != PUZZLE) // For missions, the game interprets this answer as "already claimed".
        {
            game.Connection.Replies[command] = """{"result":{"status":false}}""";
            Claim();
            Assert.Equal((0, false), (RewardPopupCount, InputLock.LockInputState));
        }
        // Each replaced reply is used up by one request. The last call therefore reaches the real
        // server, which grants the reward.
        game.Connection.Replies[command] = ErrorCodes.NotAvailable;
        Claim();
        Assert.Equal((0, false), (RewardPopupCount, InputLock.LockInputState));
        Claim();
        game.Advance(1);
        Assert.Equal((1, false), (RewardPopupCount, InputLock.LockInputState));
    }

    /// <summary>
    /// If another event ends, the current page stays open. If the current event ends, the first remaining one is
    /// selected. If all events have ended, one message is shown and the popup closes.
    /// </summary>
    [Fact]
    public void Events_disappear_one_after_another_when_they_end()
    {
        Open(FindEvent(TRADE).EventId);
        ((HalvexEventPanelTrade)Panel).OnClickEventRule();
        game.Advance();
        var rules = BootedGame.Popups[^1];
        End(INGAME);
        // The rules belong to the trade event, so they stay open with its page when a different
        // event ends.
        Assert.Equal((6, true, true), (Nodes.Length, rules.IsAlive, Panel is HalvexEventPanelTrade));
        End(TRADE);
        // The rules close together with their event. INGAME has already ended, so MARIGO is now
        // the first remaining event.
        Assert.Equal((5, false, true), (Nodes.Length, rules.IsAlive, Panel is MarigoEventInfoPopup));

        Events.ApplyHalvexPlayEvent(new()); // The server has no more events.
        // The two popups are the event popup and the message on top of it. Confirming the message
        // closes both.
        game.Await(static () => BootedGame.Popups.Length == 2);
        Assert.Equal(
            "This month's events have ended",
            BootedGame.Popups[^1].Object.FindAllInChildren<Label>().First(static label => label.Text != "").Text
        );
        BootedGame.Press("OK");
        game.Advance(1);
        Assert.Empty(BootedGame.Popups);

        // Sets both dates of the list entry to the default value, which lies in the distant past.
        // The popup notices the end as time passes, so the game has to advance.
        void End(PlayEventType type)
        {
            var ended = Events.GetEventList().First(entry => entry.EventType == type);
            ended.EndDate = ended.ExposeDate = default;
            game.Advance(1.5);
        }
    }

    /// <summary>The server sends the events again when the player returns to the lobby.</summary>
    [Fact]
    public void A_page_continues_with_the_updated_data_of_its_event()
    {
        Open(FindEvent(MARBLE).EventId);
        // Requests the list and the marble details again while the page is open, so the page has
        // to switch from its old data to the new.
        new WebRequest2().getPlayEventList().getMarbleEvent().getMarbleInfo(FindEvent(MARBLE).EventId).Request();
        game.Await(static () => !WebRequest2.webNetwork.IsActive);
        game.Advance(1.5);
        ((EventPanelMarble)Panel).OnClickThrowDice();
        // FindEvent returns the event that the manager holds now. If the page still worked with
        // the old data, the throw would not show up in this count.
        game.Await(static () => FindEvent(MARBLE).GetDiceCount == 11);
    }

    /// <summary>All seven pages exist, and one of them is visible.</summary>
    [Fact]
    public void Updating_the_time_allocates_no_memory()
    {
        Open(0);
        // Pages are only created when they are first shown, so each one is visited. The last one,
        // INGAME, stays visible.
        foreach (var type in (PlayEventType[])[MARIGO, PUZZLE, CHARGE, ATTEND, TRADE, MARBLE, INGAME])
            SelectEvent(type);
        var pages = WidgetScreen.Inst.CameraTrans.FindAllInChildren<HalvexEventBase>(includeInactive: true);
        var now = ServerTimeHelper.GetTime();
        // The first round does the work that is needed once, such as creating texts for this time.
        // Only the second round, with the same time, is measured.
        foreach (var page in pages)
            page.UpdateTime(now);

        // This counter covers the current thread only, so allocations of other threads do not
        // disturb the result.
        long before = GC.GetAllocatedBytesForCurrentThread();
        foreach (var page in pages)
            page.UpdateTime(now);
        Assert.Equal((7, 0), (pages.Count, GC.GetAllocatedBytesForCurrentThread() - before));
    }
}
