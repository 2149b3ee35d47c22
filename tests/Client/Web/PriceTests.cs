using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Checks how replies change the player's balances. The game calculates the changes itself, so that screens show them
/// without another request.
/// </summary>
public sealed class PriceTests : IDisposable
{
    const string Succeeded = """{"status":true}""";
    const string Rejected = """{"status":false,"use_gold":70,"gold":70}""";

    readonly ServerFixture fixture = ServerFixture.WithTables();

    public PriceTests()
    {
        fixture.Replies[WebProtocol.getGameAsset] =
            """{"gold":1000,"cash":100,"stamina_max":50,"gacha_asset_super":300,"ap_max":5}""";
        fixture.Replies[WebProtocol.getStaminaInfo] = """{"stamina":50,"ap":5}""";
    }

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void Successful_commands_deduct_their_cost()
    {
        // csharpier-ignore-start
        Assert.Equal("gold -100", GetChanges(WebProtocol.levelUpCharacter, """{"exp":5}""", static request => request.levelUpCharacter(1, [2], 100)));
        Assert.Equal("gold -100", GetChanges(WebProtocol.statUpCharacter, Succeeded, static request => request.statUpCharacter(1, [2], 100)));
        Assert.Equal("gold -100", GetChanges(WebProtocol.evolutionCharacter, Succeeded, static request => request.evolutionCharacter(1, [2], 100)));
        Assert.Equal("gold -100, item -3", GetChanges(WebProtocol.awakeUpCharacter, Succeeded, static request => request.awakeUpCharacter(1, 100, [(9, 3)])));
        Assert.Equal("gold -100", GetChanges(WebProtocol.combineCharacter, """{"status":true,"reward_list":[]}""",
            static request => request.combineCharacter(1, 2, 100)));
        Assert.Equal("gold -100, stamina -10", GetChanges(WebProtocol.startTour, Succeeded, static request => request.startTour(1, [1], 0, 100, 10)));
        Assert.Equal("super bonus -100", GetChanges(WebProtocol.getGachaBonus, Succeeded, static request => request.getGachaBonus("SUPER")));
        Assert.Equal("gold -4000", GetChanges(WebProtocol.exchangeItem, Succeeded, static request => request.exchangeItem(1, 2)));
        Assert.Equal("gems -30", GetChanges(WebProtocol.setAdventureRecordInitializeCount, Succeeded,
            static request => request.setAdventureRecordInitializeCount(1, 20, 30)));
        Assert.Equal("steps -2", GetChanges(WebProtocol.setAdventureAssetMyStage, Succeeded, static request => request.setAdventureAssetMyStage(1, 21, 2)));
        Assert.Equal("steps -3", GetChanges(WebProtocol.setAdventureResultComplete, "{}",
            static request => request.setAdventureResultComplete(1, 20, AdventureStageType.Rival, 4, "easy", 3)));
        // csharpier-ignore-end
    }

    /// <summary>The prices of castings and packages come from the tables.</summary>
    [Fact]
    public void Castings_and_purchases_deduct_their_price()
    {
        const string free = """{"status":true,"is_free":true}""";
        const string rejected = """{"status":false}""";

        // csharpier-ignore-start
        Assert.Equal("gems -150", GetChanges(WebProtocol.performGacha, Succeeded, static request => request.performGacha(101, 1, isFree: false)));
        Assert.Equal("gems -1350", GetChanges(WebProtocol.performGacha, Succeeded, static request => request.performGacha(101, 10, isFree: false)));
        Assert.Equal("gold -20000, tickets -100", GetChanges(WebProtocol.performGacha, Succeeded, static request => request.performGacha(122, 1, isFree: false)));
        Assert.Equal("super bonus -100", GetChanges(WebProtocol.performGacha, Succeeded, static request => request.performGacha(111, 1, isFree: false)));
        Assert.Equal("", GetChanges(WebProtocol.performGacha, free, static request => request.performGacha(103, 1, isFree: true)));
        Assert.Equal("gold -30000, pieces -100", GetChanges(WebProtocol.performScout, Succeeded, static request => request.performScout(1)));
        Assert.Equal("gems -50", GetChanges(WebProtocol.buyPackage, Succeeded, static request => request.buyPackage(201)));
        Assert.Equal("gold -3000", GetChanges(WebProtocol.buyPackage, Succeeded, static request => request.buyPackage(203)));
        Assert.Equal("", GetChanges(WebProtocol.buyPackage, Succeeded, static request => request.buyPackage(101)));
        Assert.Equal("gold +1020", GetChanges(WebProtocol.sellStaff, Succeeded, static request => request.sellStaff([1, 2, 77])));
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
            Assert.Equal("", GetChanges(command, rejected, add));
    }

