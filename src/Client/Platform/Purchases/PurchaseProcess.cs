using System.Globalization;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Buys packages for real money. The publisher charges the player and notifies the game server, from which the game
/// then requests the delivery. The server delivers each order only once, however often it is requested.
/// </summary>
public static partial class PurchaseProcess
{
    // The results that callers receive. Other values are error codes of the publisher.
    public const int Delivered = 0;
    public const int Canceled = 20000;
    public const int Failed = -2;
    public const int NoUnfinishedOrder = -1;

    /// <summary>Error code of the publisher if an earlier order of the product was not finished.</summary>
    const int UnfinishedOrderCode = 20022;

    const string Currency = "CNY";

    static IWebUI UI => WebRequest2.UI;

    /// <summary>
    /// Whether packages can't be bought for real money, so that shops and banners hide them. The server can decide this
    /// for iPhones.
    /// </summary>
    public static bool IsIosPurchaseBlock =>
        Platform.Device.Kind == "iphone" && ServiceInfo.Instance.GetABTestInfoValue("BLOCK_IOS_PURCHASE", 0) == 1;

    /// <summary>Lets the player pay for a package, and requests its delivery.</summary>
    /// <param name="entry">The shop's entry for the package, from which the name of the product is taken.</param>
    /// <param name="result">
    /// Called with the result. Not called if the player stops waiting for the delivery: the lobby then requests it
    /// after the next start of the game.
    /// </param>
    public static void Purchase(
        IShopMapper shops,
        PackageStoreBase? product,
        ShopUI? entry,
        ShopTabType tab,
        Action<int>? result = null
    ) => Purchase(shops, product, entry == null ? "Empty" : GetProductName(entry), tab, result);

    /// <summary>Returns the name under which the publisher sells a product of the shop.</summary>
    public static string GetProductName(ShopUI entry) => $"{entry.Name} {entry.SubName}";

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
            // "Message: This game does not support purchases.", with the button "OK".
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
                        RequestDelivery(json, product, IsDeliveredByMail(shops, product, tab), result);
                },
                json =>
                {
                    using (busy)
                        HandleFailure(json, shops, product.PackageId, result);
                }
            );
    }

    /// <summary>Whether the player finds contents of a package in the mailbox. Other tabs sell some of them, too.</summary>
    static bool IsDeliveredByMail(IShopMapper shops, PackageStoreBase product, ShopTabType tab) =>
        tab == ShopTabType.Package
        || shops.GetProductIdList(product.PackageId).Any(id => shops.GetProductBase(id)?.GiveType == GiveType.Mail);

    /// <summary>Requests the delivery of an order that was paid.</summary>
    static void RequestDelivery(string json, PackageStoreBase product, bool isMailed, Action<int>? result)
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
        RoutineTaskManager.AddTask(CorWaitPurchase(order, OnDelivered));

        void OnDelivered()
        {
            var texts = StringAccessor.Popup.GetPopupString(
                isMailed ? "PURCHASE_COMPLETE_PACKAGE" : "PURCHASE_COMPLETE"
            );
            UI.ShowBottomToast(texts.Title, texts.Text);
            UI.PlaySound(eSoundList.SFX_Buy_Cash);
            Finish(order);
            result?.Invoke(Delivered);
        }
    }

    static void HandleFailure(string json, IShopMapper shops, int packageId, Action<int>? result)
    {
        var failure = JsonDocument.Parse(json).RootElement.GetProperty("value");
        string codeText = HXOnlineUser.GetText(failure, "result_code");
        if (!int.TryParse(codeText, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int code))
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
            case Canceled:
                result?.Invoke(Canceled);
                break;
            default:
                UI.ShowMessage("Purchase Failed...", HXOnlineUser.GetText(failure, "result_msg"), "OK");
                // The publisher sends 0 if it gives no reason, which means "delivered" here.
                result?.Invoke(code == Delivered ? Failed : code);
                break;
        }
    }

    static string FormatNumber(int number) => number.ToString(CultureInfo.InvariantCulture);
}
