using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Takes part in the monthly events of the real game server. Their rewards arrive by mail.</summary>
public sealed class EventServerTests : IDisposable
{
    // Item IDs. The ticket is useful outside of events, too.
    const int CastingTicket = 1;
    const int CopperCoin = 2001;
    const int SilverCoin = 2002;
    const int PuzzlePiece = 2011;

    /// <summary>The difference between the IDs of an event in two successive months.</summary>
    const int IdsPerMonth = 10;

    readonly OnlineGame game = new();

    public EventServerTests()
    {
        game.Login("somebody");
        game.Send(static request => LoginBatch.Add(request));
        Refresh();
    }

    public void Dispose() => game.Dispose();

    VLUEventManager Events => game.Player.EventManager;

    /// <summary>Returns the current event of a type.</summary>
    HXEvent FindEvent(PlayEventType type) =>
        Events.GetEvent(Events.GetEventList().Single(entry => entry.EventType == type).EventId)!;

    int MailCount =>
        game.Send(static request => request.getMailCount())[WebProtocol.getMailCount].GetProperty("count").GetInt32();

    /// <summary>Reloads the player's data from the server, as the lobby does.</summary>
    void Refresh()
    {
        Assert.Empty(game.Send(LobbyBatch.Add).ErrorCodes);
        int board = FindEvent(PlayEventType.MARBLE).EventId;
        Assert.Empty(
            game.Send(request =>
                request
                    .getPlayEventRecord(0, PlayEventType.INGAME)
                    .getPlayEventRewardRecord(0, PlayEventType.INGAME)
                    .getUserPuzzleEventValue()
                    .getTradeEventList()
                    .getItemInvenList()
                    .getMarbleInfo(board)
            ).ErrorCodes
        );
    }

    /// <summary>Changes or checks the account on the server.</summary>
    void Change(Action<Server.Player> change) => game.Server.UpdateAccounts(change);

    /// <summary>Sends a command. Returns "yes" or "no" for the status of its result, or the error code.</summary>
    string Send(WebProtocol command, Func<WebRequest2, WebRequest2> addCommand)
    {
        var reply = game.Send(request => addCommand(request));
        if (reply.ErrorCodes is [var code])
            return code;
        return reply[command].GetProperty("status").GetBoolean() ? "yes" : "no";
    }

