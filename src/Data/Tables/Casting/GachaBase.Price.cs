namespace Velmora.Data;

// What draws cost. Whoever draws more than one star draws ten.
partial class GachaBase
{
    /// <summary>0 for a casting that is never drawn ten times at once.</summary>
    public int MainCostValue10Time
    {
        get
        {
            if (!IsGacha10)
                return 0;
            int fullPrice = 10 * Cost[0].Cost;
            return Gacha10DiscountRate < 1
                ? fullPrice
                : (int)MathF.Floor((1 + Gacha10DiscountRate * -0.01f) * fullPrice);
        }
    }

    public int GetGachaMainCostValue(int gachaCount) =>
        gachaCount < 2 ? gachaCount * Cost[0].Cost : MainCostValue10Time;

    public int GetGachaSubCostValue(int gachaCount) => gachaCount * Cost[1].Cost;

    /// <summary>All that so many draws take. Ten at once may be cheaper, but only in what is asked for first.</summary>
    public IEnumerable<(GachaCost Cost, int Amount)> GetPrice(int gachaCount) =>
        Cost.Select((cost, index) => (cost, index == 0 ? GetGachaMainCostValue(gachaCount) : gachaCount * cost.Cost));
}
