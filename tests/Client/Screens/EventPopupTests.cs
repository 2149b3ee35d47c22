using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.PlayEventType;

namespace Velmora.Tests;

/// <summary>
/// The popup of events in the lobby, with the real server and an account in the middle of all of them.
/// </summary>
public sealed class EventPopupTests : IDisposable
{
    readonly PopupGame game = new();

    public EventPopupTests()
    {
        game.Await(static () =>
            Events.GetEventList().Count == 7 && Find(MARBLE).Marble != null && Find(TRADE).Trades.Count > 0
        );
        game.Pass(1);
    }

    public void Dispose() => game.Dispose();

    static VLUEventManager Events => VL2Util.userDataManager!.EventManager;

    static HXEvent Find(PlayEventType type) =>
        Events.GetEvent(Events.GetEventList().First(entry => entry.EventType == type).EventId)!;

    HalvexEventPopup Open(int eventId)
    {
        var popup = Popup.CreatePopup<HalvexEventPopup>();
        popup.Initialize(new HalvexEventPopupParam { MoveEventId = eventId });
        return game.Show(popup);
    }

    static HalvexEventBase Panel => WidgetScreen.Inst.CameraTrans.AllBelow<HalvexEventBase>().Single();
    static HalvexEventNode[] Nodes => [.. WidgetScreen.Inst.CameraTrans.AllBelow<HalvexEventNode>()];
    static int Gifts => BootedGame.Popups.Count(static popup => popup is NewCommonRewardPopup);

    void Choose(PlayEventType type)
    {
        Nodes.Single(node => node.EventId == Find(type).EventId).Object.Get<Trigger>()!.Click();
        game.Pass(0.1);
    }

    [Fact]
    public void Each_event_has_its_page_and_the_wanted_one_comes_first()
    {
        Open(Find(PUZZLE).EventId);
        Assert.IsType<HalvexEventPanelPuzzle>(Panel);
        var puzzle = Panel;
        foreach (
            var (type, page) in ((PlayEventType, Type)[])
                [
                    (INGAME, typeof(PlayEventInfoPopup)),
                    (MARIGO, typeof(MarigoEventInfoPopup)),
                    (CHARGE, typeof(HalvexEventPanelCharge)),
                    (ATTEND, typeof(SpecialAttendanceEventInfo)),
                    (TRADE, typeof(HalvexEventPanelTrade)),
                    (MARBLE, typeof(EventPanelMarble)),
                ]
        )
        {
            Choose(type);
            Assert.IsType(page, Panel);
        }
        Choose(PUZZLE);
        Assert.Same(puzzle, Panel);
        Assert.DoesNotContain(game.Logged, static line => line.Contains("Exception"));

        foreach (int unknown in (int[])[0, 99])
        {
            Open(unknown);
            Assert.IsType<PlayEventInfoPopup>(Panel);
        }
    }

    /// <summary>Three days are done, and the fourth is open. Whoever comes back finds it again.</summary>
    [Fact]
    public void Only_the_open_day_asks_for_purchases()
    {
        Open(Find(CHARGE).EventId);
        Assert.Equal((4, true), (ShownDay(), AsksForMore()));
        Panel.Object.AllBelow<ChargeEventSlot>().Single(static day => day.Day == 5).Object.Get<Trigger>()!.Click();
        Assert.Equal((5, false), (ShownDay(), AsksForMore()));
        Choose(TRADE);
        Choose(CHARGE);
        Assert.Equal((4, true), (ShownDay(), AsksForMore()));

        static int ShownDay() =>
            Panel
                .Words()
                .Where(static text => text.StartsWith("Day "))
                .GroupBy(static text => text)
                .Where(static day => day.Count() == 2)
                .Select(static day => int.Parse(day.Key[4..]))
                .Single();
        static bool AsksForMore() => Panel.Words().Any(static text => text.EndsWith("EVENT_TO_BUY".UiLocalize("")));
    }

    [Fact]
    public void Who_comes_back_finds_the_first_missions()
    {
        Open(Find(MARIGO).EventId);
        var missions = Panel.Object.Below<UIReuseScrollView>()!;
        float top = missions.Share.Y;
        missions.SetShare(0, 1);
        game.Pass(0.1);
        Assert.NotEqual(top, missions.Share.Y);
        Choose(TRADE);
        Choose(MARIGO);
        Assert.Equal(top, missions.Share.Y);
    }

    /// <summary>The lobby asks how far she is only after it knows which events there are.</summary>
    [Fact]
    public void A_page_hears_what_the_server_tells_later()
    {
        Open(Find(INGAME).EventId);
        Events.ApplyHalvexPlayEventRecord(
            new()
            {
                PlayEventRecordList =
                [
                    new()
                    {
                        EventId = Find(INGAME).EventId,
                        GoalType = GoalType.GT_EVENT_POINT_TOTAL,
                        Count = 98_765,
                    },
                ],
            }
        );
        game.Pass(1.5);
        Assert.Contains("98,765", Panel.Words());

        ((PlayEventInfoPopup)Panel).OnClick_EventList();
        game.Pass(1);
        var steps = BootedGame.Popups[^1];
        Assert.Contains("All gifts are yours!", steps.Words());
        Assert.Equal(1, steps.Object.Below<ScrollView>()!.Share.Y, 0.01f);
    }

