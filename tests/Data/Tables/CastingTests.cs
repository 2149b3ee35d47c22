/*
 * Checks the prices of castings, the search for a casting by its cost, and the pages that offer
 * castings. LoadCastings fills a manager from the text of the casting table, while the page tests
 * load the separate page table. Both are read by the same manager, whose loading also rejects
 * contradictory pages.
 */
using Velmora.Data;

namespace Velmora.Tests;

public class CastingTests
{
    /// <summary>
    /// The main price for several stars is the price of ten, even for a count of 5: 300 * 10 less
    /// 10 % is 2700. The second cost is simply multiplied by the count. With "N", the main price
    /// for ten is 0.
    /// </summary>
    [Theory]
    [InlineData("Y,10", 1, 300)]
    [InlineData("Y,10", 5, 2700)]
    [InlineData("Y,0", 10, 3000)]
    [InlineData("N,10", 10, 0)]
    public void Castings_of_several_stars_are_discounted_if_the_table_allows_it(string discount, int count, int price)
    {
        var casting = LoadCastings(
                "gacha_id,is_gacha_10,gacha_10_discount_rate,gacha_cost_1,gacha_cost_2\n7," + discount + ",300,2"
            )
            .GetGacha(7)!;
        Assert.Equal((price, 2 * count), (casting.GetGachaMainCostValue(count), casting.GetGachaSubCostValue(count)));
    }

    [Fact]
    public void Castings_are_found_by_their_cost()
    {
        var castings = LoadCastings(
            "gacha_id,gacha_type_1,gacha_id_1,gacha_type_2,gacha_id_2\n6,CASH,501,,\n7,CASH,0,ITEM,501\n8,ITEM,501,,\n"
        );
        // Type and ID must agree within the same numbered cost. Casting 6 has the ID with another
        // type, while 7 matches with its second cost and comes before 8.
        Assert.Equal(7, castings.GetGachaByCost(RewardType.RT_ITEM, 501)!.Id);
        Assert.Null(castings.GetGachaByCost(RewardType.RT_ITEM, 502));
    }

    [Fact]
    public void Casting_pages_are_sorted_and_filtered_by_grade()
    {
        var castings = new VLMGachaManager().With(
            (
                "Gacha/gacha_ui",
                "starcasting_ui_type,starcasting_ui_id,gacha_id,gacha_grade\nCASTING,30,0,SUPER\nCASTING,10,0,LEGEND\nCASTING,20,7,SUPER\nTICKET_SCOUT,1,8,?\n"
            )
        );
        // Max means no filter by grade. Pages 10 and 30 may both have casting 0, unlike other
        // castings, which may be on one page only.
        Assert.Equal([10, 20, 30], GetPageIds(GachaUIType.CASTING, GachaGradeType.Max));
        Assert.Equal([20, 30], GetPageIds(GachaUIType.CASTING, GachaGradeType.Super));
        // The grade "?" is unknown, but the row is still loaded and appears if no grade is
        // requested.
        Assert.Equal([1], GetPageIds(GachaUIType.TICKET_SCOUT, GachaGradeType.Max));
        Assert.Empty(GetPageIds(GachaUIType.BONUS, GachaGradeType.Max));

        IEnumerable<int> GetPageIds(GachaUIType type, GachaGradeType grade) =>
            castings.GetGachaList(type, grade).Select(row => row.Id);
    }

    [Fact]
    public void A_casting_on_two_pages_is_an_error() =>
        Assert.Throws<TableException>(() =>
            new VLMGachaManager().With(("Gacha/gacha_ui", "starcasting_ui_id,gacha_id\n1,7\n2,7\n"))
        );

    static VLMGachaManager LoadCastings(string rows) => new VLMGachaManager().With(("Gacha/vl2_bt_gacha", rows));
}
