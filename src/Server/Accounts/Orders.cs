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
        if (known.Exists(other => other.Name == order.Name)) return;
        order.Number = known.Count + 1;
        Put(order);
    }

    /// <summary>Hands out what the order holds. A second time that is nothing.</summary>
    public List<Reward> Deliver(string orderName, int packageId)
    {
        var order = All<Order>().Find(order => order.Name == orderName && order.PackageId == packageId) ?? throw new Refusal(Refusal.NotPaid, "The publisher hasn't told of this order.");
        if (order.IsDelivered) return [];
        order.IsDelivered = true;
        Put(order);
        var shops = World.Tables.ShopManager;
        var title = shops.GetPackageBase(packageId)?.Name ?? "";
        List<Reward> given = [.. shops.GetProductIdList(packageId).Select(shops.GetProductBase).OfType<ProductBase>().Select(product => Deliver(product, title)).OfType<Reward>()];
        int gems = World.Tables.AssetLoader.GetAssetId(AssetType.Cash);
        if (given.Exists(reward => reward.Type == RewardType.RT_ASSET && reward.Id == gems && reward.Value > 0)) CountPurchase(order.Amount);
        return given;
    }

    /// <summary>Null for what isn't in the account at once.</summary>
    Reward? Deliver(ProductBase product, string title)
    {
        var kind = TableTexts<GoodsType>.TextOf(product.GoodsType);
        if (!TableTexts<RewardType>.Knows(kind)) return null; // the days of a pass: nobody counts them yet
        var (type, value) = (TableTexts<RewardType>.ValueOf(kind), product.GoodsValue + product.GoodsBonusValue);
        if (product.GiveType == GiveType.Mail)
        {
            Send(type, product.GoodsId, value, title);
            return null;
        }
        if (product.GoodsType == GoodsType.Cash) Account.ChargedCash += product.GoodsValue; // the bonus is a gift
        return Give(type, product.GoodsId, value);
    }
}
