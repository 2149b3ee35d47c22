using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// A package that the player has bought for money. It is stored for good, so that it is never delivered twice.
/// </summary>
public sealed class Order : IAccountRecord
{
    static string IAccountRecord.Kind => "order";
    long IAccountRecord.Id => Number;

    public int Number { get; set; }

    /// <summary>Order ID that the game and its publisher use.</summary>
    public string Name { get; set; } = "";

    public int PackageId { get; set; }

    /// <summary>Price in hundredths of the currency.</summary>
    public int Amount { get; set; }

    public bool IsDelivered { get; set; }
}

// Packages that the player buys for money.
partial class Player
{
    /// <summary>
    /// Saves a paid order. Does nothing if it is already known: the publisher sends an order again if it gets no reply.
    /// </summary>
    public void SaveOrder(Order order)
    {
        var known = GetAll<Order>();
        if (known.Exists(other => other.Name == order.Name))
            return;
        order.Number = known.Count + 1;
        Put(order);
    }

    /// <summary>
    /// Gives the player the contents of a paid order, and returns them. Returns an empty list if the order was already
    /// delivered.
    /// </summary>
    /// <exception cref="CommandException">The publisher hasn't reported this order as paid.</exception>
    public List<Reward> Deliver(string orderName, int packageId)
    {
        var order =
            GetAll<Order>().Find(candidate => candidate.Name == orderName && candidate.PackageId == packageId)
            ?? throw new CommandException(
                ErrorCodes.NotPaid,
                $"The publisher hasn't reported the order '{orderName}' as paid."
            );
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
