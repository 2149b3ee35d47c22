namespace Orrik.Host;

/// <summary>A purchase as the publisher is asked for it. The price is in hundredths of the currency.</summary>
public sealed record PublisherOrder(
    int UnitPrice,
    string ProductId,
    string Currency,
    string UnitName,
    int Count,
    string CallbackInfo,
    string CallbackAddress
);

/// <summary>
/// The publisher's account and shop services. Answers are JSON texts that reach the listeners in a later frame.
/// </summary>
public interface IPublisher
{
    /// <summary>Hears of logins ("result" "1"), failed logins ("2") and logouts ("0").</summary>
    Action<string>? LoginListener { get; set; }
    Action<string>? ExitListener { get; set; }

    /// <summary>Hears of payments: done ("result" "0"), failed ("1"), the publisher's own order number ("2").</summary>
    Action<string>? PayListener { get; set; }

    void Login(string customParams);
    void Logout(string customParams);
    void Exit();
    void Purchase(PublisherOrder order);

    void SetRoleData(string roleId, string roleName, string roleLevel, string zoneId, string zoneName);
    void SetData(string key, string value);
    string GetData(string key, string value);
}
