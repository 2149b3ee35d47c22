using Orrik.Host;

namespace Velmora.Tests;

public sealed class CommandTests : IDisposable
{
    readonly ServerWorld world = ServerWorld.WithTables();

    public CommandTests()
    {
        (ClientAuthInfo.Instance.Guid, VL2Settings.BundleVersion) = (7, "1.2.0");
        SDKManager.GetInstance().SetSDKInfo("access");
    }

    public void Dispose()
    {
        SDKManager.GetInstance().ClearSDKInfolist();
        IngameBridgeData.m_GameToken = IngameBridgeData.m_OnetimeURL = null;
        RawUserDataManager.Instance.Reset();
        world.Dispose();
    }

    /// <summary>A server may leave out whatever it likes.</summary>
    [Fact]
    public void EveryReplyMayBeEmpty()
    {
        var failed = new List<WebProtocol>();
        foreach (var (command, add) in Asked.Commands)
        {
            world.Outcomes.Clear();
            var request = new WebRequest2();
            add(request);
            world.Send(request);
            if (world.Outcomes is not ["reply"]) failed.Add(command);
        }
        Assert.Empty(failed);
    }

    [Fact]
    public void ValuesOfAccountDecksAndQuickPlay()
    {
        IngameBridgeData.m_GameToken = "token";

        world.Send(new WebRequest2()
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
            .getQuickDungeonList());

        const string deck = "[[0,0],[0,0],[0,0],[0,0]]";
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
        ], world.Commands());
    }

    /// <summary>What something costs is known on both sides, and doesn't travel.</summary>
    [Fact]
    public void ValuesOfStarsStaffMailAndShop()
    {
        world.Send(new WebRequest2()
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
            .buyPackage(11, "payload", "proof", 990));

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
        ], world.Commands());
    }

    [Fact]
    public void TheLoginTellsOfPlayerAndMachine()
    {
        Machine.Device = new MemoryDevice();
        ClientAuthInfo.Instance.RegNation = "CN";

        world.Send(new WebRequest2().authLogin());
        world.Send(new WebRequest2().authLogin());

        var first = world.Commands(0).Single();
        Assert.StartsWith("""user.authLogin["access","","","",""", first);
        Assert.Equal(14, first.Split(',').Length);
        Assert.NotEqual(first, world.Commands(1).Single());
        ClientAuthInfo.Instance.RegNation = "";
    }
}
