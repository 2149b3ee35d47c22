using System.Globalization;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// What was paid is fetched from the server, now or later.
partial class PurchaseProcess
{
    const string NotPaidYet = "SVC.06001"; // as far as the server knows
    const int MaxAttempts = 6;
    const int FirstDelaySeconds = 3;
    const int MaxDelaySeconds = 5;

    enum DeliveryResult
    {
        Delivered,
        NotYet,
        Rejected,
    }

    /// <summary>Fetches what was paid for and never came.</summary>
    /// <param name="currentPackageId">The result is told for this package only; below 1 for each.</param>
    public static void RetryUnfinishedPurchase(IShopMapper shops, int currentPackageId, Action<int>? result = null) =>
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
                {
                    _ = int.TryParse(
                        invoice.ProductId,
                        NumberStyles.None,
                        CultureInfo.InvariantCulture,
                        out int packageId
                    );
                    var amount = new PaidOrder(
                        packageId,
                        invoice.OrderId ?? "",
                        (int)(shops.GetPackageStoreBase(packageId)?.HalvexPrice ?? 0)
                    );
                    RequestBuyPackage(
                        amount,
                        outcome =>
                        {
                            if (outcome != DeliveryResult.Delivered)
                                return;
                            Finish(amount);
                            if (currentPackageId < 1 || currentPackageId == packageId)
                                result?.Invoke(Delivered);
                        }
                    );
                }
            });

    /// <summary>
    /// The publisher may be slower than the game: asks again and again, until the player has enough of it.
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

    /// <param name="isQuiet">The player has read already why the server refuses.</param>
    static void RequestBuyPackage(PaidOrder order, Action<DeliveryResult> callback, bool isQuiet = false)
    {
        var failure = DeliveryResult.Rejected;
        new WebRequest2()
            .buyPackage(order.PackageId, order.Id, order.Id, order.Amount)
            .getPackageCycleStatus()
            .getFlatRateRecord()
            .getHoldings()
            .getMailCount()
            .SetErrorCallback(
                WebProtocol.buyPackage,
                (_, code, _) =>
                {
                    if (code == NotPaidYet)
                        failure = DeliveryResult.NotYet;
                    return isQuiet || code == NotPaidYet;
                }
            )
            .LoadingRequest(
                text =>
                    callback(
                        WebResponseProcessor.FindResult<BuyPackage>(WebProtocol.buyPackage, text) is { Status: true }
                            ? DeliveryResult.Delivered
                            : failure
                    ),
                () => callback(failure)
            );
    }

    /// <summary>The publisher needn't remember the order any longer.</summary>
    static void Finish(PaidOrder order)
    {
        FA.Transaction(FormatNumber(order.PackageId), order.Amount / 100m, Currency);
        SDKManager.GetInstance().FinishPurchase(order.Id, "", order.Amount, null, null);
    }

    /// <summary>The amount is in hundredths of the currency.</summary>
    sealed record PaidOrder(int PackageId, string Id, int Amount);
}
