/*
 * Checks the exact parameters that the client writes for its commands, and that it copes with
 * empty results. Each of the larger tests chains many commands into one request, sends it through
 * the ServerFixture and compares GetCommands with the expected lines, in the order of the calls. A
 * line is the method's name followed by its parameters as a JSON array. Values that are not
 * arguments of a call, such as the account's ID or the game token, come from static state that the
 * constructor or the test sets.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class CommandTests : IDisposable
{
    readonly ServerFixture fixture = ServerFixture.WithTables();

    /// <summary>
    /// These values appear in the expected lines: 7 as the first parameter of commands for an
    /// account, "1.2.0" in getInspectionStatus and "access" in authLogin.
    /// </summary>
    public CommandTests()
    {
        ClientAuthInfo.Instance.Guid = 7;
        VL2Settings.BundleVersion = "1.2.0";
        SDKManager.GetInstance().SetSDKInfo("access");
    }

    /// <summary>
    /// All this state is static and outlives the instance, so a token or user data left here could
    /// change what another test sends.
    /// </summary>
    public void Dispose()
    {
        SDKManager.GetInstance().ClearSDKInfolist();
        IngameBridgeData.m_GameToken = null;
        IngameBridgeData.m_OnetimeURL = null;
        RawUserDataManager.Instance.Reset();
        fixture.Dispose();
    }

    /// <summary>The server may omit any member of a result.</summary>
    [Fact]
    public void Empty_results_are_accepted_for_all_commands()
    {
        // Failures are collected rather than asserted at once, so that one run names all the
        // commands that can't read an empty result.
        var failed = new List<WebProtocol>();
        foreach (var (command, add) in SampleCommands.All)
        {
            // Cleared for each command, so that an outcome belongs to the command just sent.
            fixture.Outcomes.Clear();
            var request = new WebRequest2();
            add(request);
            fixture.Send(request);
            // There must be exactly one outcome, and it must be a reply. An error, a second
            // outcome or none at all counts as a failure.
            if (fixture.Outcomes is not ["reply"])
                failed.Add(command);
        }
        Assert.Empty(failed);
    }

    [Fact]
    public void Commands_for_accounts_decks_and_quick_play_contain_their_values()
    {
        // The result commands and quickResultFail take the token from here, since none of the
        // calls passes it.
        IngameBridgeData.m_GameToken = "token";

        // Some values change their place or form on the way. The channel is the third argument of
        // quickPreview but its last parameter, and getQuickSongMissionList puts its single song
        // into a list.
        fixture.Send(
            new WebRequest2()
                .getInspectionStatus()
                .getTextNoticeDetail(8)
                .setFileDownLoadTime("WIFI", "SECURE", "127.0.0.1", "_PATCH", 500, 20)
                .setUserNickname("\"A\" <梦>", 3)
                .getGameUserInfo(9)
                .getJudgment("STORY", 1)
                .setCharacterDeckInfo("rank", 1, [5, 0, 6, 7], 3)
                .setPreset(2, "Mine", [5, 0, 6, 7], 0)
                .getPatternUrl(4, "hard")
                .quickPreview(4, "hard", 0, auto: true, retry: false)
                .quickResult(new FinishedPlay(), 4, "hard", 6, clear: true, autoPlay: false, [60, 1])
                .quickResultFail(4, "hard", autoPlay: true)
                .getQuickSongMissionList(4)
                .getQuickDungeonList()
        );

        // None of the calls for a play passes a deck. The commands add it themselves, here as four
        // pairs of zeros, although setCharacterDeckInfo in the same request names other stars.
        const string deck = "[[0,0],[0,0],[0,0],[0,0]]";
        // In the nickname, < and 梦 are written as Unicode escapes, but > is not, and the quotes
        // get a backslash. The numbers from FinishedPlay are all different, so two swapped members
        // would be noticed.
        Assert.Equal(
            [
                """service.getInspectionStatus["desktop","1.2.0"]""",
                """service.getTextNoticeDetail[7,8]""",
                """service.setFileDownLoadTime[7,"WIFI","SECURE","127.0.0.1","_PATCH",500,20]""",
                """user.setUserNickname[7,"\"A\" \u003C\u68A6>",3]""",
                """game.getGameUserInfo[9]""",
                """game.getJudgment["STORY",1]""",
                """game.setCharacterDeckInfo[7,"rank",1,[5,0,6,7],3]""",
                """game.setPreset[7,2,"Mine",[5,0,6,7],0]""",
                """game.getPatternUrl[4,"hard"]""",
                $"""quick.quickPreview[7,4,"hard",{deck},1,true,false,0]""",
                $"""quick.quickResult[7,4,"hard",{deck},3,101,102,103,104,105,106,107,66,109,15,111,112,113,"token",true,false,[60,1],6,null]""",
                """quick.quickResultFail[7,4,"hard","token",true]""",
                """quick.getQuickSongMissionList[7,[4]]""",
                """quick.getQuickDungeonList[]""",
            ],
            fixture.GetCommands()
        );
    }

    /// <summary>The server knows all prices itself, so the costs are not sent.</summary>
    [Fact]
    public void Commands_for_stars_staff_mails_and_shops_contain_their_values()
    {
        // The costs, and the materials (9, 1) of awakeUpCharacter, are passed to the calls but
        // must not appear below. The 990 of buyPackage is the exception, and is sent.
        fixture.Send(
            new WebRequest2()
                .levelUpCharacter(4, [5, 6], cost: 100)
                .awakeUpCharacter(4, 100, [(9, 1)])
                .combineCharacter(4, 5, gold: 100)
                .setCharacterCostume(charInvenId: 4, costumeId: 8)
                .setLikeCharacter(3, true)
                .startTour(2, [4, 0, 5, 0], 0, usedGold: 100, usedStamina: 10)
                .staffTrainingPreview(4, [1, 2])
                .getMailPageList(0, 100)
                .receiveGachaMail(3, "")
                .getGachaProbList(6)
                .performGacha(6, 10, isFree: true)
                .getRouletteList()
                .buyInventory("CHARACTER", "GOLD")
                .buyPackage(11, "payload", "proof", 990)
        );

        // The order can differ from that of the call: setCharacterCostume takes the star 4 and
        // then the costume 8, but sends 8 before 4. Some commands also add values of their own,
        // such as "android" in buyPackage, the empty text in getMailPageList and the last false in
        // performGacha.
        Assert.Equal(
            [
                """character.levelUpCharacter[7,4,[5,6]]""",
                """character.awakeUpCharacter[7,4]""",
                """character.combineCharacter[7,4,5]""",
                """character.setCharacterCostume[7,8,4]""",
                """character.setLikeCharacter[7,3,true]""",
                """character.startTour[7,2,[4,0,5,0],0]""",
                """staff.staffTrainingPreview[7,4,[1,2]]""",
                """mail.getMailPageList[7,"",0,100]""",
                """mail.receiveGachaMail[7,3,""]""",
                """shop.getGachaProbList[6]""",
                """shop.performGacha[7,6,10,true,false]""",
                """shop.getRouletteList[]""",
                """shop.buyInventory[7,"CHARACTER","GOLD"]""",
                """shop.buyPackage[7,11,"payload","proof","android",990]""",
            ],
            fixture.GetCommands()
        );
    }

    /// <summary>Some commands only load data of other players, and don't contain the ID of the account.</summary>
    [Fact]
    public void Commands_for_contests_the_story_and_adventures_contain_their_values()
    {
        // Without a token here, the results and failures of all these plays would not contain the
        // expected "token".
        IngameBridgeData.m_GameToken = "token";
        var play = new FinishedPlay();

        // Enum values are sent as the server's texts, for example SD_HARD as "HARD",
        // AdventureMission as "ADVENTURE" and the stage type Rival as "R". A difficulty passed as
        // a string stays as it is.
        fixture.Send(
            new WebRequest2()
                .pvpPreview(31)
                .pvpResult(play, 31, clear: true, [60, 1])
                .pvpResultFail(31)
                .pvpRevengeResult(play, 32, clear: false, [])
                .getPvpRankingList(0, 50)
                .setPreferDifficulty(StageDifficulty.SD_HARD)
                .rehearsalPreview(2, "hard")
                .rehearsalResult(play, 2, "hard", clear: true, [])
                .rankPreview(3, "expert", auto: true, retry: false)
                .rankResult(play, 3, "expert", clear: true, autoPlay: false, [60])
                .rankResultFail(3, "expert", autoPlay: true)
                .getRankUserDeckInfoList(99)
                .getTopRankList(StageDifficulty.SD_EXPERT)
                .mainQuestResult(12)
                .getMissionReward(QuestType.AdventureMission, 5, seasonId: 1)
                .getAdventureMissionRecord([1, 2])
                .setAdventureRecordInitializeCount(1, 20, cost: 30)
                .setAdventureExchange([
                    [9, 1],
                    [10, 2],
                ])
                .adventurePreview(1, 20, 4, "easy")
                .adventureResult(play, 1, 20, AdventureStageType.Rival, 4, "easy", clear: true, autoPlay: false)
                .setAdventureResultComplete(1, 20, AdventureStageType.Legend, 4, "easy", cost: 2)
        );

        const string deck = "[[0,0],[0,0],[0,0],[0,0]]";
        // Shared by all results below, because they write the values of a play in the same order.
        // What follows the token differs: the results of contests and rehearsals end with the list
        // and "log", those of rankings with the list, and those of adventures with neither.
        const string judgements = "101,102,103,104,105,106,107,66,109,15,111,112,113"; // As in FinishedPlay.
        // Without the account's ID are getPvpRankingList, getRankUserDeckInfoList and
        // getTopRankList. The 99 is the ID passed to the call. The costs 30 and 2 of the two
        // adventure commands are left out.
        Assert.Equal(
            [
                $"""pvp.pvpPreview[7,31,{deck},1]""",
                $"""pvp.pvpResult[7,31,{deck},3,{judgements},"token",true,[60,1],"log"]""",
                """pvp.pvpResultFail[7,31,"token"]""",
                $"""pvp.pvpRevengeResult[7,32,{deck},3,{judgements},"token",false,[],"log"]""",
                """pvp.getPvpRankingList[0,50]""",
                """pvp.setPreferDifficulty[7,"HARD"]""",
                $"""rehearsal.rehearsalPreview[7,2,"hard",{deck},1]""",
                $"""rehearsal.rehearsalResult[7,2,"hard",{deck},3,{judgements},"token",true,[],"log"]""",
                $"""rank.rankPreview[7,3,"expert",{deck},1,true,false]""",
                $"""rank.rankResult[7,3,"expert",{deck},3,{judgements},"token",true,false,[60]]""",
                """rank.rankResultFail[7,3,"expert","token",true]""",
                """rank.getRankUserDeckInfoList[99]""",
                """rank.getTopRankList["EXPERT"]""",
                """mainQuest.mainQuestResult[7,12]""",
                """mission.getMissionReward[7,"ADVENTURE",5,1]""",
                """mission.getAdventureMissionRecord[7,[1,2]]""",
                """adventure.setAdventureRecordInitializeCount[7,1,20]""",
                """adventure.setAdventureExchange[7,[[9,1],[10,2]]]""",
                $"""adventure.adventurePreview[7,1,20,4,"easy",{deck},1]""",
                $"""adventure.adventureResult[7,1,20,"R",4,"easy",{deck},3,{judgements},"token",true,false]""",
                """adventure.setAdventureResultComplete[7,1,20,"L",4,"easy"]""",
            ],
            fixture.GetCommands()
        );
    }

    [Fact]
    public void Commands_for_events_and_friends_contain_their_values()
    {
        // The cast requires that the clock in use is a ManualClock, as it is while the fixture
        // exists.
        var clock = (ManualClock)Clock.Source;
        clock.UtcNow = new(2027, 1, 31, 23, 0, 0);
        // 23:00 UTC on 31 January is 01:00 on 1 February with this offset. setUserAttend must
        // therefore send 20270201, the local day, and not the day in UTC.
        clock.UtcOffset = TimeSpan.FromHours(2);

        fixture.Send(
            new WebRequest2()
                .getPlayEventList()
                .getPlayEventRecord(0, PlayEventType.MARIGO)
                .receivePlayEventReward(12, PlayEventType.PUZZLE, 3)
                .setUserAttend()
                .setTradeEvent(eventId: 12, tradeId: 5)
                .openPuzzlePiece(12, 25)
                .getChatBlockList()
                .addChatBlockList(8, "Noisy")
                .searchNickname("梦", 0, 20)
                .addPolice(8, 2, "\"spam\"")
        );

        // receivePlayEventReward sends the 3 before the type, and setTradeEvent sends the trade
        // before the event. addChatBlockList sends only the ID, not the name "Noisy".
        Assert.Equal(
            [
                """game.getPlayEventList[]""",
                """game.getPlayEventRecord[7,0,"marigo"]""",
                """game.receivePlayEventReward[7,12,3,"puzzle"]""",
                """game.setUserAttend[7,"20270201"]""",
                """game.setTradeEvent[7,5,12]""",
                """event.openPuzzlePiece[7,12,25]""",
                """user.getChatBlockList[7,0]""",
                """user.addChatBlockList[7,8]""",
                """user.searchNickname[7,"\u68A6",0,20]""",
                """user.addPolice[7,8,2,"\"spam\""]""",
            ],
            fixture.GetCommands()
        );
    }

    [Fact]
    public void Each_login_contains_the_access_token_and_a_new_ID()
    {
        // The login runs with a device in memory, set before the first request.
        Platform.Device = new MemoryDevice();
        ClientAuthInfo.Instance.RegNation = "CN";

        // Both logins are made from the same state, so a difference between them can only come
        // from what is generated for each login.
        fixture.Send(new WebRequest2().authLogin());
        fixture.Send(new WebRequest2().authLogin());

        var first = fixture.GetCommands(0).Single();
        Assert.StartsWith("""user.authLogin["access","","","",""", first);
        // Counts the parameters by their commas, which works only as long as no value contains a
        // comma itself.
        Assert.Equal(14, first.Split(',').Length);
        Assert.NotEqual(first, fixture.GetCommands(1).Single());
        // The nation is static and is not among the values that Dispose resets, so the test clears
        // it here.
        ClientAuthInfo.Instance.RegNation = "";
    }
}
