using Velmora.Data;

namespace Velmora.Server;

/// <summary>How often a package was bought in the day, week or month that began then.</summary>
public sealed class Purchases : IAccountRecord
{
    static string IAccountRecord.Kind => "purchases";
    long IAccountRecord.Id => PackageId;

    public int PackageId { get; set; }
    public int Count { get; set; }
    public DateTime Since { get; set; }
}

/// <summary>Brings some gems on every day until it ends.</summary>
public sealed class Pass : IAccountRecord
{
    static string IAccountRecord.Kind => "pass";
    long IAccountRecord.Id => PackageId;

    public int PackageId { get; set; }
    public int Gems { get; set; }

    /// <summary>The first day without it.</summary>
    public DateTime End { get; set; }
    public DateTime LastGift { get; set; }

    public int GetRemainingDays(DateTime now) => Math.Max(0, (End - now.Date).Days);
}

// What the player buys for the game's own currencies, and how often she may.
partial class Player
{
    const string PassMailTitle = "_flat_rate_reward";

    IShopMapper Shops => GameData.Tables.ShopManager;

    /// <summary>
    /// Pays a package and answers what it brought; null when it can't be had now, and then nothing is taken.
    /// </summary>
    public List<Reward>? Buy(int packageId)
    {
        if (Shops.GetPackageBase(packageId) is not { } package || GetCurrency(package.PaymentType) is not { } currency)
            throw Refusal.Impossible($"Nobody sells the package {packageId} like that.");
        if (IsSoldOut(package) || Shops.GetPackageCycleListFromPackageId(packageId)?.IsOpenAt(Now) == false)
            return null;
        var products = GetProducts(package);
        if (
            !products.TrueForAll(HasRoomFor)
            || products.Count > 0 && products.TrueForAll(IsOwned)
            || !Pay(currency, package.PaymentType == PaymentType.Free ? 0 : package.Cost)
        )
            return null;
        var contents = GiveContents(package, isPaid: false);
        if (Shops.GetShopUI(packageId)?.ShopTabType == ShopTabType.Pvp)
            Report(QuestEvents.DuelShopItemBought);
        return contents;
    }

    /// <summary>What was bought of all that has a limit. A pass limits itself.</summary>
    public IEnumerable<(PackageBase Package, int Count, int SecondsLeft)> GetLimitedPurchases()
    {
        foreach (
            var entry in Shops
                .GetShopUIList()
                .Select(entry => Shops.GetPackageBase(entry.PackageId))
                .OfType<PackageBase>()
        )
            if (
                entry is
                { LimitCount: > 0, LimitType: LimitType.Day or LimitType.Week or LimitType.Month or LimitType.Life }
            )
                yield return (
                    entry,
                    GetPurchaseCount(entry),
                    Math.Max(0, (int)Math.Ceiling((GetPeriod(entry.LimitType).End - Now).TotalSeconds))
                );
    }

    public IEnumerable<Pass> GetValidPasses() => GetAll<Pass>().Where(pass => pass.GetRemainingDays(Now) > 0);

    /// <summary>Once a day.</summary>
    void SendPassGems()
    {
        foreach (var pass in GetValidPasses().Where(pass => pass.LastGift != Now.Date))
        {
            pass.LastGift = Now.Date;
            Put(pass);
            if (pass.Gems > 0)
                SendMail(RewardType.RT_PRISMPOINT, 0, pass.Gems, PassMailTitle);
        }
    }

    /// <summary>
    /// Gives all that a package holds, and counts it. What comes by mail isn't in the answer, and neither is a pass.
    /// </summary>
    List<Reward> GiveContents(PackageBase package, bool isPaid)
    {
        Put(
            new Purchases
            {
                PackageId = package.PackageId,
                Count = GetPurchaseCount(package) + 1,
                Since = GetPeriod(package.LimitType).Begin,
            }
        );
        List<Reward> contents = [];
        foreach (var product in GetProducts(package))
        {
            var (type, value) = (product.GetRewardType(), product.GoodsValue + product.GoodsBonusValue);
            if (product.GoodsType == GoodsType.FlatRate)
                StartPass(package, product);
            else if (product.GiveType == GiveType.Mail)
                SendMail(type, product.GoodsId, value, package.Name);
            else
            {
                if (isPaid && product.GoodsType == GoodsType.Cash)
                    Account.ChargedCash += product.GoodsValue; // the bonus is a gift
                contents.Add(Earn(type, product.GoodsId, value));
            }
        }
        return contents;
    }

    /// <summary>
    /// The value of such a product is its days, and the bonus what each of them brings. One that still runs gets
    /// longer.
    /// </summary>
    void StartPass(PackageBase package, ProductBase product)
    {
        var pass = Find<Pass>(package.PackageId) ?? new() { PackageId = package.PackageId };
        (pass.Gems, pass.End) = (
            product.GoodsBonusValue,
            Now.Date.AddDays(pass.GetRemainingDays(Now) + product.GoodsValue)
        );
        Put(pass);
    }

    bool IsSoldOut(PackageBase package) =>
        package.LimitType == LimitType.DayLeft
            ? GetValidPasses().Any(pass => pass.PackageId == package.PackageId)
            : package.LimitCount > 0
                && package.LimitType != LimitType.Free
                && GetPurchaseCount(package) >= package.LimitCount;

    int GetPurchaseCount(PackageBase package) =>
        Find<Purchases>(package.PackageId) is { } past && past.Since == GetPeriod(package.LimitType).Begin
            ? past.Count
            : 0;

    /// <summary>A week begins on Monday; what has no period never ends.</summary>
    (DateTime Begin, DateTime End) GetPeriod(LimitType limit)
    {
        DateTime today = Now.Date;
        DateTime monday = today.AddDays(-(((int)today.DayOfWeek + 6) % 7));
        DateTime firstOfMonth = today.AddDays(1 - today.Day);
        return limit switch
        {
            LimitType.Day => (today, today + oneDay),
            LimitType.Week => (monday, monday + 7 * oneDay),
            LimitType.Month => (firstOfMonth, firstOfMonth.AddMonths(1)),
            _ => default,
        };
    }

    List<ProductBase> GetProducts(PackageBase package) =>
        [.. Shops.GetProductIdList(package.PackageId).Select(Shops.GetProductBase).OfType<ProductBase>()];

    bool HasRoomFor(ProductBase product) =>
        product.GiveType == GiveType.Mail
        || HasRoomFor(product.GetRewardType(), product.GoodsId, product.GoodsValue + product.GoodsBonusValue);

    /// <summary>Nobody needs a second one.</summary>
    bool IsOwned(ProductBase product) =>
        product.GoodsType switch
        {
            GoodsType.Song => Has<OwnedSong>(product.GoodsId),
            GoodsType.Costume => Has<Costume>(product.GoodsId),
            _ => false,
        };

    /// <summary>Null for what costs money, and for what nobody sells.</summary>
    static AssetType? GetCurrency(PaymentType type) =>
        type switch
        {
            PaymentType.Cash or PaymentType.Free => AssetType.Cash,
            PaymentType.ChargedCash => AssetType.ChargedCash,
            PaymentType.Gold => AssetType.Gold,
            PaymentType.PeakPoint => AssetType.PeakPoint,
            PaymentType.Mileage => AssetType.Mileage,
            _ => null,
        };
}
