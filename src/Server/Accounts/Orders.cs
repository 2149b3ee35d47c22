using Velmora.Data;

namespace Velmora.Server;

/// <summary>A package that was paid for with money. It stays in the account, so that it is delivered once.</summary>
public sealed class Order : IAccountRecord
{
    static string IAccountRecord.Kind => "order";
    long IAccountRecord.Id => Number;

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
    public void SaveOrder(Order order)
    {
        var known = GetAll<Order>();
        if (known.Exists(other => other.Name == order.Name))
            return;
        order.Number = known.Count + 1;
        Put(order);
    }

    /// <summary>Hands out what the order holds. A second time that is nothing.</summary>
    public List<Reward> Deliver(string orderName, int packageId)
    {
        var order =
            GetAll<Order>().Find(order => order.Name == orderName && order.PackageId == packageId)
            ?? throw new Refusal(Refusal.NotPaid, "The publisher hasn't told of this order.");
        if (order.IsDelivered)
            return [];
        order.IsDelivered = true;
        Put(order);
        if (GameData.Tables.ShopManager.GetPackageBase(packageId) is not { } package)
            return [];
        if (GetProducts(package).Any(static product => product.GoodsType == GoodsType.Cash))
            CountPurchase(order.Amount);
        return GiveContents(package, isPaid: true);
    }
}
