using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Counts how often the player has bought a package in the current period of its limit, or ever if the limit has no
/// period.
/// </summary>
public sealed class Purchases : IAccountRecord
{
    static string IAccountRecord.Kind => "purchases";
    long IAccountRecord.Id => PackageId;

    public int PackageId { get; set; }
    public int Count { get; set; }

    /// <summary>First day of the period in which the purchases are counted. Unset if the limit has no period.</summary>
    public DateTime Since { get; set; }
}

/// <summary>A pass, which brings gems each day until it expires.</summary>
public sealed class Pass : IAccountRecord
{
    static string IAccountRecord.Kind => "pass";
    long IAccountRecord.Id => PackageId;

    public int PackageId { get; set; }

    /// <summary>Number of gems per day.</summary>
    public int Gems { get; set; }

    /// <summary>The first day on which the pass is no longer valid.</summary>
    public DateTime End { get; set; }
    public DateTime LastGift { get; set; }

    public int GetRemainingDays(DateTime now) => Math.Max(0, (End - now.Date).Days);
}

// Purchases with currencies of the game, and the limits of packages.
partial class Player
{
    const string PassMailTitle = "_flat_rate_reward";

    IShopMapper Shops => GameData.Tables.ShopManager;

    /// <summary>
    /// Buys a package for a currency of the game, and returns its contents. Returns null, and takes nothing, if the
    /// package isn't available, if the player has no room for it or already owns everything in it, or if the player
    /// can't pay.
    /// </summary>
    public List<Reward>? Buy(int packageId)
    {
        if (Shops.GetPackageBase(packageId) is not { } package || GetCurrency(package.PaymentType) is not { } currency)
            throw CommandException.InvalidRequest($"The package {packageId} isn't sold for a currency of the game.");
        if (IsSoldOut(package) || Shops.GetPackageCycleListFromPackageId(packageId)?.IsOpenAt(Now) == false)
            return null;
        var products = GetProducts(package);
        bool ownsAll = products.Count > 0 && products.TrueForAll(IsOwned);
        if (!products.TrueForAll(HasRoomFor) || ownsAll)
            return null;
        int price = package.PaymentType == PaymentType.Free ? 0 : package.Cost;
        if (!Pay(currency, price))
            return null;
        var contents = GiveContents(package, isPaid: false);
        if (Shops.GetShopUI(packageId)?.ShopTabType == ShopTabType.Pvp)
            Report(QuestEvents.DuelShopItemBought);
        return contents;
    }

    /// <summary>
    /// Returns how often the player has bought each package with a limit, and the seconds until the limit is reset, or
    /// 0 if it never is. Leaves out packages with a pass, which can be bought again once the pass has expired.
    /// </summary>
    public IEnumerable<(PackageBase Package, int Count, int SecondsLeft)> GetLimitedPurchases()
    {
        foreach (var entry in Shops.GetShopUIList())
        {
            if (Shops.GetPackageBase(entry.PackageId) is not { LimitCount: > 0 } package)
                continue;
            if (package.LimitType is not (LimitType.Day or LimitType.Week or LimitType.Month or LimitType.Life))
                continue;
            var remaining = GetPeriod(package.LimitType).End - Now;
            yield return (package, GetPurchaseCount(package), Math.Max(0, (int)Math.Ceiling(remaining.TotalSeconds)));
        }
    }

    /// <summary>Returns the player's valid passes.</summary>
    public IEnumerable<Pass> GetValidPasses() => GetAll<Pass>().Where(pass => pass.GetRemainingDays(Now) > 0);

    /// <summary>Sends today's gems of the player's passes, unless they were already sent.</summary>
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
    /// Gives the player the contents of a package, and counts the purchase. Returns the contents without passes and
    /// without what is sent by mail.
    /// </summary>
    /// <param name="isPaid">Whether the player has paid with money.</param>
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
            var type = product.GetRewardType();
            int value = product.GoodsValue + product.GoodsBonusValue;
            if (product.GoodsType == GoodsType.FlatRate)
                StartPass(package, product);
            else if (product.GiveType == GiveType.Mail)
                SendMail(type, product.GoodsId, value, package.Name);
            else
            {
                // Bonus gems don't count as purchased.
                if (isPaid && product.GoodsType == GoodsType.Cash)
                    Account.ChargedCash += product.GoodsValue;
                contents.Add(Earn(type, product.GoodsId, value));
            }
        }
        return contents;
    }

    /// <summary>
    /// Starts a pass, or extends a valid one. The value of its product is the number of days, and the bonus is the
    /// number of gems per day.
    /// </summary>
    void StartPass(PackageBase package, ProductBase product)
    {
        var pass = Find<Pass>(package.PackageId) ?? new() { PackageId = package.PackageId };
        pass.Gems = product.GoodsBonusValue;
        pass.End = Now.Date.AddDays(pass.GetRemainingDays(Now) + product.GoodsValue);
        Put(pass);
    }

    bool IsSoldOut(PackageBase package) =>
        package.LimitType switch
        {
            LimitType.DayLeft => GetValidPasses().Any(pass => pass.PackageId == package.PackageId),
            LimitType.Free => false,
            _ => package.LimitCount > 0 && GetPurchaseCount(package) >= package.LimitCount,
        };

    /// <summary>
    /// Returns how often the player has bought a package in the current period of its limit, or ever if the limit has
    /// no period.
    /// </summary>
    int GetPurchaseCount(PackageBase package)
    {
        var purchases = Find<Purchases>(package.PackageId);
        return purchases?.Since == GetPeriod(package.LimitType).Begin ? purchases.Count : 0;
    }

    /// <summary>
    /// Returns the current period of a limit. Weeks begin on Monday. For limits without a period, both dates are unset.
    /// </summary>
    (DateTime Begin, DateTime End) GetPeriod(LimitType limit)
    {
        var today = Now.Date;
        var monday = CustomDayOfWeek.GetMonday(today);
        var firstOfMonth = today.AddDays(1 - today.Day);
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

    /// <summary>Whether the player already owns a product that can't be owned twice.</summary>
    bool IsOwned(ProductBase product) =>
        product.GoodsType switch
        {
            GoodsType.Song => Has<OwnedSong>(product.GoodsId),
            GoodsType.Costume => Has<Costume>(product.GoodsId),
            _ => false,
        };

    /// <summary>
    /// Returns the currency for a type of payment. Returns null for packages that cost money or aren't sold.
    /// </summary>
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