    /// <summary>The only exception is a super boost, which costs gold even if it fails.</summary>
    [Fact]
    public void Rejected_commands_cost_nothing()
    {
        // csharpier-ignore-start
        Assert.Equal("gold -70", GetChanges(WebProtocol.superStatUpCharacter, Rejected, static request => request.superStatUpCharacter(1, 2)));
        Assert.Equal("", GetChanges(WebProtocol.statUpCharacter, Rejected, static request => request.statUpCharacter(1, [2], 100)));
        Assert.Equal("", GetChanges(WebProtocol.awakeUpCharacter, Rejected, static request => request.awakeUpCharacter(1, 100, [(9, 3)])));
        Assert.Equal("", GetChanges(WebProtocol.combineCharacter, Rejected, static request => request.combineCharacter(1, 2, 100)));
        Assert.Equal("", GetChanges(WebProtocol.combineCharacter, Succeeded, static request => request.combineCharacter(1, 2, 100))); // No new star.
        Assert.Equal("", GetChanges(WebProtocol.startTour, Rejected, static request => request.startTour(1, [1], 0, 100, 10)));
        Assert.Equal("", GetChanges(WebProtocol.exchangeItem, Rejected, static request => request.exchangeItem(1, 2)));
        Assert.Equal("", GetChanges(WebProtocol.buyInventory, Rejected, static request => request.buyInventory("CHARACTER", "GOLD")));
        Assert.Equal("", GetChanges(WebProtocol.setAdventureRecordInitializeCount, Rejected, static request => request.setAdventureRecordInitializeCount(1, 20, 30)));
        Assert.Equal("", GetChanges(WebProtocol.setAdventureAssetMyStage, Rejected, static request => request.setAdventureAssetMyStage(1, 21, 2)));
        // csharpier-ignore-end
    }

    [Fact]
    public void Rewards_of_plays_mails_tours_and_packages_are_added()
    {
        // Types may have the text of the tables or the name in the code.
        const string rewards = """[{"type":"ITEM","id":9,"value":2},{"type":"RT_ASSET","id":1,"value":5}]""";

        Assert.Equal(
            "gold +55, gems +5, item +2, plays +1",
            GetChanges(
                WebProtocol.quickResult,
                $$"""{"gold":55,"reward_list":{{rewards}}}""",
                static request =>
                    request.quickResult(new FinishedPlay(), 1, "easy", 0, clear: false, autoPlay: false, [])
            )
        );
        Assert.Equal(
            "gems +5, item +2",
            GetChanges(
                WebProtocol.getMailReward,
                $$"""{"reward_list":{{rewards}}}""",
                static request => request.getMailReward(1)
            )
        );
        Assert.Equal(
            "gems +10, item +4",
            GetChanges(
                WebProtocol.finishTour,
                $$"""{"status":true,"rewardList":{{rewards}},"additionalRewardList":{{rewards}}}""",
                static request => request.finishTour(1, 2)
            )
        );
        Assert.Equal(
            "gems +5, item +2",
            GetChanges(
                WebProtocol.buyPackage,
                $$"""{"status":true,"reward_list":{{rewards}}}""",
                static request => request.buyPackage(-1)
            )
        );
    }

