using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The delivery of paid orders, directly after the payment or later.
partial class PurchaseProcess
{
    // The attempts until the player is asked whether to go on, and the seconds between them.
    const int MaxAttempts = 6;
    const int FirstDelaySeconds = 3;
    const int MaxDelaySeconds = 5;

    enum DeliveryResult
    {
        Delivered,
        NotYet,
        Rejected,
    }

    /// <summary>Requests the delivery of all orders that were paid but never delivered.</summary>
    /// <param name="currentPackageId">
    /// The package whose delivery is reported to <paramref name="result"/>. If it is less than 1, all are reported.
    /// </param>
    public static void RetryUnfinishedPurchase(IShopMapper shops, int currentPackageId, Action<int>? result = null)
    {
        new WebRequest2()
            .getUnpaidUserCpList()
            .SendWithReply<GetUnpaidUserCpListResponse>(reply =>
            {
                if (reply == null)
                    return;
                if (reply.UnPaidInvoiceList is not { Count: > 0 } invoices)
                {
                    result?.Invoke(NoUnfinishedOrder);
                    return;
                }
                foreach (var invoice in invoices)
                    RequestUnfinishedOrder(invoice.ProductId, invoice.OrderId);
            });

        void RequestUnfinishedOrder(string? productId, string orderId)
        {
            _ = int.TryParse(productId, NumberStyles.None, CultureInfo.InvariantCulture, out int packageId);
            int amount = (int)(shops.GetPackageStoreBase(packageId)?.HalvexPrice ?? 0);
            var order = new PaidOrder(packageId, orderId, amount);
            RequestBuyPackage(
                order,
                outcome =>
                {
                    if (outcome != DeliveryResult.Delivered)
                        return;
                    Finish(order);
                    if (currentPackageId < 1 || currentPackageId == packageId)
                        result?.Invoke(Delivered);
                }
            );
        }
    }

    /// <summary>
    /// Requests the delivery repeatedly, because the publisher may notify the server later than the game. After some
    /// attempts, asks the player whether to go on.
    /// </summary>
    static IEnumerator<object?> CorWaitPurchase(PaidOrder order, Action onDelivered)
    {
        bool wasRejected = false;
        while (true)
        {
            using (UI.ShowBusy())
                for (int attempt = 0; attempt < MaxAttempts; attempt++)
                {
                    yield return Wait.Seconds(Math.Min(FirstDelaySeconds + attempt, MaxDelaySeconds));
                    DeliveryResult? outcome = null;
                    RequestBuyPackage(order, result => outcome = result, isQuiet: wasRejected);
                    yield return Wait.Until(() => outcome != null);
                    wasRejected |= outcome == DeliveryResult.Rejected;
                    if (outcome != DeliveryResult.Delivered)
                        continue;
                    onDelivered();
                    yield break;
                }
            bool? continues = null;
            UI.ShowChoice("HX_PURCHASE_FAIL_RETRY", () => continues = true, () => continues = false);
            yield return Wait.Until(() => continues != null);
            if (continues == false)
                yield break;
        }
    }

    /// <summary>Requests the delivery of an order once.</summary>
    /// <param name="isQuiet">Whether to show no error message, because the player has already seen one.</param>
    static void RequestBuyPackage(PaidOrder order, Action<DeliveryResult> callback, bool isQuiet = false)
    {
        var failure = DeliveryResult.Rejected;
        new WebRequest2()
            .buyPackage(order.PackageId, payLoad: order.Id, purchaseToken: order.Id, currency: order.Amount)
            .getPackageCycleStatus()
            .getFlatRateRecord()
            .getHoldings()
            .getMailCount()
            .SetErrorCallback(
                WebProtocol.buyPackage,
                (_, code, _) =>
                {
                    if (code == ErrorCodes.NotPaid)
                        failure = DeliveryResult.NotYet;
                    return isQuiet || code == ErrorCodes.NotPaid;
                }
            )
            .LoadingRequest(
                text =>
                {
                    var reply = WebResponseProcessor.FindResult<BuyPackage>(WebProtocol.buyPackage, text);
                    callback(reply is { Status: true } ? DeliveryResult.Delivered : failure);
                },
                () => callback(failure)
            );
    }

    /// <summary>Tells the publisher and the analytics service that an order was delivered.</summary>
    static void Finish(PaidOrder order)
    {
        FA.Transaction(FormatNumber(order.PackageId), order.Amount / 100m, Currency);
        SDKManager.GetInstance().FinishPurchase(order.Id, pId: "", order.Amount, success: null, fail: null);
    }

    /// <summary>An order that was paid.</summary>
    /// <param name="Amount">In hundredths of the currency.</param>
    sealed record PaidOrder(int PackageId, string Id, int Amount);
}
