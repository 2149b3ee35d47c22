/*
 * Runs scenarios on an account in which the client changes its own copy of the data while the
 * server changes its own, and checks that both arrive at the same result. A step acts through a
 * request, a played song or a manager of the client, and AssertSameAfterLogin then compares the
 * state the client had built up with the one it loads after a restart of the server. Preparations
 * that change the account directly through UpdateAccounts are unknown to the client until it loads
 * the data again, so Enter or new requests follow them. The steps of a scenario share one account
 * and build on each other, so their order matters.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Tests with the real server that the client, which updates the player's data by itself, always has the same data as
/// the server.
/// </summary>
public sealed class OneAccountTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so an account that one test
    /// has changed isn't passed on to the next through this field.
    /// </summary>
    readonly AccountGame game = new();

    public void Dispose()
    {
        // The sink is static and outlives the test. Without the reset, later log messages would
        // still go to the list of a test that has ended.
        Log.Sink = null;
        game.Dispose();
    }

    /// <summary>Neither the sample tables nor the replies of the server lack anything that a manager needs.</summary>
    [Fact]
    public void The_first_login_fills_all_managers_without_warnings()
    {
        List<string> warnings = [];
        // Must be set before Enter, because warnings logged during the login would otherwise be
        // missed. The comparison below also collects the levels above Warning.
        Log.Sink = (level, text) =>
        {
            if (level >= LogLevel.Warning)
                warnings.Add(text);
        };
        game.Enter();
        Assert.Empty(warnings);
        var player = game.Player;
        // Assigned inside the callback of UpdateAccounts and read after it, so the assertion below
        // relies on the callback having run when that call returns.
        int stars = 0;
        // Takes the expected number of stars from the table for new accounts, as the sum of the
        // values of both kinds of character rows. A change to those rows therefore needs no change
        // here, whereas the level, the stamina and the number of items below are fixed numbers.
        game.Online.Server.UpdateAccounts(server =>
            stars = server
                .Server.GameData.NewAccount.Where(static row =>
                    row.Type is RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL
                )
                .Sum(static row => row.Value)
        );
        // Compares all four values as one tuple, so a failure shows them together. Items that the
        // account lists with a count of zero are left out.
        Assert.Equal(
            (1, 98, stars, 5),
            (
                player.User.Level,
                player.User.Stamina,
                player.CharacterManager.GetCharacterCount(),
                player.ItemManager.GetItemDataList().Count(static item => item.UserItem.Count > 0)
            )
        );
        Assert.All(player.QuestManager.CreateDailyMissionDataList(), static mission => Assert.True(mission.Available));
        Assert.True(player.DeckManager.GetDeck().IsFull);
        Assert.Equal(
            1,
            player.QuestManager.CreateSongUnlockMissionData(SongUnlockMissionDisplayType.NEXT_SONG_LOBBY)!.Id
        );
    }

    /// <summary>Also writes the values before and after the song to artifacts/account.txt.</summary>
    [Fact]
    public void The_result_of_a_song_is_saved_in_the_account()
    {
        game.Enter();
        // Sent before the first summary is taken, so the new name isn't part of the difference
        // that the song has to explain.
        game.Online.Send(static request => request.setUserNickname("Starlight", 1));
        var before = game.GetSummary();
        var play = game.PlayQuick(song: 1, StageDifficulty.SD_EASY);
        var after = game.GetSummary();
        // Written before the assertions, so the table is there to look at even if one of them
        // fails. Zip pairs the entries by position, so both summaries must list the same names in
        // the same order. The negative widths align the columns to the left.
        File.WriteAllLines(
            Repository.File("artifacts/account.txt"),
            [
                $"{"", -15}{"before", -16}after",
                .. before.Zip(after, static (old, now) => $"{old.Name, -15}{old.Value, -16}{now.Value}"),
            ]
        );

        Assert.Equal((0u, 0u, true), (play.BreakCount, play.GoodCount, play.Score > 100_000));
        // Each value in the summary has to change through a single song. An entry added to the
        // summary that a song leaves alone would make this fail.
        Assert.All(before.Zip(after), static pair => Assert.NotEqual(pair.First.Value, pair.Second.Value));
        AssertSameAfterLogin();
        // The call above compares the detailed state from before and after its own login. This
        // compares the summary from before the restart with the one the client shows now.
        Assert.Equal(after, game.GetSummary());
    }

    /// <summary>After each step, the data of the client are the same as after a new login.</summary>
    [Fact]
    public void Client_and_server_agree_after_each_action()
    {
        game.Enter();
        // Fetched once and used by steps that run after many further logins, as well as by the
        // last assertion. This relies on Enter filling the same player again instead of replacing
        // it.
        var player = game.Player;
        (string Name, Action Do)[] steps =
        [
            ("a region", () => game.Online.Send(static request => request.setUserNickname("", 3))),
            ("a name", () => game.Online.Send(static request => request.setUserNickname("Starlight", 0))),
            (
                "a friend, a request and a block",
                () =>
                    game.Online.Send(static request =>
                        request
                            .sendFriendRequest(1_000_000_002)
                            .sendFriendRequest(1_000_000_008)
                            .addChatBlockList(1_000_000_012, "Anselm")
                            .getFriendMyRequestList()
                            .getFriendList()
                    )
            ),
            ("a deck", () => SaveDeck()),
            (
                "a deck preset",
                () =>
                {
                    // The preset is changed in the client first and then sent with the same
                    // values. The comparison after the step shows whether the server stored what
                    // the client already displays.
                    var preset = player.DeckManager.GetPresetData(3)!;
                    preset.PresetName = "Later";
                    player.DeckManager.SetDeckCharacter(
                        preset,
                        StatType.TapNote,
                        player.DeckManager.CreateDeckCharacterList()[0]
                    );
                    // Empty slots are sent as 0. The client counts slots from 0 and the request
                    // counts from 1, so a leader in slot 0 is sent as 1, and no leader gives -1 +
                    // 1 = 0.
                    game.Online.Send(request =>
                        request.setPreset(
                            3,
                            preset.PresetName,
                            [.. preset.Deck.Select(static star => star?.InvenId ?? 0)],
                            (preset.LeaderType.GetSlotIndex() ?? -1) + 1
                        )
                    );
                }
            ),
            ("a song", () => game.PlayQuick(song: 2, StageDifficulty.SD_EASY)),
            ("the same song", () => game.PlayQuick(song: 2, StageDifficulty.SD_EASY)),
            ("a failed song", () => game.FailQuickPlay(song: 1, StageDifficulty.SD_NORMAL)),
            (
                "a song that raises the level",
                () =>
                {
                    // Plays as often as the level needs, without fixing a number of songs. The
                    // loop ends only when the client's own level changes, and it plays nothing if
                    // an earlier step has already raised it.
                    while (player.User.Level == 1)
                        game.PlayQuick(song: 1, StageDifficulty.SD_NORMAL);
                }
            ),
            (
                "lessons",
                () => Assert.True(game.StartLessons(star: 5, 1, 10) && game.ReturnAfter(120) && game.CompleteLessons(5))
            ),
            (
                "lessons that are finished for gold",
                () => Assert.True(game.StartLessons(star: 5, 2) && game.CompleteLessonsEarly(5))
            ),
            ("canceled lessons", () => Assert.True(game.StartLessons(star: 5, 4) && game.CancelLessons(5))),
            ("lessons for another star", () => Assert.True(game.StartLessons(star: 6, 4))),
            ("sold teachers", () => Assert.True(game.SellTeachers(6, 7))),
            ("a tour", () => Assert.True(game.StartTour(tour: 5, 7, 8, 9, 2))),
            ("the end of the tour", () => Assert.True(game.ReturnAfter(180) && game.CompleteTour(5))),
            ("a quest of the story", () => Assert.Equal((true, true), (game.CompleteQuest(1), game.CompleteQuest(2)))),
            ("the same quest again", () => Assert.True(game.CompleteQuest(2))),
            ("a locked quest", () => Assert.False(game.CompleteQuest(4))),
            (
                "mission rewards",
                () => Assert.Equal((true, true), (Claim(QuestType.DailyMission, 1), Claim(QuestType.DailyMission, 3)))
            ),
            ("a package for gold", () => Assert.True(Buy(203))),
            ("the free package of the day", () => Assert.Equal((true, false), (Buy(412), Buy(412)))),
            (
                "more gems and puzzle items",
                () =>
                {
                    // Changes only the server, as no request of the client could grant this. The
                    // later steps that spend gems, and the one that opens a puzzle piece, depend
                    // on it.
                    game.Online.Server.UpdateAccounts(static account =>
                    {
                        account.Account.Cash = 1000;
                        // Single throws unless exactly one puzzle event is running. Its row names
                        // the item and the price, so the account gets enough for one piece
                        // whatever the table says.
                        var puzzle = account.GetEvents(PlayEventType.PUZZLE).Single().Kind.Row;
                        account.Give(RewardType.RT_ITEM, puzzle.ItemId, puzzle.PiecePrice);
                    });
                    // Without this login, the comparison after the step would report the gems and
                    // items that only the server knows about.
                    game.Enter();
                }
            ),
            ("a costume", () => Assert.Equal((true, false), (Buy(1201), Buy(1201)))),
            (
                "a costume that is put on",
                () =>
                {
                    // The request needs the inventory ID of the player's own star, not the
                    // character ID from the tables. First throws if the player doesn't have
                    // character 135 at this point.
                    int star = player
                        .CharacterManager.GetCharacterList()
                        .First(static star => star.UserCharacter.CharacterId == 135)
                        .UserCharacter.CharacterInvenId;
                    Assert.True(
                        game.TrySend(WebProtocol.setCharacterCostume, request => request.setCharacterCostume(star, 201))
                    );
                }
            ),
            ("a song for gems", () => Assert.Equal((true, false), (Buy(905), Buy(905)))),
            ("a song that is too expensive", () => Assert.False(Buy(902))),
            (
                "a piece of the puzzle",
                () =>
                    Assert.Empty(
                        game.Online.Send(request =>
                            request.openPuzzlePiece(game.GetEvent(PlayEventType.PUZZLE).EventId, 3)
                        ).ErrorCodes
                    )
            ),
            (
                "an exchanged coin",
                () =>
                    Assert.Empty(
                        game.Online.Send(request =>
                            request.setTradeEvent(game.GetEvent(PlayEventType.TRADE).EventId, 1)
                        ).ErrorCodes
                    )
            ),
            (
                "a new main star, which is also locked",
                () =>
                    Assert.Empty(
                        game.Online.Send(static request =>
                            request.setRepresentativeCharacter(5).setCharacterLocking(5)
                        ).ErrorCodes
                    )
            ),
            (
                "an unlocked star",
                () => Assert.Empty(game.Online.Send(static request => request.setCharacterLocking(5)).ErrorCodes)
            ),
            (
                "a lucky box",
                () => Assert.Empty(game.Online.Send(static request => request.performRoulette()).ErrorCodes)
            ),
            (
                "a mail with gold",
                () =>
                    Assert.Empty(
                        game.Online.Send(request =>
                            request.getMailReward(FindMailId(RewardType.RT_ASSET, 2))
                        ).ErrorCodes
                    )
            ),
            (
                "a mail with a star",
                () =>
                    Assert.Empty(
                        game.Online.Send(request =>
                            request.getMailReward(FindMailId(RewardType.RT_CHARACTER, 906))
                        ).ErrorCodes
                    )
            ),
            (
                "all other mails",
                () =>
                {
                    // The manager sends the request by itself and reports the end through a
                    // callback. Waiting for the flag keeps the comparison from running before the
                    // reply has been handled.
                    bool isTaken = false;
                    player.MailManager.RequestGetMailRewardAll(100, _ => isTaken = true);
                    game.Online.Wait(() => isTaken);
                }
            ),
            ("a package for Peak Points", () => Assert.True(Buy(804))),
            (
                "an exchange for puzzle pieces",
                () =>
                    Assert.Empty(
                        game.Online.Send(request =>
                            request.setTradeEvent(game.GetEvent(PlayEventType.PUZZLE).EventId, 1)
                        ).ErrorCodes
                    )
            ),
            ("a reward that has already been claimed", () => Assert.False(Claim(QuestType.DailyMission, 3))),
        ];
        // Comparing after each step instead of once at the end ties a difference to the step that
        // caused it, whose name becomes part of the message.
        foreach (var (name, step) in steps)
        {
            step();
            AssertSameAfterLogin(name);
        }
        // The new level has unlocked song 3, two claimed rewards have unlocked song 4, and song 9 was bought.
        Assert.Equal(
            [1, 2, 3, 4, 9],
            new[] { 1, 2, 3, 4, 5, 9 }.Where(song =>
                player.QuickPlayManager.GetUserSong(song)!.State != StageState.ST_LOCKED
            )
        );
    }

    /// <summary>Stamina that would exceed the limit stays in the mailbox and can't be bought.</summary>
    [Theory]
    [InlineData(9998)]
    [InlineData(27_777)] // An account from the time before the limit existed.
    public void Client_and_server_agree_on_stamina_at_its_limit(int held)
    {
        const int staminaId = 4; // The ID of the currency.
        const int refillPackage = 201;
        game.Enter();
        // Also logs in again, so the client already knows the high value when the first step tries
        // to buy the refill.
        SetStamina(held);
        (string Name, Action Do)[] steps =
        [
            ("a refill", () => Assert.False(Buy(refillPackage))),
            (
                "a song that raises the level",
                () =>
                {
                    // SetStamina has left the account one point short of level 2, so a single easy
                    // song is enough.
                    game.PlayQuick(song: 1, StageDifficulty.SD_EASY);
                    // The song costs 5 stamina and the new level adds none directly: 9998 becomes
                    // 9993, and 27,777 becomes 27,772. The stamina for the level arrives by mail,
                    // which the next step tries to open.
                    Assert.Equal((2, held - 5), (game.Player.User.Level, game.Player.User.Stamina));
                }
            ),
            (
                "the reward for the level",
                () =>
                    Assert.Single(
                        game.Online.Send(request =>
                            request.getMailReward(FindMailId(RewardType.RT_ASSET, staminaId))
                        ).ErrorCodes
                    )
            ),
            (
                "the same reward when there is space for it",
                () =>
                {
                    // The level is 2 by now, so only stamina and gems are set here and the
                    // experience stays as it is. The mail must have survived the refusal in the
                    // step before, or FindMailId would fail.
                    SetStamina(9950);
                    Assert.Empty(
                        game.Online.Send(request =>
                            request.getMailReward(FindMailId(RewardType.RT_ASSET, staminaId))
                        ).ErrorCodes
                    );
                    // The reward is 22. It fits on top of 9950 and gives 9972, whereas in the step
                    // before it would have turned 9993 into 10,015.
                    Assert.Equal(9950 + 22, game.Player.User.Stamina);
                }
            ),
        ];
        foreach (var (name, step) in steps)
        {
            step();
            AssertSameAfterLogin(name);
        }

        void SetStamina(int value)
        {
            game.Online.Server.UpdateAccounts(player =>
            {
                player.Account.Stamina.Value = value;
                player.Account.Cash = 500;
                // This function is called again after the song has raised the level. Without the
                // condition, the second call would overwrite the experience of an account at level
                // 2.
                if (player.Account.Level == 1)
                    player.Account.Exp = 159; // One point less than level 2 needs.
            });
            game.Enter();
        }
    }

    /// <summary>Client and server have the same new stars and the same remaining currencies.</summary>
    [Fact]
    public void Client_and_server_agree_on_castings()
    {
        const int starBox = 31; // An item from which the player gets three stars.
        game.Enter();
        // Makes room for the stars from the mails and from the castings below, before the first of
        // them arrives.
        game.Online.Server.UpdateAccounts(static player => player.Account.StarPlaces = 200);
        // The castings are paid with what the account holds, so the mails are emptied first. The
        // star box has to remain in the mailbox after this, because its ID is looked up there
        // below.
        game.Online.Send(static request => request.getMailRewardAllInPage(0, 100));
        game.Enter();
        // Counted after the mails have been taken and loaded, so the sums at the end contain only
        // what the castings add.
        int stars = game.Player.CharacterManager.GetCharacterCount();
        int teachers = game.Player.StaffManager.GetStaffCount();
        // Reads the ID from the raw reply, which is indexed by command. Single throws unless
        // exactly one mail holds the box. The ID is used only in the last step, after several
        // restarts, so it must stay the same across them.
        int boxMailId = Json.Read<GetMailListResponse>(
                game.Online.Send(static request => request.getMailPageList(0, 100))[WebProtocol.getMailPageList]
            )!
            .UserMailItemList!.Single(static mail => mail.RewardId == starBox)
            .MailId;
        (string Name, Func<CommandResults> Do, WebProtocol Command)[] steps =
        [
            ("a free star", () => Cast(103, isFree: true), WebProtocol.performGacha),
            ("a star for a ticket", () => Cast(102), WebProtocol.performGacha),
            ("ten stars", () => Cast(108, 10), WebProtocol.performGacha),
            ("a teacher", () => Cast(131), WebProtocol.performGacha),
            ("a scout", () => Cast(121), WebProtocol.performGacha),
            (
                "a star for pieces",
                () => game.Online.Send(static request => request.performScout(107)),
                WebProtocol.performScout
            ),
            (
                "three stars from a box",
                () => game.Online.Send(request => request.receiveGachaMail(boxMailId, "").getCharacterInvenList()),
                WebProtocol.receiveGachaMail
            ),
        ];
        foreach (var (name, step, command) in steps)
        {
            // A step may send several commands at once, so the status is read from the reply to
            // the one command that matters. The name of the step is the message if it failed.
            Assert.True(step()[command].GetProperty("status").GetBoolean(), name);
            AssertSameAfterLogin(name);
        }
        // The summands follow the order of the steps: free star, ticket, ten stars, scout, pieces
        // and box, 17 in all. The teacher is missing here because it counts as staff, which the
        // next line checks.
        Assert.Equal(stars + 1 + 1 + 10 + 1 + 1 + 3, game.Player.CharacterManager.GetCharacterCount());
        Assert.Equal(teachers + 1, game.Player.StaffManager.GetStaffCount());

        game.Online.Server.UpdateAccounts(static player => player.Account.SuperGacha = 130); // A bonus casting costs 100.
        game.Enter();
        // Leaves 130 - 100 = 30 points, so the same casting has to be refused when it is tried
        // again below.
        Assert.True(Cast(111)[WebProtocol.performGacha].GetProperty("status").GetBoolean());
        AssertSameAfterLogin("a bonus casting");
        Assert.False(Cast(111)[WebProtocol.performGacha].GetProperty("status").GetBoolean());
        // A refused casting is compared as well, since the client must not have deducted or added
        // anything that the server didn't.
        AssertSameAfterLogin("a bonus casting without enough points");

        // Requests the currencies in the same batch as the casting, so that the client knows the
        // remaining amounts before the states are compared.
        CommandResults Cast(int casting, int count = 1, bool isFree = false) =>
            game.Online.Send(request => request.performGacha(casting, count, isFree).getGameAssetCash());
    }

    /// <summary>
    /// Follows the chain of song missions through two kinds of goals, castings and trainings.
    /// Progress that would take long to play is reported directly to the server, and only the last
    /// part of it is done by the client.
    /// </summary>
    [Fact]
    public void Castings_and_trainings_unlock_their_songs()
    {
        const int oblivion = 5;
        const int thunderSneakers = 7;
        game.Enter();
        game.Online.Server.UpdateAccounts(static player =>
        {
            player.Account.StarPlaces = 200;
            // The songs are unlocked one after another. These are the goals of the two songs before Oblivion.
            player.AddExp(1000);
            // Reported twice because the mission before Oblivion asks for two claimed rewards. The
            // experience above meets the goal of the mission before that one.
            player.Report(QuestEvents.DailyRewardClaimed, QuestEvents.DailyRewardClaimed);
            player.Give(RewardType.RT_ITEM, 2, 20);
        });
        game.Enter();
        // Makes sure that the preparation alone has unlocked neither song. Otherwise the checks
        // after the castings and the training would prove nothing.
        Assert.False(IsUnlocked(oblivion) || IsUnlocked(thunderSneakers));
        Assert.True(game.TrySend(WebProtocol.performGacha, static request => request.performGacha(103, 10, false)));
        AssertSameAfterLogin("ten castings");
        // Ten castings complete one mission only. The song after it has to stay locked until its
        // own goal is met.
        Assert.True(IsUnlocked(oblivion) && !IsUnlocked(thunderSneakers));

        // Only five helpers are missing for the next song.
        game.Online.Server.UpdateAccounts(static player =>
            player.Report(
                QuestEvents.TrainingCompleted(
                    player
                        .Server.GameData.Tables.QuestManager.SongUnlockMissionMapper.GetMissionBase(
                            player.GetSongChain().QuestId
                        )!
                        .Goal.GoalCount - 5
                )
            )
        );
        // Loads the reported progress into the client, which then has to count the last five
        // helpers by itself. If the goal were 30, it would start from 25 here.
        game.Enter();
        var stars = game.Player.CharacterManager.GetCharacterList();
        var star = stars[0].UserCharacter;
        // The star to be trained is the first in the list and the helpers are the last five that
        // can give experience, so they don't overlap as long as the list is long enough. With
        // fewer than five, TakeLast returns a shorter list and the goal isn't reached.
        var helpers = stars
            .Where(static helper => helper.CharacterBase!.CanGiveExp())
            .TakeLast(5)
            .Select(static helper => helper.UserCharacter)
            .ToArray();
        // Calculated from the grades with the client's tables, because the request states the cost
        // along with the stars.
        int cost = PlayerFixture.Tables.CharacterManager.GetTrainingCost(
            star.Grade,
            helpers.Select(static helper => helper.Grade)
        );
        game.Online.Send(request =>
            request.levelUpCharacter(
                star.CharacterInvenId,
                [.. helpers.Select(static helper => helper.CharacterInvenId)],
                cost
            )
        );
        AssertSameAfterLogin("training with five helpers");
        Assert.True(IsUnlocked(thunderSneakers));

        bool IsUnlocked(int song) => game.Player.QuickPlayManager.GetUserSong(song)!.State != StageState.ST_LOCKED;
    }

    /// <summary>
    /// The missions 1 to 5 unlock the songs 3, 4, 5, 7 and 9. Players can also buy them, or get them by mail.
    /// </summary>
    [Fact]
    public void Missions_for_songs_that_the_player_has_are_skipped_at_once()
    {
        game.Enter();
        game.Online.Server.UpdateAccounts(static player =>
        {
            // Pays for the three packages below. Another test, in which the account doesn't get
            // these amounts, expects package 902 to be refused as too expensive.
            player.Account.Gold = 50_000;
            player.Account.PeakPoint = 1500;
            // These two songs belong to the missions 3 and 5. They wait in the mailbox until the
            // steps take them, so at first no mission is skipped because of them.
            player.SendMail(RewardType.RT_SONG, 5, 1, "A song");
            player.SendMail(RewardType.RT_SONG, 9, 1, "Another song");
        });
        game.Enter();
        (string Name, Action Do, int? NextMission)[] steps =
        [
            ("the second song", () => BuySong(902), 1),
            ("the first song", () => BuySong(901), 3),
            (
                "a mail with the third song",
                () =>
                    game.Online.Send(request =>
                        request.getMailReward(FindMailId(RewardType.RT_SONG, 5)).getHoldings(RewardType.RT_SONG)
                    ),
                4
            ),
            (
                "all mails, one of which contains the last song",
                () =>
                {
                    // This mail brings song 9, which belongs to mission 5. Mission 4 is still
                    // open, so the next mission doesn't change.
                    bool isTaken = false;
                    game.Player.MailManager.RequestGetMailRewardAll(100, _ => isTaken = true);
                    game.Online.Wait(() => isTaken);
                },
                4
            ),
            ("the last remaining song", () => BuySong(904), null),
        ];
        // Package 902 holds song 4, so mission 1 stays next. Song 3 from package 901 then
        // completes mission 1, and mission 2 is skipped along with it, which leads to 3. Song 5
        // leads to 4, song 9 changes nothing yet, and song 7 finishes mission 4 and skips 5, so
        // none is left.
        foreach (var (name, step, nextMission) in steps)
        {
            step();
            // The name is the same on both sides and can't cause a failure. It is there only to
            // show the step in the message.
            Assert.Equal((name, nextMission), (name, GetNextMission()));
            AssertSameAfterLogin(name);
        }

        // The holdings are requested together with the purchase, so the client learns of the new
        // song and the remaining currencies before the next mission is read.
        void BuySong(int package) =>
            Assert.True(
                game.TrySend(
                    WebProtocol.buyPackage,
                    request => request.buyPackage(package).getHoldings(RewardType.RT_ASSET, RewardType.RT_SONG)
                )
            );

        // Returns null when no mission is left, which is what the last step expects.
        int? GetNextMission() =>
            game.Player.QuestManager.CreateSongUnlockMissionData(SongUnlockMissionDisplayType.NEXT_SONG_QUICK_PLAY)?.Id;
    }

    /// <summary>The tables may have got the mission after the player had reached its level.</summary>
    [Fact]
    public void A_song_whose_level_was_already_reached_is_unlocked_at_the_next_login()
    {
        game.Enter();
        // Sets the level itself instead of adding experience as the other tests do. The unlocking
        // of the song is then left to the login that follows.
        game.Online.Server.UpdateAccounts(static player => player.Account.Level = 2);
        game.Enter();
        Assert.NotEqual(StageState.ST_LOCKED, game.Player.QuickPlayManager.GetUserSong(3)!.State);
        AssertSameAfterLogin();
    }

    /// <summary>In an adventure, the client counts moves, attempts and action points by itself.</summary>
    [Fact]
    public void Client_and_server_agree_on_adventures()
    {
        const int season = 1;

        // The stage IDs of the bosses, and the item ID of a ticket for action points.
        const int kit = 101;
        const int rue = 102;
        const int legend = 201;
        const int nextLegend = 202;
        const int ticket = 11;
        game.Enter();
        // Repeated after each restart as well, by passing it to AssertSameAfterLogin. The season
        // and its records are requested separately from the login, and both states have to be read
        // after the same requests.
        EnterSeason();
        var player = game.Player;
        (string Name, Action Do)[] steps =
        [
            ("a first clear", () => game.PlayAdventure(1)),
            ("a second clear", () => game.PlayAdventure(1)),
            (
                "a move",
                () =>
                {
                    Assert.True(
                        game.TrySend(
                            WebProtocol.setAdventureAssetMyStage,
                            static request => request.setAdventureAssetMyStage(season, 2, 5)
                        )
                    );
                    // The request tells the server about the move, and this sets the position that
                    // the client keeps for itself. Both are needed for the two sides to agree.
                    player.AdventureManager.UpdateUserPosition(2);
                }
            ),
            (
                "a move back",
                () =>
                {
                    Assert.True(
                        game.TrySend(
                            WebProtocol.setAdventureAssetMyStage,
                            static request => request.setAdventureAssetMyStage(season, 1, 5)
                        )
                    );
                    player.AdventureManager.UpdateUserPosition(1);
                }
            ),
            (
                "a quick clear",
                () =>
                {
                    // Reports the quick clear to the server only. The client counts its victory
                    // separately below, without new stars, because the stage has been cleared
                    // before.
                    Assert.Empty(
                        game.Online.Send(static request =>
                            request.setAdventureResultComplete(season, 1, AdventureStageType.Normal, 1, "easy", 10)
                        ).ErrorCodes
                    );
                    // The popup for a quick clear does the same.
                    player.AdventureManager.RecordVictory(
                        (AdventureStageBase)player.AdventureManager.GetStageData(1)!.StageBase,
                        gainedStars: 0,
                        isDefeated: false,
                        player.QuestManager
                    );
                }
            ),
            (
                "a boss that moves to another stage",
                () =>
                {
                    // Picks the lowest of the stages 3 to 12 that has no living boss. If bosses
                    // stood on 3 and 4, the result would be 5. First throws if all ten are
                    // occupied.
                    int free = Enumerable.Range(3, 10).Except(player.AdventureManager.GetAliveBossStageList()).First();
                    Assert.True(
                        game.TrySend(
                            WebProtocol.setAdventureRecordBossStageId,
                            request => request.setAdventureRecordBossStageId(season, kit, free)
                        )
                    );
                }
            ),
            ("a damaged legend", () => Fight(hp: 100)),
            ("a beaten legend", () => Fight(hp: 40)),
            (
                "restored attempts",
                () =>
                    Assert.True(
                        game.TrySend(
                            WebProtocol.setAdventureRecordInitializeCount,
                            static request => request.setAdventureRecordInitializeCount(season, 1, 30)
                        )
                    )
            ),
            (
                "an item exchange",
                () =>
                    Assert.True(
                        game.TrySend(
                            WebProtocol.setAdventureExchange,
                            static request =>
                                request
                                    .setAdventureExchange([
                                        [ticket, 4],
                                    ])
                                    .getAdventureInfo()
                                    .getGameAsset()
                                    .getStaminaInfo()
                                    .getItemInvenList()
                        )
                    )
            ),
        ];
        foreach (var (name, step) in steps)
        {
            step();
            AssertSameAfterLogin(name, EnterSeason);
        }
        // The legend is fought twice, but only the second fight, which starts with 40 HP, brings
        // it to zero. The mission must therefore have counted exactly one.
        Assert.Contains("AdventureMission 31, GT_ADV_LEGEND_HP_ZERO GST_NONE: 1 of 1, False", game.GetState());

        // Plays against the legend, whose rivals have been beaten already.
        void Fight(int hp)
        {
            // Prepares the fight on the server: the two other bosses are at 0 HP, and both legends
            // get the given HP and stand on the player's own stage.
            game.Online.Server.UpdateAccounts(player =>
            {
                var state = player.Find<Server.Adventure>(season)!;
                state.LegendStageId = legend;
                player.Put(state);
                foreach (int boss in (int[])[kit, rue, legend, nextLegend])
                {
                    // The records must exist already. A missing one would end the test with an
                    // exception here.
                    var record = player.Find<Server.AdventureRecord>(Server.AdventureRecord.GetId(season, boss))!;
                    if (boss is kit or rue)
                        record.RemainHp = 0;
                    else
                    {
                        record.RemainHp = hp;
                        record.PosStageId = state.MyStageId;
                    }
                    player.Put(record);
                }
            });
            // Fetches the changed records before the fight, because the client plays with the HP
            // it has loaded. A full login isn't needed for that.
            EnterSeason();
            game.PlayAdventure(legend);
            // The map sends the same request when the player returns to it.
            Assert.Empty(game.Online.Send(static request => request.getAdventureRecordList(season)).ErrorCodes);
        }

        void EnterSeason()
        {
            game.Player.AdventureManager.SetCurrentSeason(season);
            Assert.Empty(
                game.Online.Send(static request =>
                    request
                        .getAdventureRecordList(season)
                        .getAdventureMissionRecord([season])
                        .getAdventureMissionRewardRecord([season])
                ).ErrorCodes
            );
        }
    }

    /// <summary>Client and server count each duel, revenge and rank play, no matter how it ends.</summary>
    [Fact]
    public void Client_and_server_agree_on_contests()
    {
        game.Enter();
        game.Online.Server.UpdateAccounts(static player =>
        {
            // The next duel raises the level, which unlocks the adventure.
            player.AddExp(990);
            // Several duels and a revenge follow, so the account gets enough duel stamina for all
            // of them in advance.
            player.Account.PvpStamina.Value = 50;
            // Puts an attack by another player on record. The revenge step takes the first entry
            // of the defense list and would have nothing to answer without it.
            player.ReceiveAttack(
                new()
                {
                    SongId = 1,
                    Difficulty = StageDifficulty.SD_HARD,
                    OpponentScore = 50_000,
                    OpponentElo = 1000,
                }
            );
        });
        game.Enter();
        EnterContests();
        var duels = game.Player.GhostPVPManager;
        var ranks = game.Player.RankPlayManager;
        // The rehearsal comes before the list of rivals is read, and the contest data are
        // requested again after it, so that the duels start from its result.
        game.PlayRehearsal(duels.GetPvpRehersalList()[0].StageId, 40_000);
        EnterContests();
        // Read once, so the three duels meet three different rivals even though the client loads
        // its lists again after each step. The defense list is read only when the revenge step
        // runs.
        var rivals = duels.GetPvpMatchList();
        (string Name, Action Do)[] steps =
        [
            ("a won duel", () => game.PlayDuel(rivals[0], 90_000)),
            ("a lost duel", () => game.PlayDuel(rivals[1], 1)),
            ("an abandoned duel", () => game.AbandonDuel(rivals[2])),
            ("a revenge", () => game.PlayRevenge(duels.GetPvpDefenseList()[0], 90_000)),
            ("rank play", () => game.PlayRank(ranks.GetCurrentDay(), 30_000)),
            ("a better rank play", () => game.PlayRank(ranks.GetCurrentDay(), 60_000)),
            ("a worse rank play", () => game.PlayRank(ranks.GetCurrentDay(), 10_000)),
            ("a failed rank play", () => game.FailRankPlay(ranks.GetCurrentDay())),
        ];
        // The scores 30,000, 60,000 and 10,000 cover a first, a better and a worse rank play, and
        // a failed one follows. Each must be counted alike on both sides, whether or not it
        // improves the result.
        foreach (var (name, step) in steps)
        {
            step();
            AssertSameAfterLogin(name, EnterContests);
        }
        Assert.Equal(MenuState.ST_UNLOCK, game.Player.MenuContentsManager.GetMenuContentsState("ADVENTURE"));
        // Moves the clock to the following week, in which the rewards for the past one can be
        // claimed. The login after it lets the client start in the new week.
        game.Online.Clock.Time += TimeSpan.FromDays(7);
        game.Enter();
        Assert.True(game.TrySend(WebProtocol.getRankReward, static request => request.getRankReward()));
        // Called without EnterContests, since the login above wasn't followed by it either. Both
        // states are thus read after a plain login.
        AssertSameAfterLogin("the end of a week of rank play");
        Assert.True(
            game.TrySend(
                WebProtocol.getPvpRankingReward,
                static request => request.getPvpRankingReward().getGameAsset().getGameAssetCash()
            )
        );
        AssertSameAfterLogin("the end of a week of duels");

        void EnterContests() =>
            Assert.Empty(
                game.Online.Send(static request =>
                    request
                        .getPvpInfo()
                        .getPvpMatchList()
                        .getPvpDefenseList()
                        .getRehearsalInfo()
                        .getRankStatus()
                        .getMyRank()
                ).ErrorCodes
            );
    }

    /// <summary>
    /// Daily missions and achievements both count the same song, but only the former may start
    /// again from zero. The clock of the server stands in for the passing of a day.
    /// </summary>
    [Fact]
    public void A_new_day_resets_daily_missions_but_not_achievements()
    {
        game.Enter();
        game.PlayQuick(song: 1, StageDifficulty.SD_EASY);
        // The song played above completes this mission. The claim has to succeed today, so that
        // the refusal at the end can only stem from the new day.
        Assert.True(Claim(QuestType.DailyMission, 3));

        game.Online.Clock.Time += TimeSpan.FromDays(1);
        game.Enter();

        var missions = game.Player.QuestManager;
        Assert.All(
            missions.CreateDailyMissionDataList(),
            static mission => Assert.Equal((0, false), (mission.CurrentCount, mission.Status))
        );
        // Still 1 from the song of the day before, as nothing has been played since the clock was
        // moved.
        Assert.Equal(1, missions.CreateAchievementDataList(QuestType.Achievement)[0].CurrentCount);
        // The count is back at 0, so the mission has to be completed again before its reward can
        // be claimed.
        Assert.False(Claim(QuestType.DailyMission, 3));
    }

    /// <summary>
    /// Looks in the mailbox on the server, so the client needn't have loaded its mails. Returns the
    /// first mail that matches both the type and the ID of the reward, and fails with an exception
    /// if there is none.
    /// </summary>
    int FindMailId(RewardType type, int id)
    {
        int found = 0;
        game.Online.Server.UpdateAccounts(player =>
            found = player.GetMails().Find(mail => mail.RewardType == type && mail.RewardId == id)!.MailId
        );
        return found;
    }

    /// <summary>
    /// Returns false if the server refuses the claim, which lets the tests check expected refusals
    /// in the same way as successes.
    /// </summary>
    bool Claim(QuestType type, int mission) =>
        game.TrySend(WebProtocol.getMissionReward, request => request.getMissionReward(type, mission));

    /// <summary>
    /// A purchase changes how often a package can still be bought and how much money is left, so
    /// both are requested in the same batch. Without them, the client would keep old values and the
    /// next comparison would fail.
    /// </summary>
    bool Buy(int package) =>
        game.TrySend(
            WebProtocol.buyPackage,
            request => request.buyPackage(package).getPackageCycleStatus().getGameAssetCash()
        );

    /// <summary>
    /// Puts the last star of the list into the slot for tap notes and makes that slot the leader,
    /// then sends the deck as the client holds it. Empty slots become 0, and the leader's index is
    /// sent counted from 1, so index 0 becomes 1.
    /// </summary>
    void SaveDeck()
    {
        var decks = game.Player.DeckManager;
        decks.SetDeckCharacter(StatType.TapNote, decks.CreateDeckCharacterList().Last());
        decks.SetLeader(StatType.TapNote);
        var deck = decks.GetDeck();
        game.Online.Send(request =>
            request.setCharacterDeckInfo(
                "tour",
                1,
                [.. deck.Select(static star => star?.InvenId ?? 0)],
                deck.LeaderIndex + 1
            )
        );
    }

    /// <summary>Restarts the server, logs in again and checks that the data of the client are still the same.</summary>
    void AssertSameAfterLogin(string after = "", Action? enter = null)
    {
        // Has to be read before the login, which replaces what the client has worked out by itself
        // with the data of the server.
        var known = game.GetState();
        game.Online.Restart();
        game.Enter();
        // Loads data that are requested separately from the login. The caller must have loaded the
        // same data before, or they would appear on one side only.
        enter?.Invoke();
        var loaded = game.GetState();
        // Except compares sets, so it ignores order and repetition. If only the order of the
        // entries differs, the check below still fails, but both lists in its message are empty.
        var onlyKnown = string.Join('\n', known.Except(loaded));
        var onlyLoaded = string.Join('\n', loaded.Except(known));
        Assert.True(
            known.SequenceEqual(loaded),
            $"{after}\nOnly in the client before the login:\n{onlyKnown}\nOnly after the login:\n{onlyLoaded}"
        );
    }
}
