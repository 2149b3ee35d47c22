using System.Text.Json;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// What a command can access while it runs: the server, the database and the player who is logged in.
/// </summary>
public sealed class Call(GameServer server, Store store, Player? player)
{
    Player? openedPlayer;

    public GameServer Server => server;
    public Store Store => store;

    /// <summary>The player who is logged in.</summary>
    /// <exception cref="CommandException">
    /// Nobody is logged in, or an earlier command of the request has deleted the account.
    /// </exception>
    public Player Player =>
        player is { IsDeleted: false }
            ? player
            : throw new CommandException(ErrorCodes.LoginRequired, "Nobody is logged in.");

    /// <summary>
    /// Returns the player who is logged in, after checking that the account ID in the command is theirs.
    /// </summary>
    internal Player RequirePlayer(JsonElement guid) =>
        guid.ValueKind == JsonValueKind.Number && guid.TryGetInt32(out int accountId) && accountId == Player.Guid
            ? Player
            : throw new CommandException(
                ErrorCodes.LoginRequired,
                $"The account ID in the command isn't that of the player {Player.Guid}, who is logged in."
            );

    /// <summary>Returns any account. For commands that run before a login.</summary>
    internal Player OpenAccount(int guid)
    {
        if (player?.Guid == guid)
            return player;
        openedPlayer = new(server, store, guid);
        return openedPlayer;
    }

    /// <summary>Saves the changes of a command.</summary>
    internal void Save()
    {
        player?.Save();
        openedPlayer?.Save();
        openedPlayer = null;
    }

    /// <summary>Discards the changes of a command that has failed.</summary>
    internal void DiscardChanges()
    {
        player?.DiscardChanges();
        openedPlayer = null;
    }
}
