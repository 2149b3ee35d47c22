using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// A code with which the player can open this account on another device, once. Only a hash of the code is stored, as
/// the ID.
/// </summary>
public sealed class TransferKey : IAccountRecord
{
    static string IAccountRecord.Kind => "transfer key";
    public long Id { get; set; }
    public DateTime End { get; set; }
}

/// <summary>The code that identifies the player in another edition of the game.</summary>
public sealed class MigrationCode : IAccountRecord
{
    static string IAccountRecord.Kind => "migration code";
    long IAccountRecord.Id => 0;
    public string Code { get; set; } = "";
}

/// <summary>
/// An account that the player used before switching to this one. The ID is that of the former account.
/// </summary>
public sealed class FormerAccount : IAccountRecord
{
    static string IAccountRecord.Kind => "former account";
    public long Id { get; set; }
}

// Gift codes and transfer codes; switching, merging and deleting accounts.
partial class Player
{
    const string CodeMailTitle = "_coupon_reward";

    static readonly TimeSpan transferCodeLifetime = TimeSpan.FromDays(7);

    /// <summary>Sends the rewards of a gift code to the mailbox and returns them.</summary>
    /// <exception cref="CommandException">The code is unknown, expired or used up.</exception>
    public List<Reward> RedeemCode(CodeKind kind, string code)
    {
        var rows = GameData
            .Codes.Where(row => row.Kind == kind && row.Code.Equals(code.Trim(), StringComparison.OrdinalIgnoreCase))
            .ToList();
        if (rows is not [var first, ..])
            throw new CommandException(ErrorCodes.UnknownCoupon, $"The code '{code}' doesn't exist.");
        long number = Codes.GetNumber($"{kind} {first.Code}");
        var users = store.Query($"SELECT guid FROM used_codes WHERE code = {number}", static row => row.GetInt32(0));
        if (users.Contains(guid))
            throw new CommandException(ErrorCodes.UsedCoupon, $"The player has already used the code '{code}'.");
        if (Now.Date > ToDate(first.LastDay))
            throw new CommandException(ErrorCodes.ExpiredCoupon, $"The code '{code}' has expired.");
        if (first.Uses > 0 && users.Count >= first.Uses)
            throw new CommandException(
                ErrorCodes.ExhaustedCoupon,
                $"The code '{code}' has been used {first.Uses} times, which is its limit."
            );
        store.Execute($"INSERT INTO used_codes (code, guid) VALUES ({number}, {guid})");
        foreach (var row in rows)
            SendMail(row.Type, row.Id, row.Value, CodeMailTitle);
        return [.. rows.Select(row => CreateReward(row.Type, row.Id, row.Value))];

        static DateTime ToDate(int digits) => new(digits / 10000, digits / 100 % 100, digits % 100);
    }

    /// <summary>
    /// Creates a transfer code, which replaces the previous one. A code can't be shown again, because only its hash is
    /// stored.
    /// </summary>
    public string CreateTransferCode()
    {
        string code = Codes.Create();
        foreach (var old in GetAll<TransferKey>())
            Remove<TransferKey>(old.Id);
        Put(new TransferKey { Id = Codes.GetNumber(code), End = Now + transferCodeLifetime });
        return code;
    }

    /// <summary>Returns the other account to which a transfer code belongs.</summary>
    /// <exception cref="CommandException">The code is unknown or expired.</exception>
    public Player FindByTransferCode(string code)
    {
        long number = Codes.GetNumber(code.Trim());
        long ownerId = store.QueryValue<long>(
            $"SELECT guid FROM things WHERE kind = {IAccountRecord.GetKind<TransferKey>()} AND id = {number} AND guid <> {guid}"
        );
        var other = new Player(server, store, (int)ownerId);
        return ownerId != 0 && other.Find<TransferKey>(number)!.End > Now
            ? other
            : throw new CommandException(ErrorCodes.WrongTransferCode, "The transfer code is unknown or has expired.");
    }

    /// <summary>Returns the player's migration code. It is created when it is first needed.</summary>
    public string GetMigrationCode()
    {
        if (Find<MigrationCode>(0) is { } known)
            return known.Code;
        var created = new MigrationCode { Code = Codes.Create() };
        Put(created);
        return created.Code;
    }

    /// <summary>
    /// Connects the player's login with another account. The current account is kept until the player merges the two.
    /// All devices that used either account have to log in again.
    /// </summary>
    public void SwitchTo(Player other)
    {
        foreach (var key in other.GetAll<TransferKey>())
            other.Remove<TransferKey>(key.Id);
        // A player who has switched from the other account to yet another one can no longer return to it.
        store.Execute(
            $"DELETE FROM things WHERE kind = {IAccountRecord.GetKind<FormerAccount>()} AND id = {other.Guid}"
        );
        other.Put(new FormerAccount { Id = guid });
        Sessions.TransferLogin(store, guid, other.Guid);
        LogOut();
        other.LogOut();
    }

    /// <summary>Keeps one of the player's two accounts and deletes the other.</summary>
    /// <param name="keptId">Account ID to keep.</param>
    /// <param name="deletedId">Account ID to delete.</param>
    public void MergeAccounts(int keptId, int deletedId)
    {
        bool keepsThis = keptId == guid;
        int otherId = keepsThis ? deletedId : keptId;
        bool isValid = keptId != deletedId && (keepsThis || deletedId == guid) && Has<FormerAccount>(otherId);
        if (!isValid)
            throw CommandException.InvalidRequest(
                $"The accounts {keptId} and {deletedId} don't both belong to the player."
            );
        if (keepsThis)
            Remove<FormerAccount>(deletedId);
        else
            Sessions.TransferLogin(store, guid, keptId);
        var deletedPlayer = keepsThis ? new Player(server, store, deletedId) : this;
        deletedPlayer.Delete();
        new Player(server, store, keptId).LogOut();
    }

    /// <summary>
    /// Whether the account was deleted. All further commands fail, including those of the same request.
    /// </summary>
    public bool IsDeleted { get; private set; }

    /// <summary>Deletes the account with all of its records.</summary>
    public void Delete()
    {
        IsDeleted = true;
        // Otherwise, the account's record would be saved again after the command.
        DiscardChanges();
        LogOut();
        store.Execute($"DELETE FROM accounts WHERE guid = {guid}");
        // The player no longer counts as a friend of others.
        store.Execute($"DELETE FROM things WHERE kind = {IAccountRecord.GetKind<Relation>()} AND id = {guid}");
    }

    /// <summary>Ends the login on all devices, and the connection to the chat.</summary>
    void LogOut()
    {
        Sessions.EndLogin(store, guid);
        server.Sockets.Post(() => server.Sockets.Chat.Disconnect(guid));
    }
}