    /// <summary>
    /// Claims rewards for missions, visits, purchases and the first purchase. Rewards that were not reached yet, or
    /// belong to another event or month, are rejected.
    /// </summary>
    [Fact]
    public void Each_reward_can_be_claimed_once()
    {
        int requiredSongs = FindEvent(PlayEventType.INGAME)
            .GetCurrentPlayEventList(GoalType.GT_EVENT_COUNT_TOTAL)
            .Single(static step => step.EventDetailId == 22)
            .GoalCount;
        Change(player =>
        {
            player.Report(new QuestCondition(GoalType.GT_EVENT_COUNT_TOTAL, requiredSongs));
            player.SaveOrder(
                new()
                {
                    Name = "a",
                    PackageId = 101,
                    Amount = 600,
                }
            );
        });
        var missionEvent = FindEvent(PlayEventType.INGAME);
        var visitEvent = FindEvent(PlayEventType.ATTEND);
        var purchaseEvent = FindEvent(PlayEventType.CHARGE);
        string ClaimMission(int eventId, int id) =>
            Send(
                WebProtocol.receivePlayEventReward,
                request => request.receivePlayEventReward(eventId, PlayEventType.INGAME, id)
            );
        string ClaimVisit(int eventId, int day) =>
            Send(WebProtocol.sendMailAttendanceReward, request => request.sendMailAttendanceReward(eventId, day));
        string ClaimPurchase(int day) =>
            Send(
                WebProtocol.sendMailDayPaymentReward,
                request => request.sendMailDayPaymentReward(purchaseEvent.EventId, day)
            );
        string FormatPaymentDays() =>
            string.Join(
                ' ',
                FindEvent(PlayEventType.CHARGE)
                    .Payment!.DayList!.Select(static day => $"{day.Day}:{day.CurrentCount}{day.Status}")
            );
        string ClaimFirstPurchase() =>
            Send(WebProtocol.sendMailFirstPaymentReward, static request => request.sendMailFirstPaymentReward());
        Assert.Equal((ErrorCodes.NotAvailable, ErrorCodes.NotAvailable), (ClaimPurchase(1), ClaimFirstPurchase()));
        Assert.Equal("yes", Send(WebProtocol.buyPackage, static request => request.buyPackage(101, "a", "a", 600)));
        string countedByGame = FormatPaymentDays();
        Refresh();
        // The game has counted the purchase itself, before it reloaded its data.
        Assert.Equal((countedByGame, "0:600E 1:600N"), (FormatPaymentDays(), countedByGame[..13]));
        int mailsBefore = MailCount;

        Assert.Equal(
            [
                "yes",
                "no",
                ErrorCodes.NotAvailable,
                ErrorCodes.InvalidValues,
                ErrorCodes.InvalidValues,
                ErrorCodes.InvalidValues,
            ],
            [
                ClaimMission(missionEvent.EventId, 22),
                ClaimMission(missionEvent.EventId, 22),
                ClaimMission(missionEvent.EventId, 26),
                ClaimMission(missionEvent.EventId, 99),
                ClaimMission(visitEvent.EventId, 22),
                ClaimMission(missionEvent.EventId - IdsPerMonth, 22),
            ]
        );
        Assert.Equal(mailsBefore + 1, MailCount);
        Assert.Equal(
            ["yes", "no", ErrorCodes.NotAvailable, ErrorCodes.InvalidValues, ErrorCodes.InvalidValues],
            [
                ClaimVisit(visitEvent.EventId, 1),
                ClaimVisit(visitEvent.EventId, 1),
                ClaimVisit(visitEvent.EventId, 2),
                ClaimVisit(visitEvent.EventId, 8),
                ClaimVisit(missionEvent.EventId, 1),
            ]
        );
        Assert.Equal(mailsBefore + 1 + visitEvent.Attendance!.DayList![0].RewardList!.Count, MailCount);
        Assert.Equal(
            ["yes", "no", ErrorCodes.NotAvailable, ErrorCodes.NotAvailable, ErrorCodes.InvalidValues],
            [ClaimPurchase(1), ClaimPurchase(1), ClaimPurchase(2), ClaimPurchase(0), ClaimPurchase(8)]
        );
        Assert.Equal(["yes", "no"], [ClaimFirstPurchase(), ClaimFirstPurchase()]);
    }

    /// <summary>Items of trades without a limit are received directly, all others by mail.</summary>
    [Fact]
    public void Trades_exchange_items_as_often_as_they_allow()
    {
        int eventId = FindEvent(PlayEventType.TRADE).EventId;
        string Trade(int id) => Send(WebProtocol.setTradeEvent, request => request.setTradeEvent(eventId, id));
        int GetItemCount(int item) => game.Player.ItemManager.GetItem(item).Count;
        int mailsBefore = MailCount;

        // A new account has ten copper coins, which are enough for two trades.
        Assert.Equal(["yes", "yes", "no"], [Trade(1), Trade(1), Trade(1)]);
        Assert.Equal((0, 2), (GetItemCount(CopperCoin), GetItemCount(SilverCoin)));
        Assert.Equal(["yes", "yes", "no", ErrorCodes.InvalidValues], [Trade(3), Trade(3), Trade(3), Trade(99)]);
        Assert.Equal(
            (0, 2, mailsBefore + 2),
            (GetItemCount(SilverCoin), FindEvent(PlayEventType.TRADE).FindTrade(3)!.UserCount, MailCount)
        );
        game.Send(static request => request.getItemInvenList());
        Assert.Equal((0, 0), (GetItemCount(CopperCoin), GetItemCount(SilverCoin)));

        Change(static player => player.Give(RewardType.RT_ITEM, SilverCoin, 9));
        Assert.Equal(["yes", "no"], [Trade(3), Trade(3)]); // This trade is possible three times.
    }

