namespace Velmora;

/// <summary>The way to the publisher's services.</summary>
public sealed partial class SDKManager
{
    static readonly SDKManager instance = new();

    public static SDKManager GetInstance() => instance;

    /// <summary>Forgets the publisher's logins.</summary>
    public void ClearSDKInfolist() { }

    /// <summary>The game ends.</summary>
    public void Quit() { }
}
