namespace Velmora.Data;

// The costs of several draws. Players draw either once or ten times.
partial class GachaBase
{
    /// <summary>The main cost of ten draws, with the discount. 0 if the casting doesn't offer them.</summary>
    public int MainCostValue10Time
    {
        get
        {
            if (!IsGacha10)
                return 0;
            int fullPrice = 10 * Cost[0].Cost;
            return Gacha10DiscountRate < 1
                ? fullPrice
                : (int)MathF.Floor((1 - Gacha10DiscountRate * 0.01f) * fullPrice);
        }
    }

    /// <summary>Returns the main cost. Any number above 1 costs as much as ten draws.</summary>
    public int GetGachaMainCostValue(int gachaCount) =>
        gachaCount < 2 ? gachaCount * Cost[0].Cost : MainCostValue10Time;

    /// <summary>Returns the secondary cost, which has no discount.</summary>
    public int GetGachaSubCostValue(int gachaCount) => gachaCount * Cost[1].Cost;

    /// <summary>Returns all costs of a number of draws. Only the main cost, the first one, has a discount.</summary>
    public IEnumerable<(GachaCost Cost, int Amount)> GetPrice(int gachaCount) =>
        Cost.Select((cost, index) => (cost, index == 0 ? GetGachaMainCostValue(gachaCount) : gachaCount * cost.Cost));
}