    [Fact]
    public void A_puzzle_piece_is_paid_once_and_counts_for_missions()
    {
        var puzzle = FindEvent(PlayEventType.PUZZLE);
        List<string> Open(int piece) => game.Send(request => request.openPuzzlePiece(puzzle.EventId, piece)).ErrorCodes;
        // The player gets just enough items for three pieces.
        Change(player =>
            player.Give(
                RewardType.RT_ITEM,
                puzzle.GetPuzzleItemId,
                3 * puzzle.GetPuzzleItemCount - player.Find<Server.Item>(puzzle.GetPuzzleItemId)!.Count
            )
        );

        Assert.Equal(
            ["", ErrorCodes.NotAvailable, ErrorCodes.InvalidValues],
            [string.Concat(Open(7)), string.Concat(Open(7)), string.Concat(Open(26))]
        );
        Assert.Equal(
            ["", "", ErrorCodes.NotAvailable],
            [string.Concat(Open(1)), string.Concat(Open(2)), string.Concat(Open(3))]
        );

        Assert.Equal("1100001000000000000000000", puzzle.PuzzleData);
        Assert.All(
            puzzle.CreateMissions(MarigoMissionType.BONUS),
            static mission => Assert.Equal(3, mission.CurrentCount)
        );
        Refresh();
        Assert.All(
            FindEvent(PlayEventType.PUZZLE).CreateMissions(MarigoMissionType.BONUS),
            static mission => Assert.Equal(3, mission.CurrentCount)
        );
    }

    /// <summary>A player who has enough items for the last piece must not pay gems for more of them.</summary>
    [Fact]
    public void Items_for_puzzle_pieces_are_only_sold_if_the_player_needs_them()
    {
        var puzzle = FindEvent(PlayEventType.PUZZLE);
        int GetItemCount() => game.Player.ItemManager.GetItem(puzzle.GetPuzzleItemId).Count;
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
        Refresh();
        puzzle = FindEvent(PlayEventType.PUZZLE);
        foreach (bool isUseful in (bool[])[true, false])
        {
            Assert.Equal(isUseful, puzzle.NeedsMoreItems(GetItemCount()));
            Assert.Equal(
                isUseful ? "yes" : "no",
                Send(WebProtocol.setTradeEvent, request => request.setTradeEvent(puzzle.EventId, 1))
            );
        }
    }

    /// <summary>
    /// If the game stays open, it notices the new month in the lobby. Items that the player gets in the new month stay.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Event_items_and_mails_with_them_disappear_after_the_month(bool isNewLogin)
    {
        int[] itemIds = [CopperCoin, SilverCoin, PuzzlePiece, CastingTicket];
        var mailedItemIds = new List<int>();
        List<int> GetItemCounts()
        {
            if (isNewLogin)
                game.Login("somebody");
            Refresh();
            Change(player =>
                mailedItemIds = [
                    .. player
                        .GetMails()
                        .Where(static mail => mail.Title == "for later")
                        .Select(static mail => mail.RewardId),
                ]
            );
            return [.. itemIds.Select(item => game.Player.ItemManager.GetItem(item).Count)];
        }

        game.Clock.Time = new(2026, 5, 31, 15, 59, 50, TimeSpan.Zero); // Shortly before midnight in the server's time.
        Change(player =>
        {
            foreach (int item in itemIds)
                player.Give(RewardType.RT_ITEM, item, 4);
            foreach (int item in itemIds)
                player.SendMail(RewardType.RT_ITEM, item, 1, "for later", days: 30);
        });
        var before = GetItemCounts();
        Assert.All(before, static count => Assert.True(count >= 4));
        Assert.Equal(itemIds.Reverse(), mailedItemIds); // The newest mail comes first.

        game.Clock.Time += TimeSpan.FromSeconds(10);
        if (!isNewLogin)
            // A song that ends after midnight brings two copper coins and a puzzle piece.
            Change(static player => player.CountSongForEvents(StageDifficulty.SD_EASY, ClassType.ClassC));
        Assert.Equal(isNewLogin ? [0, 0, 0, before[3]] : [2, 0, 1, before[3]], GetItemCounts());
        Assert.Equal([CastingTicket], mailedItemIds);
    }

