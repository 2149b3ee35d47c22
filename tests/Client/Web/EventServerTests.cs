using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The events of the month with the real server: each gift comes once, by mail.</summary>
public sealed class EventServerTests : IDisposable
{
    readonly OnlineGame game = new();

    public EventServerTests()
    {
        game.Login("somebody");
        game.Ask(static request => LoginBatch.Add(request));
        Learn();
    }

    public void Dispose() => game.Dispose();

    VLUEventManager Events => game.Player.EventManager;

    HXEvent Find(PlayEventType type) =>
        Events.GetEvent(Events.GetEventList().Single(entry => entry.EventType == type).EventId)!;

    int Mails =>
        game.Ask(static request => request.getMailCount())[WebProtocol.getMailCount].GetProperty("count").GetInt32();

    /// <summary>What the lobby asks.</summary>
    void Learn()
    {
        Assert.Empty(game.Ask(LobbyBatch.Add).Refused);
        int board = Find(PlayEventType.MARBLE).EventId;
        Assert.Empty(
            game.Ask(request =>
                request
                    .getPlayEventRecord(0, PlayEventType.INGAME)
                    .getPlayEventRewardRecord(0, PlayEventType.INGAME)
                    .getUserPuzzleEventValue()
                    .getTradeEventList()
                    .getItemInvenList()
                    .getMarbleInfo(board)
            ).Refused
        );
    }

    void Change(Action<Server.Player> change) => game.Server.Change(change);

    /// <summary>What the server says to the same wish, again and again: yes, no, or a refusal.</summary>
    string Wish(WebProtocol command, Func<WebRequest2, WebRequest2> add)
    {
        var reply = game.Ask(request => add(request));
        return reply.Refused is [var code] ? code
            : reply[command].GetProperty("status").GetBoolean() ? "yes"
            : "no";
    }

    /// <summary>
    /// Reached, taken, not reached, another event's, last month's: for missions, visits, purchases and the first
    /// purchase.
    /// </summary>
    [Fact]
    public void EachGiftIsTakenOnce()
    {
        int songs = Find(PlayEventType.INGAME)
            .GetCurrentPlayEventList(GoalType.GT_EVENT_COUNT_TOTAL)
            .Single(static step => step.EventDetailId == 22)
            .GoalCount;
        Change(player =>
        {
            player.Report(new QuestCondition(GoalType.GT_EVENT_COUNT_TOTAL, songs));
            player.Keep(
                new()
                {
                    Name = "a",
                    PackageId = 101,
                    Amount = 600,
                }
            );
        });
        var (points, visits, days) = (
            Find(PlayEventType.INGAME),
            Find(PlayEventType.ATTEND),
            Find(PlayEventType.CHARGE)
        );
        string Mission(int eventId, int id) =>
            Wish(
                WebProtocol.receivePlayEventReward,
                request => request.receivePlayEventReward(eventId, PlayEventType.INGAME, id)
            );
        string Visit(int eventId, int day) =>
            Wish(WebProtocol.sendMailAttendanceReward, request => request.sendMailAttendanceReward(eventId, day));
        string Purchase(int day) =>
            Wish(WebProtocol.sendMailDayPaymentReward, request => request.sendMailDayPaymentReward(days.EventId, day));
        string Paid() =>
            string.Join(
                ' ',
                Find(PlayEventType.CHARGE)
                    .Payment!.DayList!.Select(static day => $"{day.Day}:{day.CurrentCount}{day.Status}")
            );
        string First() =>
            Wish(WebProtocol.sendMailFirstPaymentReward, static request => request.sendMailFirstPaymentReward());
        Assert.Equal(("SVC.00007", "SVC.00007"), (Purchase(1), First()));
        Assert.Equal("yes", Wish(WebProtocol.buyPackage, static request => request.buyPackage(101, "a", "a", 600)));
        string known = Paid();
        Learn();
        Assert.Equal((known, "0:600E 1:600N"), (Paid(), known[..13])); // the game has counted the purchase by itself
        int before = Mails;

        Assert.Equal(
            ["yes", "no", "SVC.00007", "SVC.00005", "SVC.00005", "SVC.00005"],
            [
                Mission(points.EventId, 22),
                Mission(points.EventId, 22),
                Mission(points.EventId, 26),
                Mission(points.EventId, 99),
                Mission(visits.EventId, 22),
                Mission(points.EventId - 10, 22),
            ]
        );
        Assert.Equal(before + 1, Mails);
        Assert.Equal(
            ["yes", "no", "SVC.00007", "SVC.00005", "SVC.00005"],
            [
                Visit(visits.EventId, 1),
                Visit(visits.EventId, 1),
                Visit(visits.EventId, 2),
                Visit(visits.EventId, 8),
                Visit(points.EventId, 1),
            ]
        );
        Assert.Equal(before + 1 + visits.Attendance!.DayList![0].RewardList!.Count, Mails);
        Assert.Equal(
            ["yes", "no", "SVC.00007", "SVC.00007", "SVC.00005"],
            [Purchase(1), Purchase(1), Purchase(2), Purchase(0), Purchase(8)]
        );
        Assert.Equal(["yes", "no"], [First(), First()]);
    }