    [Fact]
    public void A_puzzle_tells_its_price_and_shows_gifts_that_are_still_to_come()
    {
        Open(Find(PUZZLE).EventId);
        Assert.Superset(
            new HashSet<string> { "11 / 25", $"x {Find(PUZZLE).GetPuzzleItemCount} opens one" },
            Panel.Words().ToHashSet()
        );
        var puzzle = (HalvexEventPanelPuzzle)Panel;
        puzzle.OnClickReward(4);
        Assert.NotNull(puzzle.Object.Below<UIPuzzleRewardBox>());
        puzzle.OnClickReward(0);
        game.Await(static () => !WebRequest2.webNetwork.IsActive);
        game.Pass(1);
        Assert.Equal(1, Gifts);
        puzzle.OnClickReward(0); // it is hers
        Assert.Null(puzzle.Object.Below<UIPuzzleRewardBox>());
    }

    /// <summary>
    /// What each page claims: granted, refused, and with a line that breaks. Only what was granted is shown, and the
    /// button can be pressed again.
    /// </summary>
    [Theory]
    [InlineData(CHARGE, "sendMailDayPaymentReward")]
    [InlineData(ATTEND, "sendMailAttendanceReward")]
    [InlineData(TRADE, "setTradeEvent")]
    [InlineData(PUZZLE, "receivePlayEventReward")]
    [InlineData(MARBLE, "setMarbleComplete")]
    [InlineData(MARBLE, "setMarbleRoll")]
    public void Gifts_are_shown_only_when_the_server_gives_them(PlayEventType type, string command)
    {
        Open(Find(type).EventId);
        void Claim()
        {
            switch (Panel)
            {
                case HalvexEventPanelCharge days:
                    days.Object.AllBelow<ChargeEventSlot>()
                        .Single(static day => day.Day == 3)
                        .Object.Get<Trigger>()!
                        .Click();
                    days.OnClickDayReward();
                    break;
                case HalvexEventPanelPuzzle puzzle:
                    puzzle.OnClickReward(0);
                    break;
                case EventPanelMarble board when command == "setMarbleRoll":
                    board.OnClickThrowDice();
                    break;
                case EventPanelMarble board:
                    board.OnClickGetReward();
                    break;
                case HalvexEventPanelTrade:
                    Press(static () => Panel.Object.AllBelow<TradeEventSlot>()[2].Object.Below<VL2ButtonDirection>()!);
                    break;
                default:
                    Press(static () =>
                        Panel
                            .Object.AllBelow<VL2ButtonDirection>()
                            .First(static button => button is { Text: "Claim", EnabledFlag: true })
                    );
                    break;
            }
            game.Await(static () => !WebRequest2.webNetwork.IsActive);
            game.Await(static () => !InputLock.LockInputState);
        }

        if (type != PUZZLE) // of a mission the game takes a no for "taken before"
        {
            game.Line.Answers[command] = """{"result":{"status":false}}""";
            Claim();
            Assert.Equal((0, false), (Gifts, InputLock.LockInputState));
        }
        game.Line.Answers[command] = """{"error":{"code":"SVC.00007","message":""}}""";
        Claim();
        Assert.Equal((0, false), (Gifts, InputLock.LockInputState));
        Claim();
        game.Pass(1);
        Assert.Equal((1, false), (Gifts, InputLock.LockInputState));

        static void Press(Func<VL2ButtonDirection> find) => find().OnClickTrigger();
    }

    /// <summary>
    /// When another event ends, the player goes on; when hers does, the first one opens; and at last the popup goes
    /// with one message.
    /// </summary>
    [Fact]
    public void Events_end_one_after_another()
    {
        Open(Find(TRADE).EventId);
        ((HalvexEventPanelTrade)Panel).OnClickEventRule();
        game.Pass();
        var rules = BootedGame.Popups[^1];
        End(INGAME);
        Assert.Equal((6, true, true), (Nodes.Length, rules.Alive, Panel is HalvexEventPanelTrade));
        End(TRADE);
        Assert.Equal((5, false, true), (Nodes.Length, rules.Alive, Panel is MarigoEventInfoPopup));

        Events.ApplyHalvexPlayEvent(new()); // the server knows of none any more
        game.Await(static () => BootedGame.Popups.Length == 2);
        Assert.Equal(
            "This month's events have ended",
            BootedGame.Popups[^1].Object.AllBelow<Label>().First(static label => label.Text != "").Text
        );
        BootedGame.Press("OK");
        game.Pass(1);
        Assert.Empty(BootedGame.Popups);

        void End(PlayEventType type)
        {
            var ended = Events.GetEventList().First(entry => entry.EventType == type);
            ended.EndDate = ended.ExposeDate = default;
            game.Pass(1.5);
        }
    }

    /// <summary>The list came anew, as it does when the player is back in the lobby.</summary>
    [Fact]
    public void A_page_goes_on_with_the_event_of_the_same_number()
    {
        Open(Find(MARBLE).EventId);
        new WebRequest2().getPlayEventList().getMarbleEvent().getMarbleInfo(Find(MARBLE).EventId).Request();
        game.Await(static () => !WebRequest2.webNetwork.IsActive);
        game.Pass(1.5);
        ((EventPanelMarble)Panel).OnClickThrowDice();
        game.Await(static () => Find(MARBLE).GetDiceCount == 11);
    }

    /// <summary>All seven pages are there, one of them in view.</summary>
    [Fact]
    public void A_second_passes_without_garbage()
    {
        Open(0);
        foreach (var type in (PlayEventType[])[MARIGO, PUZZLE, CHARGE, ATTEND, TRADE, MARBLE, INGAME])
            Choose(type);
        var pages = WidgetScreen.Inst.CameraTrans.AllBelow<HalvexEventBase>(inactive: true);
        var now = ServerTimeHelper.GetTime();
        foreach (var page in pages)
            page.UpdateTime(now);

        long before = GC.GetAllocatedBytesForCurrentThread();
        foreach (var page in pages)
            page.UpdateTime(now);
        Assert.Equal((7, 0), (pages.Count, GC.GetAllocatedBytesForCurrentThread() - before));
    }
}
