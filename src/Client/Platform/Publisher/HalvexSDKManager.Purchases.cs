/*
 * Starts real-money purchases at the publisher's controller and returns its answers as text, with
 * failures in the JSON form that PurchaseProcess parses. A purchase reports its start to the game
 * server, then one of two handlers logs the outcome before it calls back. FinishPurchase belongs
 * after the delivery, when the publisher may close the order.
 */
using Orrik.Foundation;

namespace Velmora;

// Purchases. Each step is logged on the game server, so that customer support can help if a player has paid but
// received nothing.
partial class HalvexSDKManager
{
    public void Purchase(
        string storeInAppId,
        string userPayload,
        string productName,
        float price,
        string cpServerURL,
        Action<string>? success,
        Action<string>? fail
    )
    {
        SetPurchaseActionFlow("purchase with userPayload start", storeInAppId, userPayload);
        // The IDs cross over: the package's ID in the game becomes productId, and the publisher's
        // product ID becomes unitName. The price is already in hundredths, so the cast only drops
        // a fraction: 600f becomes 600.
        Controller.Pay(
            productId: userPayload,
            unitName: storeInAppId,
            productName,
            unitPrice: (int)price,
            count: 1,
            cpServerURL,
            new(
                (msg, order) =>
                {
                    SetPurchaseActionFlow("purchase with userPayload success", msg, userPayload);
                    // Passes on the second text, unlike CreateHandler; msg is used only for the
                    // log.
                    success?.Invoke(order);
                },
                (msg, _) =>
                {
                    bool isCanceled = HalvexController.GetResultCode(msg) == HalvexSDK.eResaonCode.PAY_FAIL_CANCEL;
                    // Code 0 covers each failure other than a cancellation.
                    // PurchaseProcess.HandleFailure turns it into Failed (-2), because 0 means
                    // Delivered there, whereas Canceled (20000) is reported without an error
                    // message.
                    int code = isCanceled ? PurchaseProcess.Canceled : 0;
                    SetPurchaseActionFlow("purchase with userPayload fail", msg, userPayload);
                    string message = HalvexController.GetMessage(msg);
                    fail?.Invoke(Json.Write(new { value = new { result_code = code, result_msg = message } }));
                }
            )
        );
    }

    /// <summary>
    /// Ignores pId, for which PurchaseProcess passes an empty text: tId alone identifies the order.
    /// </summary>
    public void FinishPurchase(
        string tId,
        string pId,
        float currencyAmount,
        Action<string>? success,
        Action<string>? fail
    ) => Controller.FinishPurchase(tId, currencyAmount, CreateHandler(success, fail));

    public void RetryUnfinishedPurchase(Action<string>? success, Action<string>? fail) =>
        HalvexController.RetryUnfinishedPurchase(CreateHandler(success, fail));

    // These overloads exist for other publishers. They only log a message.
    public void Purchase(string storeInAppId, Action<string>? success, Action<string>? fail) => LogNotDefined();

    public void Purchase(string storeInAppId, string userPayload, Action<string>? success, Action<string>? fail) =>
        LogNotDefined();

    public void FinishPurchase(string tId, string pId, Action<string>? success, Action<string>? fail) =>
        LogNotDefined();

    /// <summary>
    /// Overloads that end here invoke neither callback, so a caller that needs an answer must use
    /// those with a price or an amount.
    /// </summary>
    static void LogNotDefined() => Debug.Log("Not Defined Fuction...(Halvex)");

    static void SetPurchaseActionFlow(string log1, string log2, string log3) =>
        new WebRequest2().setActionFlow(log1, log2, log3).SendInBackground();
}
