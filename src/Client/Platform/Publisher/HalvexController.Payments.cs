using System.Globalization;
using System.Text.Json.Nodes;
using Orrik.Foundation;

namespace Velmora;

// Payments. The publisher charges the player, and notifies both the game and the game server.
partial class HalvexController
{
    /// <summary>
    /// Lets the player pay for a product. Fails immediately if another payment has not ended yet.
    /// </summary>
    /// <param name="productId">ID of the package in the game.</param>
    /// <param name="unitName">ID of the product at the publisher.</param>
    /// <param name="unitPrice">In hundredths of the currency.</param>
    /// <param name="callBackUrl">URL of the game server that the publisher notifies.</param>
    /// <param name="handler">On success, it receives the order as JSON in addition to the publisher's result.</param>
    public void Pay(
        string productId,
        string unitName,
        string productName,
        int unitPrice,
        int count,
        string callBackUrl,
        HXEventHandler handler
    )
    {
        Debug.Log(
            $"HalvexController Pay - productId:{productId} unitName:{unitName} uniPrice:{unitPrice} count{count}"
        );
        if (handlers.ContainsKey(RequestKind.PAY))
        {
            handler.Failed?.Invoke(CreateFailure(HalvexSDK.eResaonCode.PAY_FAIL_CANCEL, ""), "");
            return;
        }
        string orderId = $"orderID_{unitName}_{ServerTimeHelper.GetTime():yyyyMMddHHmmss}_{User?.ChannelUserId}";
        handler.CustomData = Json.Write(
            new
            {
                value = new
                {
                    orderId,
                    unitName,
                    productId,
                    guid = gameInfo.Guid,
                    amount = unitPrice,
                },
            }
        );
        handlers[RequestKind.PAY] = handler;
        publisher.Purchase(new(unitPrice, unitName, CurrencyType, productName, count, handler.CustomData, callBackUrl));
    }

    /// <summary>Tells the publisher that an order was delivered. Always succeeds.</summary>
    /// <param name="currencyAmount">In hundredths of the currency.</param>
    public void FinishPurchase(string tId, float currencyAmount, HXEventHandler handler)
    {
        UpdateDataToHalvex(HalvexSDK.SetDataKEY.submitPayment, CreatePurchaseInfo(tId, currencyAmount, CurrencyType));
        handler.Success?.Invoke("", handler.CustomData);
    }

    /// <summary>
    /// Reports an empty list of orders. This publisher has no list of undelivered orders; the game server has one.
    /// </summary>
    public static void RetryUnfinishedPurchase(HXEventHandler handler) =>
        handler.Success?.Invoke("""{"value":[]}""", handler.CustomData);

    public static string CreatePurchaseInfo(string transactionId, float currencyAmount, string currencyType) =>
        new HXJSONObject()
            .Put("transactionId", transactionId)
            .Put("paymentType", Device)
            .Put("currencyType", currencyType)
            .Put("currencyAmount", currencyAmount / 100)
            .ToString();

    /// <summary>Returns the reason from the failure text of a payment.</summary>
    public static HalvexSDK.eResaonCode GetResultCode(string msg)
    {
        string text = GetFailureValue(msg, "result_code");
        bool isValid = int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int code);
        return isValid ? GetErrorCode(code) : HalvexSDK.eResaonCode.NONE;
    }

    /// <summary>Returns the message from the failure text of a payment, or an empty text.</summary>
    public static string GetMessage(string msg) => GetFailureValue(msg, "result_msg");

    void PayResult(string text)
    {
        var json = new HXJSONObject(text);
        if (json.Get("result") is not string result || json.Get("data") is not string data)
        {
            Debug.LogError("The publisher's result of a payment was ignored, because it has no 'result' or no 'data'.");
            return;
        }
        Debug.Log($"#PayResult={result} {data}");
        switch (result)
        {
            case "0":
                InvokeHandler(RequestKind.PAY, success: true, data);
                break;
            case "1":
                InvokeHandler(RequestKind.PAY, success: false, ParsingErrorCode(data));
                break;
            case "2" when handlers.TryGetValue(RequestKind.PAY, out var handler):
                // The publisher sends its order number before the payment ends. Only the first one is kept.
                var order = JsonNode.Parse(handler.CustomData)!;
                order["value"]!.AsObject().TryAdd("orderId_sdk", data);
                handler.CustomData = order.ToJsonString();
                break;
        }
    }

    /// <summary>
    /// Converts a failure such as "errorCode=2.error message=..." to the JSON format that
    /// <see cref="CreateFailure"/> creates. Returns other texts unchanged.
    /// </summary>
    internal static string ParsingErrorCode(string msg)
    {
        var parts = msg.Split('.')
            .Select(static part => part.Split('='))
            .Where(static part => part.Length == 2)
            .Select(static part => (Key: part[0].Trim().ToLowerInvariant(), Value: part[1].Trim()))
            .ToList();
        string code = parts.LastOrDefault(static part => part.Key == "errorcode").Value ?? "";
        string message = parts.LastOrDefault(static part => part.Key == "error message").Value ?? "";
        bool hasCode = int.TryParse(
            code,
            NumberStyles.AllowLeadingSign,
            CultureInfo.InvariantCulture,
            out int codeValue
        );
        if (hasCode && codeValue > 0 && message != "")
            return CreateFailure(GetErrorCode(codeValue), message);
        Debug.LogWarning($"#ParsingErrorCode Failed - msg : {msg}");
        return msg;
    }

    internal static string CreateFailure(HalvexSDK.eResaonCode code, string message) =>
        Json.Write(new { value = new { result_code = (int)code, result_msg = message } });

    static HalvexSDK.eResaonCode GetErrorCode(int code) =>
        Enum.IsDefined((HalvexSDK.eResaonCode)code) ? (HalvexSDK.eResaonCode)code : HalvexSDK.eResaonCode.NONE;

    static string GetFailureValue(string msg, string member)
    {
        if (!msg.TrimStart().StartsWith('{') || ParseJson(msg) is not { } json)
            return "";
        return json.TryGetProperty("value", out var value) ? HXOnlineUser.GetText(value, member) : "";
    }
}
