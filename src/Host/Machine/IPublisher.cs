namespace Orrik.Host;

/// <summary>A purchase that the publisher is asked to process.</summary>
/// <param name="UnitPrice">The price of one unit, in hundredths of the currency.</param>
/// <param name="CallbackInfo">The text to send to the game server after the payment.</param>
/// <param name="CallbackAddress">The URL of the game server to which the text is sent.</param>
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
/// The publisher's services for accounts and payments. The results are JSON texts, which the listeners receive in a
/// later frame.
/// </summary>
public interface IPublisher
{
    /// <summary>Called after a login ("result" is "1"), a failed login ("2") or a logout ("0").</summary>
    Action<string>? LoginListener { get; set; }

    /// <summary>Called after <see cref="Exit"/>.</summary>
    Action<string>? ExitListener { get; set; }

    /// <summary>
    /// Called after a payment was completed ("result" is "0") or has failed ("1"), and with the publisher's order
    /// number ("2").
    /// </summary>
    Action<string>? PayListener { get; set; }

    void Login(string customParams);
    void Logout(string customParams);
    void Exit();
    void Purchase(PublisherOrder order);

    void SetRoleData(string roleId, string roleName, string roleLevel, string zoneId, string zoneName);
    void SetData(string key, string value);
    string GetData(string key, string value);
}
