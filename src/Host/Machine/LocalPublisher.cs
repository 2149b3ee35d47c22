using System.Text;
using System.Text.Json;

namespace Orrik.Host;

/// <summary>The publisher of this machine: one lasting account, and a shop that asks before it sells.</summary>
public sealed class LocalPublisher : IPublisher
{
    const string TokenKey = "publisher_token";

    public Action<string>? LoginListener { get; set; }
    public Action<string>? ExitListener { get; set; }
    public Action<string>? PayListener { get; set; }

    /// <summary>
    /// Asks the player whether to buy and hands on the answer. Until somebody asks, everything is bought.
    /// </summary>
    public Action<PublisherOrder, Action<bool>> Confirm { get; set; } = static (_, answer) => answer(true);

    public void Login(string customParams) =>
        Answer(
            () => LoginListener,
            new
            {
                result = "1",
                customParams,
                userinfo = new
                {
                    id = Convert.ToInt64(Machine.Device.Id[..8], 16),
                    channelid = "local",
                    channeluserid = Machine.Device.Id,
                    username = "Player",
                    token = Token(),
                    productcode = "local",
                },
            }
        );

    public void Logout(string customParams) => Answer(() => LoginListener, new { result = "0", customParams });

    public void Exit() => Answer(() => ExitListener, new { result = "0", data = "" });

    public void Purchase(PublisherOrder order) =>
        Confirm(
            order,
            bought =>
            {
                if (bought)
                    Routine.Start(Sell(order));
                else
                    TellPayment("1", "errorCode=2.error message=The purchase was cancelled");
            }
        );

    // Nobody here keeps statistics of the players.
    public void SetRoleData(string roleId, string roleName, string roleLevel, string zoneId, string zoneName) { }

    public void SetData(string key, string value) { }

    public string GetData(string key, string value) => "NO";

    /// <summary>The game's server hears of the order before the game does: it is the one that delivers.</summary>
    IEnumerator<object?> Sell(PublisherOrder order)
    {
        var heard = Machine.Http.Send(
            new(order.CallbackAddress, "POST")
            {
                Body = Encoding.UTF8.GetBytes(order.CallbackInfo),
                Timeout = TimeSpan.FromSeconds(10),
                Headers = [new("Content-Type", "application/json"), new("Payer", $"{Machine.Device.Id}|||{Token()}")],
            }
        );
        yield return heard;
        if (heard.Status == 200)
            TellPayment("0", order.ProductId);
        else
            TellPayment("1", "errorCode=1.error message=The game's server doesn't take the order");
    }

    void TellPayment(string result, string data) => Answer(() => PayListener, new { result, data });

    static void Answer<T>(Func<Action<string>?> listener, T answer)
    {
        var text = JsonSerializer.Serialize(answer);
        MainThread.Post(() => listener()?.Invoke(text));
    }

    // Proves to a game server that the same player is back; the account's number alone is no secret.
    static string Token()
    {
        if (!Machine.Secrets.Has(TokenKey))
            Machine.Secrets.SetString(TokenKey, Guid.NewGuid().ToString("N"));
        return Machine.Secrets.GetString(TokenKey);
    }
}