    [Fact]
    public void Rewards_of_contests_and_missions_are_added()
    {
        const string rewards = """[{"type":"ITEM","id":9,"value":2}]""";
        const string rejected = $$"""{"status":false,"reward_list":{{rewards}}}""";
        const string succeeded = $$"""{"status":true,"reward_list":{{rewards}}}""";
        var play = new FinishedPlay();

        Assert.Equal(
            "gold +55, item +2",
            GetChanges(
                WebProtocol.rankResult,
                $$"""{"gold":55,"reward_list":{{rewards}}}""",
                request => request.rankResult(play, 1, "easy", clear: true, autoPlay: false, [])
            )
        );
        Assert.Equal(
            "item +2",
            GetChanges(
                WebProtocol.pvpResult,
                $$"""{"peak_point":9,"reward_list":{{rewards}}}""",
                request => request.pvpResult(play, 1, clear: true, [])
            )
        );
        Assert.Equal(
            "item +4",
            GetChanges(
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

        foreach (var (result, change) in new[] { (succeeded, "item +2"), (rejected, "") })
        {
            Assert.Equal(
                change,
                GetChanges(WebProtocol.getRankReward, result, static request => request.getRankReward())
            );
            Assert.Equal(
                change,
                GetChanges(WebProtocol.mainQuestResult, result, static request => request.mainQuestResult(1))
            );
            Assert.Equal(
                change,
                GetChanges(
                    WebProtocol.getMissionReward,
                    result,
                    static request => request.getMissionReward(QuestType.DailyMission, 1)
                )
            );
        }

        foreach (
            var (result, change) in new[]
            {
                ("""{"status":true,"rewardYN":"Y","peak_point":9}""", "peak points +9"),
                ("""{"status":true,"rewardYN":"N","peak_point":9}""", ""),
                ("""{"status":false,"rewardYN":"Y","peak_point":9}""", ""),
                ("""{"status":true,"rewardYN":"Y","peak_point":-9}""", ""),
            }
        )
            Assert.Equal(
                change,
                GetChanges(
                    WebProtocol.rehearsalResult,
                    result,
                    request => request.rehearsalResult(play, 1, "easy", clear: true, [])
                )
            );
    }

    /// <summary>
    /// Sends a command, and returns how its result changes the balances. They start at 1000 gold, 100 gems and 50
    /// stamina.
    /// </summary>
    string GetChanges(WebProtocol command, string result, Func<WebRequest2, WebRequest2> addCommand)
    {
        fixture.Replies[command] = result;
        fixture.Player.ItemManager.ItemList = [];
        fixture.Player.GachaManager.ApplyCharacterPieceInvenList(
            new() { CharacterPieceInvenList = [new() { CharacterId = 1, Count = 100 }] }
        );
        fixture.Player.StaffManager.StaffList =
        [
            new() { StaffInvenId = 1, StaffId = 131 },
            new() { StaffInvenId = 2, StaffId = 132 },
        ];
        fixture.Send(new WebRequest2().getGameAsset().getStaminaInfo());
        fixture.Send(addCommand(new()));
        Assert.Equal("reply", fixture.Outcomes[^1]);
        var user = fixture.Player.User;
        var account = user.Asset;
        int pieces = fixture.Player.GachaManager.CreateCharacterPieceScoutList() is [var star] ? star.PieceCount : 0;
        (string Name, int Change)[] changes =
        [
            ("gold", account.Gold - 1000),
            ("gems", account.PrismPoint - 100),
            ("stamina", user.Stamina - 50),
            ("super bonus", account.SuperCastingBonus - 300),
            ("item", fixture.Player.ItemManager.GetItem(9).Count),
            ("plays", account.QuickPlayClearCount),
            ("tickets", fixture.Player.ItemManager.GetItem(13).Count),
            ("pieces", pieces - 100),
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