    /// <summary>What is given is gone, and what has no limit is there at once.</summary>
    [Fact]
    public void TradesTakeWhatTheyGiveFor()
    {
        int market = Find(PlayEventType.TRADE).EventId;
        string Trade(int id) => Wish(WebProtocol.setTradeEvent, request => request.setTradeEvent(market, id));
        int Owned(int item) => game.Player.ItemManager.GetItem(item).Count;
        int before = Mails;

        Assert.Equal(["yes", "yes", "no"], [Trade(1), Trade(1), Trade(1)]); // ten copper coins to begin with
        Assert.Equal((0, 2), (Owned(2001), Owned(2002)));
        Assert.Equal(["yes", "yes", "no", "SVC.00005"], [Trade(3), Trade(3), Trade(3), Trade(99)]);
        Assert.Equal((0, 2, before + 2), (Owned(2002), Find(PlayEventType.TRADE).FindTrade(3)!.UserCount, Mails));
        game.Ask(static request => request.getItemInvenList());
        Assert.Equal((0, 0), (Owned(2001), Owned(2002)));

        Change(static player => player.Give(RewardType.RT_ITEM, 2002, 9));
        Assert.Equal(["yes", "no"], [Trade(3), Trade(3)]); // three times at most
    }

    [Fact]
    public void APieceCostsOnceAndCountsForTheGifts()
    {
        var puzzle = Find(PlayEventType.PUZZLE);
        List<string> Open(int piece) => game.Ask(request => request.openPuzzlePiece(puzzle.EventId, piece)).Refused;
        Change(player =>
            player.Give(
                RewardType.RT_ITEM,
                puzzle.GetPuzzleItemId,
                3 * puzzle.GetPuzzleItemCount - player.Find<Server.Item>(puzzle.GetPuzzleItemId)!.Count
            )
        ); // enough for three

        Assert.Equal(
            ["", "SVC.00007", "SVC.00005"],
            [string.Concat(Open(7)), string.Concat(Open(7)), string.Concat(Open(26))]
        );
        Assert.Equal(["", "", "SVC.00007"], [string.Concat(Open(1)), string.Concat(Open(2)), string.Concat(Open(3))]);

        Assert.Equal("1100001000000000000000000", puzzle.PuzzleData);
        Assert.All(
            puzzle.CreateMissions(MarigoMissionType.BONUS),
            static mission => Assert.Equal(3, mission.CurrentCount)
        );
        Learn();
        Assert.All(
            Find(PlayEventType.PUZZLE).CreateMissions(MarigoMissionType.BONUS),
            static mission => Assert.Equal(3, mission.CurrentCount)
        );
    }

    /// <summary>Who holds enough for the last one pays no gems for more.</summary>
    [Fact]
    public void PiecesAreSoldOnlyWhileTheyOpenSomething()
    {
        var puzzle = Find(PlayEventType.PUZZLE);
        int Held() => game.Player.ItemManager.GetItem(puzzle.GetPuzzleItemId).Count;
        Change(player =>
        {
            player.Put(new Server.EventProgress { EventId = puzzle.EventId, Pieces = new string('1', 24) + '0' });
            player.Give(
                RewardType.RT_ITEM,
                puzzle.GetPuzzleItemId,
                puzzle.GetPuzzleItemCount - 1 - player.Find<Server.Item>(puzzle.GetPuzzleItemId)!.Count
            );
            player.Account.Cash = 1000;
        });
        Learn();
        puzzle = Find(PlayEventType.PUZZLE);
        foreach (bool isUseful in (bool[])[true, false])
        {
            Assert.Equal(isUseful, puzzle.NeedsPieces(Held()));
            Assert.Equal(
                isUseful ? "yes" : "no",
                Wish(WebProtocol.setTradeEvent, request => request.setTradeEvent(puzzle.EventId, 1))
            );
        }
    }

