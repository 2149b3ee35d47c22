using Orrik.Foundation;

namespace Velmora;

/// <summary>Holds the lasting connections to the game's servers.</summary>
public sealed partial class NetworkManager : Singleton<NetworkManager>
{
    public void Pause() { }
    public void Resume() { }

    public void TurnOn() { }

    /// <summary>Ends every connection.</summary>
    public void TurnOff() { }
}
