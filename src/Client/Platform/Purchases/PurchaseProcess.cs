using System.Globalization;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Buys packages for money. The publisher takes it and tells the game's server, which then delivers the order: once,
/// however often it is asked.
/// </summary>
public static partial class PurchaseProcess
{
    /// <summary>What callers hear. Other numbers are the publisher's own.</summary>
    public const int Delivered = 0;
    public const int Cancelled = 20000;
    public const int Failed = -2;
    public const int NothingUnpaid = -1;

    const int UnfinishedOrder = 20022; // the publisher has one for this product
    const string Currency = "CNY";

    static IFront Front => WebRequest2.Front;

    /// <summary>On some phones no package is sold for money: shops and banners hide them.</summary>
    public static bool IsIosPurchaseBlock =>
        Machine.Device.Kind == "iphone" && ServiceInfo.Instance.GetABTestInfoValue("BLOCK_IOS_PURCHASE", 0) == 1;

    /// <param name="entry">How the shop shows the package.</param>
    /// <param name="result">
    /// Hears how it went. Nothing comes where the player puts the delivery off: the next visit to the lobby looks for
    /// it.
    /// </param>
    public static void Purchase(
        IShopMapper shops,
        PackageStoreBase? product,
        ShopUI? entry,
        ShopTabType tab,
        Action<int>? result = null
    ) => Purchase(shops, product, entry == null ? "Empty" : $"{entry.Name} {entry.SubName}", tab, result);

    public static void Purchase(
        IShopMapper shops,
        PackageStoreBase? product,
        string productName,
        ShopTabType tab,
        Action<int>? result = null
    )
    {
        if (IsIosPurchaseBlock)
        {
            Front.ShowMessage("", "消息内容：该游戏无法充值", "确定");
            return;
        }
        if (product == null)
            return;
        var busy = Front.ShowBusy();
        SDKManager
            .GetInstance()
            .Purchase(
                product.StoreProductIdCurrent,
                Text(product.PackageId),
                productName,
                product.HalvexPrice,
                answer =>
                {
                    using (busy)
                        Fetch(answer, product, tab, result);
                },
                answer =>
                {
                    using (busy)
                        Explain(answer, shops, product.PackageId, result);
                }
            );
    }

    /// <summary>It was paid: the server has to deliver it.</summary>
    static void Fetch(string answer, PackageStoreBase product, ShopTabType tab, Action<int>? result)
    {
        if (ServiceInfo.Instance.TargetServerType == GameDefine.ServerType.LIVE)
            AppsflyerInstance.OnBuyPackagePurchaseEvent(
                product.DefaultPriceUSD.ToString(CultureInfo.InvariantCulture),
                "USD",
                product.PackageId
            );
        var paid = JsonDocument.Parse(answer).RootElement.GetProperty("value");
        var order = new PaidOrder(
            product.PackageId,
            paid.GetProperty("orderId").GetString()!,
            paid.GetProperty("amount").GetInt32()
        );
        RoutineTaskManager.AddTask(
            CorWaitPurchase(
                order,
                () =>
                {
                    var words = StringAccessor.Popup.GetPopupString(
                        tab == ShopTabType.Package ? "PURCHASE_COMPLETE_PACKAGE" : "PURCHASE_COMPLETE"
                    );
                    Front.ShowBottomToast(words.Title, words.Text);
                    Front.PlaySound(eSoundList.SFX_Buy_Cash);
                    Finish(order);
                    result?.Invoke(Delivered);
                }
            )
        );
    }

    static void Explain(string answer, IShopMapper shops, int packageId, Action<int>? result)
    {
        var failure = JsonDocument.Parse(answer).RootElement.GetProperty("value");
        if (
            !int.TryParse(
                HXOnlineUser.Text(failure, "result_code"),
                NumberStyles.AllowLeadingSign,
                CultureInfo.InvariantCulture,
                out int code
            )
        )
            return;
        switch (code)
        {
            case UnfinishedOrder:
                RetryUnfinishedPurchase(
                    shops,
                    packageId,
                    outcome =>
                    {
                        if (outcome == Delivered)
                        {
                            Front.PlaySound(eSoundList.SFX_Buy_Cash);
                            Front.ShowMessage("ALERT_PAYMENT_COMPLETE");
                        }
                        result?.Invoke(outcome);
                    }
                );
                break;
            case Cancelled:
                result?.Invoke(Cancelled);
                break;
            default:
                Front.ShowMessage("Purchase Failed...", HXOnlineUser.Text(failure, "result_msg"), "OK");
                result?.Invoke(code == Delivered ? Failed : code); // the publisher's "no reason" is our "delivered"
                break;
        }
    }

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