    /// <summary>
    /// Also when the game stays open, which hears of it in the lobby. What comes in the new month stays.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThingsForEventsGoWithTheMonth(bool isNewLogin)
    {
        const int coin = 2001;
        const int silver = 2002;
        const int piece = 2011;
        const int ticket = 1;
        var things = (int[])[coin, silver, piece, ticket];
        var letters = new List<int>();
        List<int> Owned()
        {
            if (isNewLogin)
                game.Login("somebody");
            Learn();
            Change(player =>
                letters = [
                    .. player
                        .Mails()
                        .Where(static mail => mail.Title == "for later")
                        .Select(static mail => mail.RewardId),
                ]
            );
            return [.. things.Select(item => game.Player.ItemManager.GetItem(item).Count)];
        }

        game.Clock.Time = new(2026, 5, 31, 15, 59, 50, TimeSpan.Zero); // the server is 8 hours ahead
        Change(player =>
        {
            foreach (int item in things)
                player.Give(RewardType.RT_ITEM, item, 4);
            foreach (int item in things)
                player.Send(RewardType.RT_ITEM, item, 1, "for later", days: 30);
        });
        var before = Owned();
        Assert.All(before, static count => Assert.True(count >= 4));
        Assert.Equal(things.Reverse(), letters);

        game.Clock.Time += TimeSpan.FromSeconds(10);
        if (!isNewLogin)
            Change(static player => player.PlayForEvents(ClassType.ClassC)); // a song went on past midnight
        Assert.Equal(isNewLogin ? [0, 0, 0, before[3]] : [2, 0, 1, before[3]], Owned());
        Assert.Equal([ticket], letters);
    }

    /// <summary>The clock stands in another month for one start.</summary>
    [Theory]
    [InlineData(-40)]
    [InlineData(300)]
    public void AMonthComesBackWithItsThings(int wrongDays)
    {
        int CoinsAfter(int days)
        {
            game.Clock.Time += TimeSpan.FromDays(days);
            game.Login("somebody");
            Learn();
            return game.Player.ItemManager.GetItem(2001).Count;
        }

        int before = CoinsAfter(1);
        Assert.NotEqual(0, before);
        Change(static player =>
            player.Put(
                new Server.EventProgress { EventId = player.EventsOf(PlayEventType.ATTEND).Single().Id, Visits = 2 }
            )
        );
        Assert.Equal([0, before], [CoinsAfter(wrongDays), CoinsAfter(-wrongDays)]);
        Change(static player =>
        {
            player.ClaimVisit(player.EventsOf(PlayEventType.ATTEND).Single().Id, 2); // unless it came by mail
            Assert.Single(player.Mails(), static mail => (mail.Title, mail.RewardValue) == ("_event_reward", 30));
        });
        Assert.Equal([before, 0], [CoinsAfter(1), CoinsAfter(40)]);
    }