    /// <summary>The server's clock is wrong for a while, and is then corrected.</summary>
    [Theory]
    [InlineData(-40)]
    [InlineData(300)]
    public void Event_items_return_when_a_wrong_clock_is_corrected(int wrongDays)
    {
        int GetCoinsAfter(int days)
        {
            game.Clock.Time += TimeSpan.FromDays(days);
            game.Login("somebody");
            Refresh();
            return game.Player.ItemManager.GetItem(CopperCoin).Count;
        }

        int before = GetCoinsAfter(1);
        Assert.NotEqual(0, before);
        Change(static player =>
            player.Put(
                new Server.EventProgress { EventId = player.GetEvents(PlayEventType.ATTEND).Single().Id, Visits = 2 }
            )
        );
        Assert.Equal([0, before], [GetCoinsAfter(wrongDays), GetCoinsAfter(-wrongDays)]);
        Change(static player =>
        {
            // Gives nothing, because the reward was already sent when the month seemed to be over.
            player.ClaimAttendance(player.GetEvents(PlayEventType.ATTEND).Single().Id, 2);
            Assert.Single(player.GetMails(), static mail => (mail.Title, mail.RewardValue) == ("_event_reward", 30));
        });
        Assert.Equal([before, 0], [GetCoinsAfter(1), GetCoinsAfter(40)]);
    }

