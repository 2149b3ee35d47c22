/*
 * Checks the rules for paying for castings and for showing their chances, without a running scene.
 * The constructor connects the data tables, the fixture's player and the texts to static state,
 * because the price check receives no player, and Dispose takes these connections down again. Each
 * test then sets the player's balance or builds weights, calls one static method of the client and
 * compares its result. xUnit creates a new instance for each row, so balances and shown messages
 * don't carry over.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Tests the price check of castings, how many the player can pay for, and the chances for each grade.
/// </summary>
public sealed class CastingPriceTests : IDisposable
{
    readonly ServerFixture fixture = ServerFixture.WithTables();

    public CastingPriceTests()
    {
        DependencySetup.Connect(PlayerFixture.Tables, fixture.Player);
        (StringAccessor.UI, StringAccessor.Popup) = PlayerFixture.Texts;
    }

    public void Dispose()
    {
        DependencySetup.Disconnect();
        StringAccessor.Close();
        fixture.Dispose();
    }

    /// <summary>
    /// Checks the exact price and one less. An item that the player never had counts as an amount of 0.
    /// </summary>
    [Theory]
    [InlineData(RewardType.RT_PRISMPOINT, 0, "LACK_POINT_PRISMPOINT", ShopTabType.Prism)]
    [InlineData(RewardType.RT_CHARGED_CASH, 0, "LACK_POINT_PRISMPOINT", ShopTabType.Prism)]
    [InlineData(RewardType.RT_GOLD, 0, "NOT_ENOUGH_GOLD", ShopTabType.None)]
    [InlineData(RewardType.RT_ASSET, 1, "LACK_POINT_PRISMPOINT", ShopTabType.Prism)]
    [InlineData(RewardType.RT_ITEM, 1, "NOT_ENOUGH_SUPERTICKET", ShopTabType.Special)]
    [InlineData(RewardType.RT_ITEM, 2, "NOT_ENOUGH_ITEM", ShopTabType.None)]
    [InlineData(RewardType.RT_GACHA_ASSET_SUPER, 0, "NOT_ENOUGH_ITEM", ShopTabType.None)]
    public void Castings_require_enough_of_each_currency(RewardType type, int id, string message, ShopTabType shopTab)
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
        SetOwnedAmount(39);
        Assert.False(CastingSceneConfig_N.CanPay(casting, 1));
        Assert.Equal([message], fixture.UI.Shown);
        fixture.PressButton();
        // The list pattern matches only if exactly one parameter was passed and it is a shop tab.
        // Rows with None therefore expect that the button of the message opened no tab.
        Assert.Equal(shopTab, fixture.UI.SceneParam is [ShopTabType tab] ? tab : ShopTabType.None);

        SetOwnedAmount(40);
        Assert.True(CastingSceneConfig_N.CanPay(casting, 1));
        // All costs must be covered, not only the first: the 40 owned gold are one less than the
        // added cost of 41.
        Assert.False(
            CastingSceneConfig_N.CanPay(
                new() { Cost = [.. casting.Cost, new() { Type = RewardType.RT_GOLD, Cost = 41 }] },
                1
            )
        );

        // Sets the amount in each currency, whichever one the row uses. For bought gems, the total
        // stays at 1000, so a check of the total instead of the bought part would wrongly pass at
        // 39. Items can only be added, so the difference to the current count is passed.
        void SetOwnedAmount(int amount)
        {
            fixture.Player.User.SetUserAsset(new() { Gold = amount, SuperCastingBonus = amount });
            fixture.Player.User.SetCashInfo(
                new() { Cash = type == RewardType.RT_CHARGED_CASH ? 1000 : amount, ChargedCash = amount }
            );
            if (type == RewardType.RT_ITEM)
                fixture.Player.ItemManager.AddItem(id, amount - fixture.Player.ItemManager.GetItem(id).Count);
        }
    }

    /// <summary>
    /// In the first row, ten castings cost 900 instead of 1000. 1950 gems pay for two such sets,
    /// and the remaining 150 for one single casting, which makes 21. A price of 0 gives 0 instead
    /// of a division by zero.
    /// </summary>
    [Theory]
    [InlineData(100, 10, 1950, 21)]
    [InlineData(100, 0, 1950, 19)]
    [InlineData(100, 100, 1950, 19)] // A discount of 100 % is invalid, so only single castings count.
    [InlineData(0, 0, 1950, 0)]
    [InlineData(100, 10, 99, 0)]
    public void Affordable_castings_include_the_discount_for_ten(
        int price,
        int discountRate,
        int gems,
        int expectedCount
    )
    {
        fixture.Player.User.SetCashInfo(new() { Cash = gems });
        var casting = new GachaBase
        {
            Cost = [new() { Type = RewardType.RT_PRISMPOINT, Cost = price }],
            IsGacha10 = true,
            Gacha10DiscountRate = discountRate,
        };
        Assert.Equal(
            expectedCount,
            VLUGachaManager.CountAffordableDraws(
                new(casting, new(), null, fixture.Player.User, fixture.Player.ItemManager)
            )
        );
    }

    /// <summary>
    /// The third row shows that only the first entry of a grade counts and that grade 7 is left out
    /// of the sum: 95 of 100 is 95 %. In the fourth, a weight times 100 would exceed the range of
    /// int. Negative weights count as 0, and without a positive sum there is a dash.
    /// </summary>
    [Theory]
    [InlineData("3:70 4:25 5:5", "0.0% 70.0% 25.0% 5.0%")]
    [InlineData("3:70 4:20 5:5 1:5", "0.0% 70.0% 20.0% 5.0%")] // Grade 1 isn't shown, but its weight counts.
    [InlineData("4:95 5:5 5:900 7:900", "0.0% 0.0% 95.0% 5.0%")]
    [InlineData("2:100000000 3:100000000 4:100000000 5:100000000", "25.0% 25.0% 25.0% 25.0%")]
    [InlineData("3:-10 4:10", "0.0% 0.0% 100.0% 0.0%")]
    [InlineData("3:0 4:0", "– – – –")]
    [InlineData("", "– – – –")]
    [InlineData(null, "– – – –")]
    public void Chances_are_shares_of_all_weights(string? weights, string percents)
    {
        var chances = weights
            ?.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(static entry => entry.Split(':'))
            .Select(static entry => new GachaProb { productGrade = int.Parse(entry[0]), Prob = int.Parse(entry[1]) })
            .ToList();
        // The range starts at 2 and has four entries, so the percentages belong to the grades 2 to
        // 5 in this order.
        Assert.Equal(
            percents,
            string.Join(
                ' ',
                Enumerable
                    .Range(2, 4)
                    .Select(grade =>
                        NewProbabilityPopup.FormatProbability(NewProbabilityPopup.GetProbability(grade, chances))
                    )
            )
        );
    }
}