    /// <summary>
    /// All that was earned and not taken, but nothing that is for the events themselves. Alike gifts come together.
    /// </summary>
    [Fact]
    public void WhatWaitsWhenTheMonthEndsComesByMail()
    {
        Change(static player =>
        {
            foreach (var running in player.Events())
            {
                const int monday = 400;
                var progress = new Server.EventProgress { EventId = running.Id };
                if (running.Type == PlayEventType.ATTEND)
                    (progress.Visits, progress.Taken) = (3, [1]); // 30 stamina, a ticket
                if (running.Type == PlayEventType.INGAME)
                    (progress.Counts, progress.Taken) = (
                        new()
                        {
                            [10] = 99_999,
                            [21] = 10,
                            [22] = 10,
                            [23] = 10,
                        },
                        [21]
                    ); // 20 stamina
                if (running.Type == PlayEventType.MARIGO)
                    progress.Counts = new() { [monday + 1] = 2, [monday + 7] = 19 }; // 1,500 gold
                if (running.Type == PlayEventType.PUZZLE)
                    progress.Counts = new() { [monday + 1] = 2 }; // pieces
                player.Put(progress);
                if (running.Type == PlayEventType.MARBLE)
                    player.Put(
                        new Server.Board
                        {
                            EventId = running.Id,
                            Laps = 2,
                            LapsTaken = 1,
                        }
                    ); // two tickets
                if (running.Type == PlayEventType.CHARGE)
                {
                    var payments = player.PaymentsOf(running);
                    payments.Days.PayForDay(600, player.Now); // 10,000 gold, 50 stamina
                    player.Put(payments);
                }
            }
        });

        foreach (int days in (int[])[31, -31, 31, 1])
        {
            game.Clock.Time += TimeSpan.FromDays(days);
            game.Login("somebody");
            Change(static player =>
            {
                var gifts = new[]
                {
                    player.Told(RewardType.RT_GOLD, 0, 11_500),
                    player.Told(RewardType.RT_STAMINA, 0, 100),
                    player.Told(RewardType.RT_ITEM, 2, 3),
                };
                Assert.Equal(
                    gifts.Select(static gift => (gift.Type, gift.Id, gift.Value)).Order(),
                    player
                        .Mails()
                        .Where(static mail => mail.Title == "_event_reward")
                        .Select(static mail => (mail.RewardType, mail.RewardId, mail.RewardValue))
                        .Order()
                );
            });
        }
    }

    /// <summary>She may have to use some of hers before she can take that much more.</summary>
    [Fact]
    public void StaminaThatIsLeftWhenTheMonthEndsNeverExpires()
    {
        Change(static player =>
        {
            var visits = player.Events().Single(static running => running.Type == PlayEventType.ATTEND);
            player.Put(new Server.EventProgress { EventId = visits.Id, Visits = 7 });
        });
        Assert.True(GiftsAfter(31).Count > 1);
        Assert.Equal(["30 stamina"], GiftsAfter(60));

        List<string> GiftsAfter(int days)
        {
            game.Clock.Time += TimeSpan.FromDays(days);
            game.Login("somebody");
            List<string> gifts = [];
            Change(player =>
            {
                var stamina = player.Told(RewardType.RT_STAMINA, 0, 0);
                foreach (var mail in player.Mails().Where(static mail => mail.Title == "_event_reward"))
                    gifts.Add(
                        (mail.RewardType, mail.RewardId) == (stamina.Type, stamina.Id)
                            ? $"{mail.RewardValue} stamina"
                            : "another"
                    );
            });
            return gifts;
        }
    }

    /// <summary>An account may be older than its month, or have seen a clock that was a year ahead.</summary>
    [Theory]
    [InlineData("0001-01-01")]
    [InlineData("2027-05-01")]
    public void AnAccountWithAnotherMonthLosesThemToo(string month)
    {
        const int coin = 2001;
        game.Clock.Time = new(2026, 5, 20, 0, 0, 0, TimeSpan.Zero);
        game.Login("somebody");
        Change(player =>
        {
            player.Give(RewardType.RT_ITEM, coin, 4);
            player.Account.Month = DateTime.Parse(month);
        });
        game.Clock.Time += TimeSpan.FromDays(20);
        game.Login("somebody");
        Learn();
        Assert.Equal(0, game.Player.ItemManager.GetItem(coin).Count);
    }

    /// <summary>
    /// A lap ends on the first cell, and only there: what goes beyond it is lost, and the cell brings nothing.
    /// </summary>
    [Fact]
    public void ThrowsLeadRoundTheBoard()
    {
        int board = Find(PlayEventType.MARBLE).EventId;
        Change(static player =>
        {
            var running = player.Events().Single(static running => running.Type == PlayEventType.MARBLE);
            player.Put(
                new Server.Board
                {
                    EventId = running.Id,
                    Position = 16,
                    Dice = 20,
                }
            );
        });
        Learn();
        int before = Mails;
        string Throw() => Wish(WebProtocol.setMarbleRoll, request => request.setMarbleRoll(board));
        string Lap() => Wish(WebProtocol.setMarbleComplete, request => request.setMarbleComplete(board));

        Assert.Equal("yes", Throw());
        Assert.Equal(
            (1, 1, 19, before),
            (
                Find(PlayEventType.MARBLE).Marble!.Position,
                Find(PlayEventType.MARBLE).GetCompleteCount,
                Find(PlayEventType.MARBLE).GetDiceCount,
                Mails
            )
        );
        Assert.Equal(["yes", "no"], [Lap(), Lap()]);
        Assert.Equal(before + Find(PlayEventType.MARBLE).GiftsOfLap(1).Count, Mails);

        for (int i = 1; i < 10; i++)
            Assert.Equal("yes", Throw());
        Assert.Equal("no", Throw());
        game.Clock.Time += TimeSpan.FromDays(1);
        Assert.Equal("yes", Throw());
    }

