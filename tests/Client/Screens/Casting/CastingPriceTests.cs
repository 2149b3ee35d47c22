using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Who can pay for a casting, how often, and what she may expect of it.</summary>
public sealed class CastingPriceTests : IDisposable
{
    readonly ServerWorld world = ServerWorld.WithTables();

    public CastingPriceTests()
    {
        GameWiring.Connect(PlayerWorld.Tables, world.Player);
        (StringAccessor.UI, StringAccessor.Popup) = PlayerWorld.Texts;
    }

    public void Dispose()
    {
        GameWiring.Disconnect();
        StringAccessor.Close();
        world.Dispose();
    }

    /// <summary>At the price, and one below it. An item that she never had is one that she has too little of.</summary>
    [Theory]
    [InlineData(RewardType.RT_PRISMPOINT, 0, "LACK_POINT_PRISMPOINT", ShopTabType.Prism)]
    [InlineData(RewardType.RT_CHARGED_CASH, 0, "LACK_POINT_PRISMPOINT", ShopTabType.Prism)]
    [InlineData(RewardType.RT_GOLD, 0, "NOT_ENOUGH_GOLD", ShopTabType.None)]
    [InlineData(RewardType.RT_ASSET, 1, "LACK_POINT_PRISMPOINT", ShopTabType.Prism)]
    [InlineData(RewardType.RT_ITEM, 1, "NOT_ENOUGH_SUPERTICKET", ShopTabType.Special)]
    [InlineData(RewardType.RT_ITEM, 2, "NOT_ENOUGH_ITEM", ShopTabType.None)]
    [InlineData(RewardType.RT_GACHA_ASSET_SUPER, 0, "NOT_ENOUGH_ITEM", ShopTabType.None)]
    public void The_price_is_checked_whatever_it_is(RewardType type, int id, string told, ShopTabType way)
    {
        var casting = new GachaBase
        {
            Cost =
            [
                new()
                {
                    Type = type,
                    Id = id,
                    Cost = 40,
                },
            ],
        };
        Own(39);
        Assert.False(CastingSceneConfig_N.CanPay(casting, 1));
        Assert.Equal([told], world.Front.Shown);
        world.Press();
        Assert.Equal(way, world.Front.SceneParam is [ShopTabType tab] ? tab : ShopTabType.None);

        Own(40);
        Assert.True(CastingSceneConfig_N.CanPay(casting, 1));
        Assert.False(
            CastingSceneConfig_N.CanPay(
                new() { Cost = [.. casting.Cost, new() { Type = RewardType.RT_GOLD, Cost = 41 }] },
                1
            )
        );

        void Own(int amount)
        {
            world.Player.User.SetUserAsset(new() { Gold = amount, SuperCastingBonus = amount });
            world.Player.User.SetCashInfo(
                new() { Cash = type == RewardType.RT_CHARGED_CASH ? 1000 : amount, ChargedCash = amount }
            );
            if (type == RewardType.RT_ITEM)
                world.Player.ItemManager.AddItem(id, amount - world.Player.ItemManager.GetItem(id).Count);
        }
    }

    [Theory]
    [InlineData(100, 10, 1950, 21)]
    [InlineData(100, 0, 1950, 19)]
    [InlineData(100, 100, 1950, 19)] // ten for nothing are none
    [InlineData(0, 0, 1950, 0)]
    [InlineData(100, 10, 99, 0)]
    public void Ten_at_once_are_counted_first(int price, int discount, int gems, int times)
    {
        world.Player.User.SetCashInfo(new() { Cash = gems });
        var casting = new GachaBase
        {
            Cost = [new() { Type = RewardType.RT_PRISMPOINT, Cost = price }],
            IsGacha10 = true,
            Gacha10DiscountRate = discount,
        };
        Assert.Equal(
            times,
            VLUGachaManager.CountPayable(new(casting, new(), null, world.Player.User, world.Player.ItemManager))
        );
    }

    [Theory]
    [InlineData("3:70 4:25 5:5", "0.0% 70.0% 25.0% 5.0%")]
    [InlineData("3:70 4:20 5:5 1:5", "0.0% 70.0% 20.0% 5.0%")] // a grade that isn't shown still counts
    [InlineData("4:95 5:5 5:900 7:900", "0.0% 0.0% 95.0% 5.0%")]
    [InlineData("2:100000000 3:100000000 4:100000000 5:100000000", "25.0% 25.0% 25.0% 25.0%")]
    [InlineData("3:-10 4:10", "0.0% 0.0% 100.0% 0.0%")]
    [InlineData("3:0 4:0", "– – – –")]
    [InlineData("", "– – – –")]
    [InlineData(null, "– – – –")]
    public void Chances_add_up(string? weights, string percents)
    {
        var chances = weights
            ?.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(static entry => entry.Split(':'))
            .Select(static entry => new GachaProb { productGrade = int.Parse(entry[0]), Prob = int.Parse(entry[1]) })
            .ToList();
        Assert.Equal(
            percents,
            string.Join(
                ' ',
                Enumerable
                    .Range(2, 4)
                    .Select(grade => NewProbabilityPopup.PercentOf(NewProbabilityPopup.ShareOf(grade, chances)))
            )
        );
    }
}
