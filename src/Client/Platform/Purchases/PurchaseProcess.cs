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
    public const int NoUnfinishedOrder = -1;

    const int UnfinishedOrderCode = 20022; // the publisher has one for this product
    const string Currency = "CNY";

    static IWebUI UI => WebRequest2.UI;

    /// <summary>On some phones no package is sold for money: shops and banners hide them.</summary>
    public static bool IsIosPurchaseBlock =>
        Platform.Device.Kind == "iphone" && ServiceInfo.Instance.GetABTestInfoValue("BLOCK_IOS_PURCHASE", 0) == 1;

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
            UI.ShowMessage("", "消息内容：该游戏无法充值", "确定");
            return;
        }
        if (product == null)
            return;
        var busy = UI.ShowBusy();
        SDKManager
            .GetInstance()
            .Purchase(
                product.StoreProductIdCurrent,
                FormatNumber(product.PackageId),
                productName,
                product.HalvexPrice,
                json =>
                {
                    using (busy)
                        RequestDelivery(json, product, tab, result);
                },
                json =>
                {
                    using (busy)
                        HandleFailure(json, shops, product.PackageId, result);
                }
            );
    }

    /// <summary>It was paid: the server has to deliver it.</summary>
    static void RequestDelivery(string json, PackageStoreBase product, ShopTabType tab, Action<int>? result)
    {
        if (ServiceInfo.Instance.TargetServerType == GameDefine.ServerType.LIVE)
            AppsflyerInstance.OnBuyPackagePurchaseEvent(
                product.DefaultPriceUSD.ToString(CultureInfo.InvariantCulture),
                "USD",
                product.PackageId
            );
        var payment = JsonDocument.Parse(json).RootElement.GetProperty("value");
        var order = new PaidOrder(
            product.PackageId,
            payment.GetProperty("orderId").GetString()!,
            payment.GetProperty("amount").GetInt32()
        );
        RoutineTaskManager.AddTask(
            CorWaitPurchase(
                order,
                () =>
                {
                    var texts = StringAccessor.Popup.GetPopupString(
                        tab == ShopTabType.Package ? "PURCHASE_COMPLETE_PACKAGE" : "PURCHASE_COMPLETE"
                    );
                    UI.ShowBottomToast(texts.Title, texts.Text);
                    UI.PlaySound(eSoundList.SFX_Buy_Cash);
                    Finish(order);
                    result?.Invoke(Delivered);
                }
            )
        );
    }

    static void HandleFailure(string json, IShopMapper shops, int packageId, Action<int>? result)
    {
        var failure = JsonDocument.Parse(json).RootElement.GetProperty("value");
        if (
            !int.TryParse(
                HXOnlineUser.GetText(failure, "result_code"),
                NumberStyles.AllowLeadingSign,
                CultureInfo.InvariantCulture,
                out int code
            )
        )
            return;
        switch (code)
        {
            case UnfinishedOrderCode:
                RetryUnfinishedPurchase(
                    shops,
                    packageId,
                    outcome =>
                    {
                        if (outcome == Delivered)
                        {
                            UI.PlaySound(eSoundList.SFX_Buy_Cash);
                            UI.ShowMessage("ALERT_PAYMENT_COMPLETE");
                        }
                        result?.Invoke(outcome);
                    }
                );
                break;
            case Cancelled:
                result?.Invoke(Cancelled);
                break;
            default:
                UI.ShowMessage("Purchase Failed...", HXOnlineUser.GetText(failure, "result_msg"), "OK");
                result?.Invoke(code == Delivered ? Failed : code); // the publisher's "no reason" is our "delivered"
                break;
        }
    }

    static string FormatNumber(int number) => number.ToString(CultureInfo.InvariantCulture);
}
