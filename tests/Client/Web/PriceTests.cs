using Velmora.Data;

namespace Velmora.Tests;

/// <summary>What replies do to the player's balances: screens show them at once, without asking again.</summary>
public sealed class PriceTests : IDisposable
{
    const string Done = """{"status":true}""";
    const string Refused = """{"status":false,"use_gold":70,"gold":70}""";

    readonly ServerWorld world = ServerWorld.WithTables();

    public PriceTests()
    {
        world.Answers[WebProtocol.getGameAsset] =
            """{"gold":1000,"cash":100,"stamina_max":50,"gacha_asset_super":300,"ap_max":5}""";
        world.Answers[WebProtocol.getStaminaInfo] = """{"stamina":50,"ap":5}""";
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void WhatIsPaid()
    {
        // csharpier-ignore-start
        Assert.Equal("gold -100", After(WebProtocol.levelUpCharacter, """{"exp":5}""", static request => request.levelUpCharacter(1, [2], 100)));
        Assert.Equal("gold -100", After(WebProtocol.statUpCharacter, Done, static request => request.statUpCharacter(1, [2], 100)));
        Assert.Equal("gold -100", After(WebProtocol.evolutionCharacter, Done, static request => request.evolutionCharacter(1, [2], 100)));
        Assert.Equal("gold -100, item -3", After(WebProtocol.awakeUpCharacter, Done, static request => request.awakeUpCharacter(1, 100, [(9, 3)])));
        Assert.Equal("gold -100", After(WebProtocol.combineCharacter, """{"status":true,"reward_list":[]}""", static request => request.combineCharacter(1, 2, 100)));
        Assert.Equal("gold -100, stamina -10", After(WebProtocol.startTour, Done, static request => request.startTour(1, [1], 0, 100, 10)));
        Assert.Equal("super bonus -100", After(WebProtocol.getGachaBonus, Done, static request => request.getGachaBonus("SUPER")));
        Assert.Equal("gold -4000", After(WebProtocol.exchangeItem, Done, static request => request.exchangeItem(1, 2)));
        Assert.Equal("gems -30", After(WebProtocol.setAdventureRecordInitializeCount, Done, static request => request.setAdventureRecordInitializeCount(1, 20, 30)));
        Assert.Equal("steps -2", After(WebProtocol.setAdventureAssetMyStage, Done, static request => request.setAdventureAssetMyStage(1, 21, 2)));
        Assert.Equal("steps -3", After(WebProtocol.setAdventureResultComplete, "{}", static request => request.setAdventureResultComplete(1, 20, AdventureStageType.Rival, 4, "easy", 3)));
        // csharpier-ignore-end
    }

    /// <summary>These prices stand in the tables.</summary>
    [Fact]
    public void WhatCastingsAndShopsTake()
    {
        const string free = """{"status":true,"is_free":true}""";
        const string refused = """{"status":false}""";
        // csharpier-ignore-start

        Assert.Equal("gems -150", After(WebProtocol.performGacha, Done, static request => request.performGacha(101, 1, isFree: false)));
        Assert.Equal("gems -1350", After(WebProtocol.performGacha, Done, static request => request.performGacha(101, 10, isFree: false)));
        Assert.Equal("gold -20000, tickets -100", After(WebProtocol.performGacha, Done, static request => request.performGacha(122, 1, isFree: false)));
        Assert.Equal("super bonus -100", After(WebProtocol.performGacha, Done, static request => request.performGacha(111, 1, isFree: false)));
        Assert.Equal("", After(WebProtocol.performGacha, free, static request => request.performGacha(103, 1, isFree: true)));
        Assert.Equal("gold -30000, pieces -100", After(WebProtocol.performScout, Done, static request => request.performScout(1)));
        Assert.Equal("gems -50", After(WebProtocol.buyPackage, Done, static request => request.buyPackage(201)));
        Assert.Equal("gold -3000", After(WebProtocol.buyPackage, Done, static request => request.buyPackage(203)));
        Assert.Equal("", After(WebProtocol.buyPackage, Done, static request => request.buyPackage(101)));
        Assert.Equal("gold +1020", After(WebProtocol.sellStaff, Done, static request => request.sellStaff([1, 2, 77])));
        // csharpier-ignore-end

        foreach (
            var (command, add) in new (WebProtocol, Func<WebRequest2, WebRequest2>)[]
            {
                (WebProtocol.performGacha, static request => request.performGacha(101, 1, isFree: false)),
                (WebProtocol.performScout, static request => request.performScout(1)),
                (WebProtocol.buyPackage, static request => request.buyPackage(201)),
                (WebProtocol.sellStaff, static request => request.sellStaff([1])),
            }
        )
            Assert.Equal("", After(command, refused, add));
    }

    /// <summary>Only a super training takes its gold also when it fails.</summary>
    [Fact]
    public void NothingIsPaidForWhatIsRefused()
    {
        // csharpier-ignore-start
        Assert.Equal("gold -70", After(WebProtocol.superStatUpCharacter, Refused, static request => request.superStatUpCharacter(1, 2)));
        Assert.Equal("", After(WebProtocol.statUpCharacter, Refused, static request => request.statUpCharacter(1, [2], 100)));
        Assert.Equal("", After(WebProtocol.awakeUpCharacter, Refused, static request => request.awakeUpCharacter(1, 100, [(9, 3)])));
        Assert.Equal("", After(WebProtocol.combineCharacter, Refused, static request => request.combineCharacter(1, 2, 100)));
        Assert.Equal("", After(WebProtocol.startTour, Refused, static request => request.startTour(1, [1], 0, 100, 10)));
        Assert.Equal("", After(WebProtocol.exchangeItem, Refused, static request => request.exchangeItem(1, 2)));
        Assert.Equal("", After(WebProtocol.buyInventory, Refused, static request => request.buyInventory("CHARACTER", "GOLD")));
        Assert.Equal("", After(WebProtocol.setAdventureRecordInitializeCount, Refused, static request => request.setAdventureRecordInitializeCount(1, 20, 30)));
        Assert.Equal("", After(WebProtocol.setAdventureAssetMyStage, Refused, static request => request.setAdventureAssetMyStage(1, 21, 2)));
        // csharpier-ignore-end
    }

    [Fact]
    public void WhatIsEarned()
    {
        const string rewards = """[{"type":"ITEM","id":9,"value":2},{"type":"ASSET","id":1,"value":5},null]""";

        Assert.Equal(
            "gold +55, gems +5, item +2, plays +1",
            After(
                WebProtocol.quickResult,
                $$"""{"gold":55,"reward_list":{{rewards}}}""",
                static request =>
                    request.quickResult(new FinishedPlay(), 1, "easy", 0, clear: false, autoPlay: false, [])
            )
        );
        Assert.Equal(
            "gems +5, item +2",
            After(
                WebProtocol.getMailReward,
                $$"""{"reward_list":{{rewards}}}""",
                static request => request.getMailReward(1)
            )
        );
        Assert.Equal(
            "gems +10, item +4",
            After(
                WebProtocol.finishTour,
                $$"""{"status":true,"rewardList":{{rewards}},"additionalRewardList":{{rewards}}}""",
                static request => request.finishTour(1, 2)
            )
        );
        Assert.Equal(
            "gems +5, item +2",
            After(
                WebProtocol.buyPackage,
                $$"""{"status":true,"reward_list":{{rewards}}}""",
                static request => request.buyPackage(-1)
            )
        );
    }

    [Fact]
    public void WhatContestsAndMissionsBring()
    {
        const string rewards = """[{"type":"ITEM","id":9,"value":2}]""";
        const string refused = $$"""{"status":false,"reward_list":{{rewards}}}""";
        const string done = $$"""{"status":true,"reward_list":{{rewards}}}""";
        var play = new FinishedPlay();

        Assert.Equal(
            "gold +55, item +2",
            After(
                WebProtocol.rankResult,
                $$"""{"gold":55,"reward_list":{{rewards}}}""",
                request => request.rankResult(play, 1, "easy", clear: true, autoPlay: false, [])
            )
        );
        Assert.Equal(
            "item +2",
            After(
                WebProtocol.pvpResult,
                $$"""{"peak_point":9,"reward_list":{{rewards}}}""",
                request => request.pvpResult(play, 1, clear: true, [])
            )
        );
        Assert.Equal(
            "item +4",
            After(
                WebProtocol.adventureResult,
                $$"""{"reward_list":{{rewards}},"kill_reward_list":{{rewards}}}""",
                request =>
                    request.adventureResult(
                        play,
                        1,
                        20,
                        AdventureStageType.Normal,
                        4,
                        "easy",
                        clear: true,
                        autoPlay: false
                    )
            )
        );

        foreach (var (answer, change) in new[] { (done, "item +2"), (refused, "") })
        {
            Assert.Equal(change, After(WebProtocol.getRankReward, answer, static request => request.getRankReward()));
            Assert.Equal(
                change,
                After(WebProtocol.mainQuestResult, answer, static request => request.mainQuestResult(1))
            );
            Assert.Equal(
                change,
                After(
                    WebProtocol.getMissionReward,
                    answer,
                    static request => request.getMissionReward(QuestType.DailyMission, 1)
                )
            );
        }

        foreach (
            var (answer, change) in new[]
            {
                ("""{"status":true,"rewardYN":"Y","peak_point":9}""", "peak points +9"),
                ("""{"status":true,"rewardYN":"N","peak_point":9}""", ""),
                ("""{"status":false,"rewardYN":"Y","peak_point":9}""", ""),
                ("""{"status":true,"rewardYN":"Y","peak_point":-9}""", ""),
            }
        )
            Assert.Equal(
                change,
                After(
                    WebProtocol.rehearsalResult,
                    answer,
                    request => request.rehearsalResult(play, 1, "easy", clear: true, [])
                )
            );
    }

    /// <summary>The changes from 1000 gold, 100 gems and 50 stamina.</summary>
    string After(WebProtocol command, string answer, Func<WebRequest2, WebRequest2> add)
    {
        world.Answers[command] = answer;
        world.Player.ItemManager.ItemList = [];
        world.Player.GachaManager.ApplyCharacterPieceInvenList(
            new() { CharacterPieceInvenList = [new() { CharacterId = 1, Count = 100 }] }
        );
        world.Player.StaffManager.StaffList =
        [
            new() { StaffInvenId = 1, StaffId = 131 },
            new() { StaffInvenId = 2, StaffId = 132 },
        ];
        world.Send(new WebRequest2().getGameAsset().getStaminaInfo());
        world.Send(add(new()));
        Assert.Equal("reply", world.Outcomes[^1]);
        var (user, account) = (world.Player.User, world.Player.User.Asset);
        (string Name, int Change)[] changes =
        [
            ("gold", account.Gold - 1000),
            ("gems", account.PrismPoint - 100),
            ("stamina", user.Stamina - 50),
            ("super bonus", account.SuperCastingBonus - 300),
            ("item", world.Player.ItemManager.GetItem(9).Count),
            ("plays", account.QuickPlayClearCount),
            ("tickets", world.Player.ItemManager.GetItem(13).Count),
            (
                "pieces",
                (world.Player.GachaManager.CreateCharacterPieceScoutList() is [var star] ? star.PieceCount : 0) - 100
            ),
            ("steps", user.ActionPoint - 5),
            ("peak points", account.PeakPoint),
        ];
        return string.Join(
            ", ",
            changes
                .Where(static entry => entry.Change != 0)
                .Select(static entry => $"{entry.Name} {entry.Change:+0;-0}")
        );
    }
}
