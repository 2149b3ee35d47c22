namespace Velmora.Server;

/// <summary>What a command can reach while it runs: the world of the game, and whoever asks.</summary>
public sealed class Call(GameServer server, Store store, Player? player)
{
    public GameServer Server => server;
    public Store Store => store;
    public Player Player => player ?? throw new Refusal(Refusal.Login, "A login is needed.");

    internal void Forget() => player?.Forget();
}
