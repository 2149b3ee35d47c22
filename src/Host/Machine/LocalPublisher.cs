namespace Orrik.Host;

/// <summary>The publisher of this machine: one lasting account, and a shop that asks before it sells.</summary>
public sealed class LocalPublisher : IPublisher
{
    public Action<string>? LoginListener { get; set; }
    public Action<string>? ExitListener { get; set; }
    public Action<string>? PayListener { get; set; }

    /// <summary>Asks the player whether to buy and hands on the answer. Until somebody asks, everything is bought.</summary>
    public Action<PublisherOrder, Action<bool>> Confirm { get; set; } = static (_, answer) => answer(true);

    public void Login(string customParams) { }
    public void Logout(string customParams) { }
    public void Exit() { }
    public void Purchase(PublisherOrder order) { }
    public void SetRoleData(string roleId, string roleName, string roleLevel, string zoneId, string zoneName) { }
    public void SetData(string key, string value) { }
    public string GetData(string key, string value) => "NO";
}
