namespace Velmora;

/// <summary>The way to the publisher's services.</summary>
public sealed partial class SDKManager
{
    static readonly SDKManager instance = new();

    readonly List<SDKInfo> logins = [];

    public static SDKManager GetInstance() => instance;

    /// <summary>The shop through which the player came to the game.</summary>
    public string ChannelId { get; set; } = "";

    /// <summary>Keeps a login, once.</summary>
    public void SetSDKInfo(string accesstoken)
    {
        if (!logins.Exists(login => login.Accesstoken == accesstoken)) logins.Add(new(accesstoken));
    }

    /// <summary>The first is the publisher's own.</summary>
    public SDKInfo GetSDKInfo(int index) => logins[index];

    /// <summary>Forgets the publisher's logins.</summary>
    public void ClearSDKInfolist() => logins.Clear();

    /// <summary>Tells the publisher who plays.</summary>
    public void SetGameInfo(VL2UserManager user) { }

    /// <summary>The game ends.</summary>
    public void Quit() { }
}

/// <summary>A login at the publisher.</summary>
public sealed record SDKInfo(string Accesstoken);
