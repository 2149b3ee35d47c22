using Velmora.Data;

namespace Velmora.Server;

/// <summary>A package that was paid for with money. It stays in the account, so that it is delivered once.</summary>
public sealed class Order : IThing
{
    static string IThing.Kind => "order";
    long IThing.Id => Number;

    public int Number { get; set; }

    /// <summary>As the game and its publisher call it.</summary>
    public string Name { get; set; } = "";

    public int PackageId { get; set; }

    /// <summary>In hundredths of the currency.</summary>
    public int Amount { get; set; }

    public bool IsDelivered { get; set; }
}

// What the player has bought for money.
partial class Player
{
    /// <summary>A publisher that hears no answer tells the same order again.</summary>
    public void Keep(Order order)
    {
        var known = All<Order>();
        if (known.Exists(other => other.Name == order.Name))
            return;
        order.Number = known.Count + 1;
        Put(order);
    }

    /// <summary>Hands out what the order holds. A second time that is nothing.</summary>
    public List<Reward> Deliver(string orderName, int packageId)
    {
        var order =
            All<Order>().Find(order => order.Name == orderName && order.PackageId == packageId)
            ?? throw new Refusal(Refusal.NotPaid, "The publisher hasn't told of this order.");
        if (order.IsDelivered)
            return [];
        order.IsDelivered = true;
        Put(order);
        if (World.Tables.ShopManager.GetPackageBase(packageId) is not { } package)
            return [];
        if (GoodsOf(package).Any(static product => product.GoodsType == GoodsType.Cash))
            CountPurchase(order.Amount);
        return HandOver(package, isPaid: true);
    }
}
