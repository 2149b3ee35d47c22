using System.Text;
using System.Text.Json;

namespace Orrik.Host;

/// <summary>
/// A publisher that works without a real one: it has a single account, which persists on this device, and a shop that
/// asks the player before a purchase.
/// </summary>
public sealed class LocalPublisher : IPublisher
{
    const string TokenKey = "publisher_token";

    public Action<string>? LoginListener { get; set; }
    public Action<string>? ExitListener { get; set; }
    public Action<string>? PayListener { get; set; }

    /// <summary>
    /// Asks the player whether to buy something, and calls the given action with the answer. By default every purchase
    /// is confirmed.
    /// </summary>
    public Action<PublisherOrder, Action<bool>> Confirm { get; set; } = static (_, answer) => answer(true);

    public void Login(string customParams) =>
        Notify(
            () => LoginListener,
            new
            {
                result = "1",
                customParams,
                userinfo = new
                {
                    id = Convert.ToInt64(Platform.Device.Id[..8], 16),
                    channelid = "local",
                    channeluserid = Platform.Device.Id,
                    username = "Player",
                    token = GetToken(),
                    productcode = "local",
                },
            }
        );

    public void Logout(string customParams) => Notify(() => LoginListener, new { result = "0", customParams });

    public void Exit() => Notify(() => ExitListener, new { result = "0", data = "" });

    public void Purchase(PublisherOrder order) =>
        Confirm(
            order,
            isConfirmed =>
            {
                if (isConfirmed)
                    Routine.Start(SendOrder(order));
                else
                    NotifyPayment("1", "errorCode=2.error message=The purchase was canceled");
            }
        );

    // A real publisher uses this data for statistics, which this one does not collect.
    public void SetRoleData(string roleId, string roleName, string roleLevel, string zoneId, string zoneName) { }

    public void SetData(string key, string value) { }

    public string GetData(string key, string value) => "NO";

    /// <summary>
    /// Sends the order to the game server, which delivers the goods, and then reports the result to the game.
    /// </summary>
    IEnumerator<object?> SendOrder(PublisherOrder order)
    {
        var response = Platform.Http.Send(
            new(order.CallbackAddress, "POST")
            {
                Body = Encoding.UTF8.GetBytes(order.CallbackInfo),
                Timeout = TimeSpan.FromSeconds(10),
                Headers =
                [
                    new("Content-Type", "application/json"),
                    new("Payer", $"{Platform.Device.Id}|||{GetToken()}"),
                ],
            }
        );
        yield return response;
        if (response.Status == 200)
            NotifyPayment("0", order.ProductId);
        else
            NotifyPayment("1", "errorCode=1.error message=The game's server doesn't take the order");
    }

    void NotifyPayment(string result, string data) => Notify(() => PayListener, new { result, data });

    static void Notify<T>(Func<Action<string>?> listener, T result)
    {
        var text = JsonSerializer.Serialize(result);
        MainThread.Post(() => listener()?.Invoke(text));
    }

    /// <summary>
    /// Returns a secret that proves to a game server that this is the same player. The ID of the account is not secret.
    /// </summary>
    static string GetToken()
    {
        if (!Platform.Secrets.Has(TokenKey))
            Platform.Secrets.SetString(TokenKey, Guid.NewGuid().ToString("N"));
        return Platform.Secrets.GetString(TokenKey);
    }
}
