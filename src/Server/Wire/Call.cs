using System.Text.Json;

namespace Velmora.Server;

/// <summary>What a command can reach while it runs: the world of the game, and whoever asks.</summary>
public sealed class Call(GameServer server, Store store, Player? player)
{
    Player? opened;

    public GameServer Server => server;
    public Store Store => store;
    public Player Player =>
        player is { IsGone: false } ? player : throw new Refusal(Refusal.Login, "A login is needed.");

    /// <summary>The player, if that is her own number.</summary>
    internal Player Check(JsonElement guid) =>
        guid.ValueKind == JsonValueKind.Number && guid.TryGetInt32(out int number) && number == Player.Guid
            ? Player
            : throw new Refusal(Refusal.Login, "That is another player's account.");

    /// <summary>Any account, for commands that come before a login or with an older one.</summary>
    internal Player Open(int guid) => player?.Guid == guid ? player : opened = new(server, store, guid);

    /// <summary>Keeps what a command has changed.</summary>
    internal void Save()
    {
        player?.Save();
        opened?.Save();
        opened = null;
    }

    internal void Forget()
    {
        player?.Forget();
        opened = null;
    }
}