    /// <summary>
    /// Equal rewards are sent in one mail. Items that are only useful in events are not sent.
    /// </summary>
    [Fact]
    public void Unclaimed_rewards_are_sent_by_mail_when_the_month_ends()
    {
        Change(static player =>
        {
            foreach (var monthlyEvent in player.GetCurrentEvents())
            {
                const int monday = 400; // The missions of May 4, 2026 have the IDs after this one.
                var progress = new Server.EventProgress { EventId = monthlyEvent.Id };
                if (monthlyEvent.Type == PlayEventType.ATTEND)
                {
                    // 30 stamina and a ticket are left.
                    progress.Visits = 3;
                    progress.Taken = [1];
                }
                if (monthlyEvent.Type == PlayEventType.INGAME)
                {
                    // 20 stamina are left.
                    progress.Counts = new()
                    {
                        [10] = 99_999,
                        [21] = 10,
                        [22] = 10,
                        [23] = 10,
                    };
                    progress.Taken = [21];
                }
                if (monthlyEvent.Type == PlayEventType.MARIGO)
                    progress.Counts = new() { [monday + 1] = 2, [monday + 7] = 19 }; // 1,500 gold.
                if (monthlyEvent.Type == PlayEventType.PUZZLE)
                    progress.Counts = new() { [monday + 1] = 2 }; // Items for puzzle pieces, which are not sent.
                player.Put(progress);
                if (monthlyEvent.Type == PlayEventType.MARBLE)
                    player.Put(
                        // Two tickets are left.
                        new Server.Board
                        {
                            EventId = monthlyEvent.Id,
                            Laps = 2,
                            LapsTaken = 1,
                        }
                    );
                if (monthlyEvent.Type == PlayEventType.CHARGE)
                {
                    var payments = player.GetPayments(monthlyEvent);
                    payments.Days.AddDailyPayment(600, player.Now); // 10,000 gold and 50 stamina.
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
                var expectedRewards = new[]
                {
                    player.CreateReward(RewardType.RT_GOLD, 0, 11_500),
                    player.CreateReward(RewardType.RT_STAMINA, 0, 100),
                    player.CreateReward(RewardType.RT_ITEM, 2, 3),
                };
                Assert.Equal(
                    expectedRewards.Select(static reward => (reward.Type, reward.Id, reward.Value)).Order(),
                    player
                        .GetMails()
                        .Where(static mail => mail.Title == "_event_reward")
                        .Select(static mail => (mail.RewardType, mail.RewardId, mail.RewardValue))
                        .Order()
                );
            });
        }
    }

    /// <summary>
    /// The player claims one of three rewards on a Friday and forgets the others. After a month, the mail with the
    /// claimed one has expired, pieces of the puzzle are useless, and the gold arrives together with that for a visit.
    /// </summary>
    [Theory]
    [InlineData(0, 1500)]
    [InlineData(1, 1500, 2000, PuzzlePiece)]
    [InlineData(9, 1500, 2000, PuzzlePiece)]
    [InlineData(31, 2000 + 3000)]
    public void Forgotten_rewards_of_daily_event_missions_come_by_mail_once(int daysAway, params int[] expectedRewards)
    {
        const int firstOfMay = 100; // The missions of this day have the IDs after this one.
        Change(static player =>
        {
            player.Report(
                new(GoalType.GT_CLEAR_QUICK, 2),
                new(GoalType.GT_GACHA, 2),
                new(GoalType.GT_USE_STAMINA, 19) // Not enough.
            );
            player.ClaimEventMission(player.GetEvents(PlayEventType.MARIGO).Single().Id, firstOfMay + 1);
        });

        foreach (int days in (int[])[daysAway, 0, daysAway == 0 ? 0 : 1])
        {
            game.Clock.Time += TimeSpan.FromDays(days);
            game.Login("somebody");
            game.Send(static request => LoginBatch.Add(request));
            Change(player =>
                Assert.Equal(
                    expectedRewards.Order(),
                    player
                        .GetMails()
                        .Where(static mail => mail.Title == "_event_reward")
                        .Select(static mail => mail.RewardType == RewardType.RT_ITEM ? mail.RewardId : mail.RewardValue)
                        .Order()
                )
            );
        }
    }

    /// <summary>
    /// All events of a month show and give pieces of the same star, even if their rewards are sent after the month.
    /// </summary>
    [Fact]
    public void Star_pieces_of_events_belong_to_the_star_of_their_month()
    {
        const int lapWithPieces = 3;
        Dictionary<int, int> expectedPieces = [];
        for (int month = 0; month < 3; month++)
        {
            game.Login("somebody");
            Refresh();
            var pointEvent = FindEvent(PlayEventType.INGAME);
            var step = pointEvent
                .GetCurrentPlayEventList(GoalType.GT_EVENT_POINT_TOTAL)
                .First(static step => step.RewardType == RewardType.RT_CHARACTER_PIECE);
            Assert.EndsWith($"_{step.RewardId}.jpg", pointEvent.BackImage);
            Assert.Equal(
                step.RewardId,
                FindEvent(PlayEventType.TRADE)
                    .Trades.SelectMany(static trade => trade.toItem)
                    .Single(static item => item.Type == RewardType.RT_CHARACTER_PIECE)
                    .Id
            );

            game.Restart();
            Change(player =>
            {
                player.Report(new QuestCondition(GoalType.GT_EVENT_POINT_TOTAL, step.GoalCount));
                player.OpenAllMails();
                expectedPieces.Add(step.RewardId, step.RewardValue);
                Assert.All(
                    expectedPieces,
                    pieces => Assert.Equal(pieces.Value, player.Find<Server.StarPieces>(pieces.Key)?.Count)
                );

                // The rewards of this lap are still unclaimed when the month ends.
                var board = player.GetEvents(PlayEventType.MARBLE).Single();
                player.Put(
                    new Server.Board
                    {
                        EventId = board.Id,
                        Laps = lapWithPieces,
                        LapsTaken = lapWithPieces - 1,
                    }
                );
                expectedPieces[step.RewardId] += player.GetEventGifts(board, 100 + lapWithPieces).Single().Value;
            });
            game.Clock.Time += TimeSpan.FromDays(31);
        }
    }

    /// <summary>The player may have to use some stamina before they can receive that much more.</summary>
    [Fact]
    public void Stamina_that_is_sent_when_the_month_ends_never_expires()
    {
        Change(static player =>
        {
            var visits = player
                .GetCurrentEvents()
                .Single(static monthlyEvent => monthlyEvent.Type == PlayEventType.ATTEND);
            player.Put(new Server.EventProgress { EventId = visits.Id, Visits = 7 });
        });
        Assert.True(GetRewardsAfter(31).Count > 1);
        Assert.Equal(["30 stamina"], GetRewardsAfter(60));

        List<string> GetRewardsAfter(int days)
        {
            game.Clock.Time += TimeSpan.FromDays(days);
            game.Login("somebody");
            List<string> rewards = [];
            Change(player =>
            {
                var stamina = player.CreateReward(RewardType.RT_STAMINA, 0, 0);
                foreach (var mail in player.GetMails().Where(static mail => mail.Title == "_event_reward"))
                {
                    bool isStamina = (mail.RewardType, mail.RewardId) == (stamina.Type, stamina.Id);
                    rewards.Add(isStamina ? $"{mail.RewardValue} stamina" : "another");
                }
            });
            return rewards;
        }
    }

    /// <summary>
    /// The account was created before accounts stored the month, or while the clock was a year ahead.
    /// </summary>
    [Theory]
    [InlineData("0001-01-01")]
    [InlineData("2027-05-01")]
    public void Event_items_also_disappear_if_the_account_has_a_wrong_month(string month)
    {
        game.Clock.Time = new(2026, 5, 20, 0, 0, 0, TimeSpan.Zero);
        game.Login("somebody");
        Change(player =>
        {
            player.Give(RewardType.RT_ITEM, CopperCoin, 4);
            player.Account.Month = DateTime.Parse(month);
        });
        game.Clock.Time += TimeSpan.FromDays(20);
        game.Login("somebody");
        Refresh();
        Assert.Equal(0, game.Player.ItemManager.GetItem(CopperCoin).Count);
    }

    /// <summary>
    /// A lap always ends on the first cell, even if the dice would lead further. This cell has no reward of its own.
    /// </summary>
    [Fact]
    public void Dice_move_the_player_around_the_board()
    {
        int eventId = FindEvent(PlayEventType.MARBLE).EventId;
        Change(static player =>
        {
            var monthlyEvent = player
                .GetCurrentEvents()
                .Single(static monthlyEvent => monthlyEvent.Type == PlayEventType.MARBLE);
            player.Put(
                new Server.Board
                {
                    EventId = monthlyEvent.Id,
                    Position = 16,
                    Dice = 20,
                }
            );
        });
        Refresh();
        int mailsBefore = MailCount;
        string RollDice() => Send(WebProtocol.setMarbleRoll, request => request.setMarbleRoll(eventId));
        string ClaimLap() => Send(WebProtocol.setMarbleComplete, request => request.setMarbleComplete(eventId));

        Assert.Equal("yes", RollDice());
        Assert.Equal(
            (1, 1, 19, mailsBefore),
            (
                FindEvent(PlayEventType.MARBLE).Marble!.Position,
                FindEvent(PlayEventType.MARBLE).GetCompleteCount,
                FindEvent(PlayEventType.MARBLE).GetDiceCount,
                MailCount
            )
        );
        Assert.Equal(["yes", "no"], [ClaimLap(), ClaimLap()]);
        Assert.Equal(mailsBefore + FindEvent(PlayEventType.MARBLE).GetLapRewards(1).Count, MailCount);

        for (int i = 1; i < 10; i++)
            Assert.Equal("yes", RollDice());
        Assert.Equal("no", RollDice());
        game.Clock.Time += TimeSpan.FromDays(1);
        Assert.Equal("yes", RollDice());
    }

    /// <summary>
    /// The game counts the progress itself, without asking the server. Only the missions of the current day count.
    /// </summary>
    [Fact]
    public void Game_and_server_count_the_same_progress()
    {
        string FormatProgress() =>
            string.Join(
                ' ',
                ((PlayEventType[])[PlayEventType.MARIGO, PlayEventType.PUZZLE])
                    .SelectMany(type => FindEvent(type).GetCurrentPlayEventList(GoalType.MAX_GOAL_TYPE))
                    .OrderBy(static mission => mission.UniqueID)
                    .Select(static mission =>
                        $"{mission.UniqueID}:{mission.CurrentGoalCount}{(mission.Status ? "!" : "")}"
                    )
            );
        void ReportConditions()
        {
            foreach (
                var condition in (QuestCondition[])
                    [
                        new(GoalType.GT_CLEAR_QUICK),
                        new(GoalType.GT_USE_STAMINA, 20),
                        new(GoalType.GT_GACHA, 2),
                        new(GoalType.GT_GET_GOLD, 3000),
                        new(GoalType.GT_COMBO, GoalValue: 150),
                    ]
            )
            {
                Change(player => player.Report(condition));
                game.Player.QuestManager.CheckQuest(condition);
            }
        }

        for (int day = 0; day < 2; day++)
        {
            ReportConditions();
            string countedByGame = FormatProgress();
            Refresh();
            Assert.Equal(countedByGame, FormatProgress());
            Assert.Contains("!", countedByGame);
            game.Clock.Time += TimeSpan.FromDays(1);
            Refresh();
        }
    }

    [Fact]
    public void All_missions_of_events_have_a_text()
    {
        PlayEventType[] typesWithTexts = [PlayEventType.MARIGO, PlayEventType.PUZZLE];
        var missions = Events
            .GetEventList()
            .Where(entry => typesWithTexts.Contains(entry.EventType))
            .SelectMany(static entry => entry.PlayEventList)
            .ToList();
        Assert.NotEmpty(missions);
        Assert.Empty(
            missions
                .Where(static mission => new MarigoEventQuestData(mission).Name == "")
                .Select(static mission => $"{mission.GoalType} {mission.GoalSubType}")
        );
    }

    /// <summary>The game may stay open for days, and reloads the missions only in the lobby.</summary>
    [Fact]
    public void The_game_knows_the_daily_missions_of_a_whole_week()
    {
        for (int day = 0; day < 7; day++, game.Clock.Time += TimeSpan.FromDays(1))
        {
            _ = MailCount; // Each reply sets the game's clock.
            foreach (var type in (PlayEventType[])[PlayEventType.MARIGO, PlayEventType.PUZZLE])
                Assert.NotEmpty(FindEvent(type).CreateMissions(MarigoMissionType.DAY));
        }
    }

    /// <summary>The rewards for points are sent without being claimed.</summary>
    [Fact]
    public void Event_points_give_rewards_and_expire_with_the_month()
    {
        int mailsBefore = MailCount;
        int eventId = FindEvent(PlayEventType.INGAME).EventId;
        Change(static player =>
        {
            player.CountSongForEvents(StageDifficulty.SD_EASY, ClassType.ClassSS); // 50 points.
            player.CountSongForEvents(StageDifficulty.SD_NORMAL, ClassType.ClassC); // 30 points.
            player.CountSongForEvents(StageDifficulty.SD_EXPERT, ClassType.ClassC); // 70 points.
        });
        Refresh();
        var points = FindEvent(PlayEventType.INGAME);
        var requiredPoints = points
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
            (
                mailsBefore + requiredPoints.Count(static step => step <= 150),
                requiredPoints.Find(static step => step > 150)
            ),
            (MailCount, points.GetNextStep(GoalType.GT_EVENT_POINT_TOTAL)!.GoalCount)
        );

        game.Clock.Time = new(2026, 5, 31, 15, 59, 50, TimeSpan.Zero); // Shortly before midnight in the server's time.
        Refresh();
        Assert.Equal(eventId, FindEvent(PlayEventType.INGAME).EventId);
        game.Clock.Time += TimeSpan.FromSeconds(10);
        Refresh();
        Assert.Equal(
            (eventId + IdsPerMonth, 0),
            (
                FindEvent(PlayEventType.INGAME).EventId,
                FindEvent(PlayEventType.INGAME).GetCurrentPlayEventPoint(GoalType.GT_EVENT_POINT_TOTAL)
            )
        );
    }
}
