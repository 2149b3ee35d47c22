using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class AccountTests : IDisposable
{
    readonly PlayerFixture fixture = new();
    readonly QuestConditionRecorder goals = [];
    readonly VLUUserManager account = new();
    readonly List<string> changes = [];

    public AccountTests()
    {
        var tables = PlayerFixture.Tables;
        account.Initialize(
            new Settings(),
            new Levels(),
            tables.UserLevelRewardLoader,
            tables.ShopManager,
            tables.AssetLoader,
            goals,
            tables.ThemeDefineLoader
        );
        foreach (var key in (string[])["Gold", "PrismPoint", "ChargedCash", "Stamina", "Level", "NickName"])
            account.RegisterSubscriber((_, _, value) => changes.Add(key == "NickName" ? key : $"{key} {value}"), key);
        account.SetUserAsset(
            new()
            {
                Level = 5,
                Exp = 250,
                Gold = 1000,
                MaxStamina = 98,
                MaxActionPoint = 5,
            }
        );
        account.SetUserStamina(
            new()
            {
                Stamina = 90,
                RemainTime = 100,
                ActionPoint = 1,
                ActionPointRemainTime = 50,
            }
        );
        changes.Clear();
    }

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void Screens_notice_when_the_last_points_are_spent()
    {
        var points = new List<int>();
        account.SetUserAsset(account.Asset with { PeakPoint = 1500, Mileage = 10 });
        account.Observe(new Widget(), (_, _, value) => points.Add(value), "PeakPoint");
        account.RegisterSubscriber((_, _, value) => points.Add(value), "Mileage");
        account.SetUserAsset(account.Asset with { PeakPoint = 0, Mileage = 0 });
        Assert.Equal([0, 0], points);
    }

    [Theory]
    [InlineData(6, true, 300, 6, 150, 500)]
    [InlineData(5, false, 300, 5, 550, 400)]
    // The player has 250 + 1000. Levels 5 and 6 take 400 and 500 of it, and the remaining 350 are too few for level 8.
    [InlineData(7, true, 1000, 7, 350, 600)]
    public void Experience_raises_the_level_of_the_player(
        int level,
        bool levelUp,
        int gained,
        int newLevel,
        int newExp,
        int needed
    )
    {
        var reportedLevel = 0;
        account.RegisterOnLevelUpCallback(value => reportedLevel = value);

        var result = account.AddExp(level, 0, levelUp, gained);

        Assert.Equal(new(5, 250, newLevel, newExp, gained, needed), result);
        Assert.Equal((newLevel, newExp, needed), (account.Asset.Level, account.Asset.Exp, account.Asset.MaxExp));
        Assert.Equal(levelUp ? level : 0, reportedLevel);
        Assert.Equal(levelUp ? [new(GoalType.GT_PLAYER_LEVEL, level - 5)] : [], goals);
    }

    [Fact]
    public void A_new_level_adds_stamina_and_raises_its_maximum()
    {
        var reward = PlayerFixture.Tables.UserLevelRewardLoader.GetUserLevelReward(6)!;
        account.AddExp(6, 0, levelUp: true, 200);
        Assert.Equal((reward.MaxStamia, 90 + reward.BonusStamia), (account.Asset.MaxStamina, account.Stamina));

        account.AddExp(9999, 0, levelUp: true, 0);
        Assert.Equal(reward.MaxStamia, account.Asset.MaxStamina);
    }

    [Fact]
    public void Missions_count_earned_and_spent_currencies()
    {
        account.AddGold(0);
        account.AddGold(50);
        account.ConsumeAsset(AssetType.Gold, 70);
        account.ConsumeAsset(AssetType.ChargedCash, 30);
        account.AddPrismPoint(-5);
        Assert.True(account.UseStamina(5));
        Assert.False(account.UseStamina(5000));
        Assert.True(account.UseActionPoint(1));

        Assert.Equal((980, -5, 85), (account.Asset.Gold, account.PrismPoint, account.Stamina));
        Assert.Equal(
            [
                new(GoalType.GT_GET_GOLD, 50),
                new(GoalType.GT_USE_GOLD, 70),
                new(GoalType.GT_USE_CASH, 30),
                new(GoalType.GT_USE_CASH, 5),
                new(GoalType.GT_USE_STAMINA, 5),
                new(GoalType.GT_ADV_USE_AP, 1),
            ],
            goals
        );
        Assert.Equal(["Gold 1050", "Gold 980", "PrismPoint -5", "Stamina 85"], changes);
    }

    [Fact]
    public void A_currency_can_be_added_and_spent_by_its_ID()
    {
        var gold = PlayerFixture.Tables.AssetLoader.GetAssetId(AssetType.Gold);
        account.AddAsset(new(RewardType.RT_ASSET, gold, 11));
        account.ConsumeAsset(gold, 1);
        account.AddAsset(new(RewardType.RT_ASSET, 99_999, 5));
        Assert.Equal((1010, 0), (account.GetAssetCount(gold), account.GetAssetCount(99_999)));
    }

    [Fact]
    public void The_premium_currency_is_divided_into_purchased_and_free_once_the_server_has_sent_both()
    {
        Assert.Equal((-1, -1), (account.ChargedPrismPoint, account.FreePrismPoint));
        account.SetCashInfo(new() { Cash = 120, ChargedCash = 20 });
        Assert.Equal((120, 20, 100), (account.PrismPoint, account.ChargedPrismPoint, account.FreePrismPoint));
        Assert.Equal(["PrismPoint 120", "ChargedCash 20"], changes);
    }

    [Fact]
    public void Balances_recharge_over_time_and_notify_subscribers()
    {
        fixture.Advance(101);
        Assert.Equal(["Stamina 91"], changes);
        Assert.Equal((91, 5), (account.Stamina, account.ActionPoint));

        account.ReserveLocalPush();
        // The notification appears when the stamina is full. Seven points are missing, one each 300 seconds.
        Assert.Equal(299 + 6 * 300, fixture.UI.Pushes[100].Seconds);
        account.CancelLocalPush();
        Assert.Empty(fixture.UI.Pushes);
    }

    [Theory]
    [InlineData("20260101090000", 3600, 3598)]
    [InlineData("20260101090000", 0, 0)]
    [InlineData("tomorrow", 3600, 0)]
    public void A_booster_expires(string end, int seconds, int remaining)
    {
        account.SetUserAsset(new() { ExpBoosterExpireDate = end, ExpBoosterExpireTime = seconds });
        fixture.Advance(1.001);
        Assert.Equal(remaining, account.ExpBoostRemainSeconds);
    }

    [Fact]
    public void Each_extension_of_the_star_inventory_is_paid()
    {
        var offer = PlayerFixture.Tables.ShopManager.GetBuyInvenBase(0)!;
        account.UpdateCharacterInven(AssetType.Cash);
        Assert.Equal(
            (offer.Amount, -offer.Cash, 1000, 1),
            (
                account.Asset.CharacterInvenCount,
                account.PrismPoint,
                account.Asset.Gold,
                account.Asset.CharacterInvenBuyCount
            )
        );

        account.SetUserAsset(account.Asset with { CharacterInvenBuyCount = 9999 });
        account.UpdateCharacterInven(AssetType.Cash);
        Assert.Equal(offer.Amount, account.Asset.CharacterInvenCount);
    }

    [Fact]
    public void Setting_the_same_nickname_again_notifies_nobody()
    {
        account.SetNickName("Noa");
        account.SetNickName("Noa");
        Assert.Equal((false, 1), (account.IsNickNameEmpty, changes.Count));
    }

    /// <summary>One point of stamina recharges in five minutes, and the player can hold up to 999.</summary>
    sealed class Settings : IConfigMapper
    {
        public ConfigBase? GetConfigBase(string type) => null;

        public int GetConfigValue(string type, int defaultValue) =>
            type switch
            {
                "STAMINA_COOLTIME" => 5,
                "MAX_STAMINA" => 999,
                _ => defaultValue,
            };
    }

    /// <summary>Each level needs 100 more experience than the previous one.</summary>
    sealed class Levels : IUserExpMapper
    {
        public int GetUserExp(int level) => (level - 1) * 100;

        public int GetUserLevel(int exp) => 0;

        public bool IsUserLevelChanged(int level, int newExp) => false;

        public float GetUserExpRatio(int level, int exp) => 0;

        public int GetMaxLevel() => 100;

        public int GetRemainExp(int level, int exp) => 0;
    }
}