    /// <summary>
    /// The game counts by itself what the server counts: today's missions, and neither yesterday's nor tomorrow's.
    /// </summary>
    [Fact]
    public void GameAndServerCountTheSame()
    {
        string Counts() =>
            string.Join(
                ' ',
                ((PlayEventType[])[PlayEventType.MARIGO, PlayEventType.PUZZLE])
                    .SelectMany(type => Find(type).GetCurrentPlayEventList(GoalType.MAX_GOAL_TYPE))
                    .OrderBy(static mission => mission.UniqueID)
                    .Select(static mission =>
                        $"{mission.UniqueID}:{mission.CurrentGoalCount}{(mission.Status ? "!" : "")}"
                    )
            );
        void Do()
        {
            foreach (
                var deed in (QuestCondition[])
                    [
                        new(GoalType.GT_CLEAR_QUICK),
                        new(GoalType.GT_USE_STAMINA, 20),
                        new(GoalType.GT_GACHA, 2),
                        new(GoalType.GT_GET_GOLD, 3000),
                        new(GoalType.GT_COMBO, GoalValue: 150),
                    ]
            )
            {
                Change(player => player.Report(deed));
                game.Player.QuestManager.CheckQuest(deed);
            }
        }

        for (int day = 0; day < 2; day++)
        {
            Do();
            string known = Counts();
            Learn();
            Assert.Equal(known, Counts());
            Assert.Contains("!", known);
            game.Clock.Time += TimeSpan.FromDays(1);
            Learn();
        }
    }

    /// <summary>The game may stay open, and only the lobby asks anew.</summary>
    [Fact]
    public void MissionsOfAWeekAreKnown()
    {
        for (int day = 0; day < 7; day++, game.Clock.Time += TimeSpan.FromDays(1))
        {
            _ = Mails; // each reply sets the game's clock
            foreach (var type in (PlayEventType[])[PlayEventType.MARIGO, PlayEventType.PUZZLE])
                Assert.NotEmpty(Find(type).CreateMissions(MarigoMissionType.DAY));
        }
    }

    /// <summary>Points reach a step whose gift comes by itself; a month later all begins anew.</summary>
    [Fact]
    public void PointsBringGiftsAndEndWithTheMonth()
    {
        int before = Mails;
        int number = Find(PlayEventType.INGAME).EventId;
        Change(static player =>
        {
            for (int i = 0; i < 3; i++)
                player.PlayForEvents(ClassType.ClassSS);
        });
        Learn();
        var points = Find(PlayEventType.INGAME);
        var steps = points
            .GetCurrentPlayEventList(GoalType.GT_EVENT_POINT_TOTAL)
            .Select(static step => step.GoalCount)
            .ToList();
        Assert.Equal(
            (150, 3),
            (
                points.GetCurrentPlayEventPoint(GoalType.GT_EVENT_POINT_TOTAL),
                points.GetCurrentPlayEventPoint(GoalType.GT_EVENT_COUNT_TOTAL)
            )
        );
        Assert.Equal(
            (before + steps.Count(static step => step <= 150), steps.Find(static step => step > 150)),
            (Mails, points.GetNextStep(GoalType.GT_EVENT_POINT_TOTAL)!.GoalCount)
        );

        game.Clock.Time = new(2026, 5, 31, 15, 59, 50, TimeSpan.Zero); // the server is 8 hours ahead
        Learn();
        Assert.Equal(number, Find(PlayEventType.INGAME).EventId);
        game.Clock.Time += TimeSpan.FromSeconds(10);
        Learn();
        Assert.Equal(
            (number + 10, 0),
            (
                Find(PlayEventType.INGAME).EventId,
                Find(PlayEventType.INGAME).GetCurrentPlayEventPoint(GoalType.GT_EVENT_POINT_TOTAL)
            )
        );
    }
}
