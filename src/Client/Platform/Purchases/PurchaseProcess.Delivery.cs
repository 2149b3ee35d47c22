using System.Globalization;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// What was paid is fetched from the server, now or later.
partial class PurchaseProcess
{
    const string NotPaidYet = "SVC.06001"; // as far as the server knows
    const int Tries = 6;
    const int FirstWait = 3;
    const int LongestWait = 5;

    enum Outcome
    {
        Delivered,
        NotYet,
        Refused,
    }

    /// <summary>Fetches what was paid for and never came.</summary>
    /// <param name="currentPackageId">The result is told for this package only; below 1 for each.</param>
    public static void RetryUnfinishedPurchase(IShopMapper shops, int currentPackageId, Action<int>? result = null) =>
        new WebRequest2()
            .getUnpaidUserCpList()
            .Ask<GetUnpaidUserCpListResponse>(reply =>
            {
                if (reply == null)
                    return;
                if (reply.UnPaidInvoiceList is not { Count: > 0 } invoices)
                {
                    result?.Invoke(NothingUnpaid);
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
                    var order = new PaidOrder(
                        packageId,
                        invoice.OrderId ?? "",
                        (int)(shops.GetPackageStoreBase(packageId)?.HalvexPrice ?? 0)
                    );
                    RequestBuyPackage(
                        order,
                        outcome =>
                        {
                            if (outcome != Outcome.Delivered)
                                return;
                            Finish(order);
                            if (currentPackageId < 1 || currentPackageId == packageId)
                                result?.Invoke(Delivered);
                        }
                    );
                }
            });

    /// <summary>
    /// The publisher may be slower than the game: asks again and again, until the player has enough of it.
    /// </summary>
    static IEnumerator<object?> CorWaitPurchase(PaidOrder order, Action delivered)
    {
        bool isRefused = false;
        while (true)
        {
            using (Front.ShowBusy())
                for (int tried = 0; tried < Tries; tried++)
                {
                    yield return Wait.Seconds(Math.Min(FirstWait + tried, LongestWait));
                    Outcome? outcome = null;
                    RequestBuyPackage(order, answer => outcome = answer, isQuiet: isRefused);
                    yield return Wait.Until(() => outcome != null);
                    isRefused |= outcome == Outcome.Refused;
                    if (outcome != Outcome.Delivered)
                        continue;
                    delivered();
                    yield break;
                }
            bool? goesOn = null;
            Front.ShowChoice("HX_PURCHASE_FAIL_RETRY", () => goesOn = true, () => goesOn = false);
            yield return Wait.Until(() => goesOn != null);
            if (goesOn == false)
                yield break;
        }
    }

    /// <param name="isQuiet">The player has read already why the server refuses.</param>
    static void RequestBuyPackage(PaidOrder order, Action<Outcome> answered, bool isQuiet = false)
    {
        var refusal = Outcome.Refused;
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
                        refusal = Outcome.NotYet;
                    return isQuiet || code == NotPaidYet;
                }
            )
            .LoadingRequest(
                text =>
                    answered(
                        WebResponseProcessor.FindResult<BuyPackage>(WebProtocol.buyPackage, text) is { Status: true }
                            ? Outcome.Delivered
                            : refusal
                    ),
                () => answered(refusal)
            );
    }

    /// <summary>The publisher needn't remember the order any longer.</summary>
    static void Finish(PaidOrder order)
    {
        FA.Transaction(Text(order.PackageId), order.Amount / 100m, Currency);
        SDKManager.GetInstance().FinishPurchase(order.Id, "", order.Amount, null, null);
    }

    /// <summary>The amount is in hundredths of the currency.</summary>
    sealed record PaidOrder(int PackageId, string Id, int Amount);
}
