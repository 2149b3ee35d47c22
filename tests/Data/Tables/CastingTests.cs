using Velmora.Data;

namespace Velmora.Tests;

public class CastingTests
{
    [Theory]
    [InlineData("Y,10", 1, 300)]
    [InlineData("Y,10", 5, 2700)]
    [InlineData("Y,0", 10, 3000)]
    [InlineData("N,10", 10, 0)]
    public void Ten_at_once_are_cheaper(string rule, int count, int price)
    {
        var casting = Castings(
                "gacha_id,is_gacha_10,gacha_10_discount_rate,gacha_cost_1,gacha_cost_2\n7," + rule + ",300,2"
            )
            .GetGacha(7)!;
        Assert.Equal((price, 2 * count), (casting.GetGachaMainCostValue(count), casting.GetGachaSubCostValue(count)));
    }

    [Fact]
    public void A_casting_is_known_by_what_it_costs()
    {
        var castings = Castings(
            "gacha_id,gacha_type_1,gacha_id_1,gacha_type_2,gacha_id_2\n6,CASH,501,,\n7,CASH,0,ITEM,501\n8,ITEM,501,,\n"
        );
        Assert.Equal(7, castings.GetGachaByCost(RewardType.RT_ITEM, 501)!.Id);
        Assert.Null(castings.GetGachaByCost(RewardType.RT_ITEM, 502));
    }

    [Fact]
    public void Pages_are_in_order()
    {
        var castings = new VLMGachaManager().With(
            (
                "Gacha/gacha_ui",
                "starcasting_ui_type,starcasting_ui_id,gacha_id,gacha_grade\nCASTING,30,0,SUPER\nCASTING,10,0,LEGEND\nCASTING,20,7,SUPER\nTICKET_SCOUT,1,8,?\n"
            )
        );
        Assert.Equal([10, 20, 30], Page(GachaUIType.CASTING, GachaGradeType.Max));
        Assert.Equal([20, 30], Page(GachaUIType.CASTING, GachaGradeType.Super));
        Assert.Equal([1], Page(GachaUIType.TICKET_SCOUT, GachaGradeType.Max));
        Assert.Empty(Page(GachaUIType.BONUS, GachaGradeType.Max));

        IEnumerable<int> Page(GachaUIType type, GachaGradeType grade) =>
            castings.GetGachaList(type, grade).Select(row => row.Id);
    }

    [Fact]
    public void A_casting_stands_on_one_page_only() =>
        Assert.Throws<TableException>(() =>
            new VLMGachaManager().With(("Gacha/gacha_ui", "starcasting_ui_id,gacha_id\n1,7\n2,7\n"))
        );

    static VLMGachaManager Castings(string rows) => new VLMGachaManager().With(("Gacha/vl2_bt_gacha", rows));
}
