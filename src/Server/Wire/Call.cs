using System.Text.Json;

namespace Velmora.Server;

/// <summary>What a command can reach while it runs: the world of the game, and whoever asks.</summary>
public sealed class Call(GameServer server, Store store, Player? player)
{
    Player? openedPlayer;

    public GameServer Server => server;
    public Store Store => store;
    public Player Player =>
        player is { IsDeleted: false } ? player : throw new Refusal(Refusal.LoginRequired, "A login is needed.");

    /// <summary>The player, if that is her own number.</summary>
    internal Player RequirePlayer(JsonElement guid) =>
        guid.ValueKind == JsonValueKind.Number && guid.TryGetInt32(out int accountId) && accountId == Player.Guid
            ? Player
            : throw new Refusal(Refusal.LoginRequired, "That is another player's account.");

    /// <summary>Any account, for commands that come before a login or with an older one.</summary>
    internal Player OpenAccount(int guid) => player?.Guid == guid ? player : openedPlayer = new(server, store, guid);

    /// <summary>Keeps what a command has changed.</summary>
    internal void Save()
    {
        player?.Save();
        openedPlayer?.Save();
        openedPlayer = null;
    }

    internal void DiscardChanges()
    {
        player?.DiscardChanges();
        openedPlayer = null;
    }
}
