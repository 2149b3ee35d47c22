namespace Velmora.Server;

/// <summary>The number of a code that opens this account on another device, once.</summary>
public sealed class TransferKey : IAccountRecord
{
    static string IAccountRecord.Kind => "transfer key";
    public long Id { get; set; }
    public DateTime End { get; set; }
}

/// <summary>The code under which another edition knows the player.</summary>
public sealed class MigrationCode : IAccountRecord
{
    static string IAccountRecord.Kind => "migration code";
    long IAccountRecord.Id => 0;
    public string Code { get; set; } = "";
}

/// <summary>An account that the player had before this one took its place.</summary>
public sealed class FormerAccount : IAccountRecord
{
    static string IAccountRecord.Kind => "former account";
    public long Id { get; set; }
}

// Codes, and the ways by which accounts come and go.
partial class Player
{
    const string CodeMailTitle = "_coupon_reward";

    static readonly TimeSpan transferCodeLifetime = TimeSpan.FromDays(7);

    /// <summary>Sends the gifts of a code to the mailbox. A refusal tells why there are none.</summary>
    public List<Reward> RedeemCode(CodeKind kind, string code)
    {
        var rows = GameData
            .Codes.Where(row => row.Kind == kind && row.Code.Equals(code.Trim(), StringComparison.OrdinalIgnoreCase))
            .ToList();
        if (rows is not [var first, ..])
            throw new Refusal(Refusal.UnknownCoupon, "There is no such code.");
        long number = Codes.GetNumber($"{kind} {first.Code}");
        var users = store.Query($"SELECT guid FROM used_codes WHERE code = {number}", static row => row.GetInt32(0));
        if (users.Contains(guid))
            throw new Refusal(Refusal.UsedCoupon, "The player has used this code.");
        if (Now.Date > ToDate(first.LastDay))
            throw new Refusal(Refusal.ExpiredCoupon, "The code's time is over.");
        if (first.Uses > 0 && users.Count >= first.Uses)
            throw new Refusal(Refusal.ExhaustedCoupon, "The code has been used as often as it can be.");
        store.Execute($"INSERT INTO used_codes (code, guid) VALUES ({number}, {guid})");
        foreach (var row in rows)
            SendMail(row.Type, row.Id, row.Value, CodeMailTitle);
        return [.. rows.Select(row => CreateReward(row.Type, row.Id, row.Value))];

        static DateTime ToDate(int digits) => new(digits / 10000, digits / 100 % 100, digits % 100);
    }

    /// <summary>A new one each time: the server itself can't read the old one.</summary>
    public string CreateTransferCode()
    {
        string code = Codes.Create();
        foreach (var old in GetAll<TransferKey>())
            Remove<TransferKey>(old.Id);
        Put(new TransferKey { Id = Codes.GetNumber(code), End = Now + transferCodeLifetime });
        return code;
    }

    /// <summary>The other account that a transfer code opens.</summary>
    public Player FindByTransferCode(string code)
    {
        long number = Codes.GetNumber(code.Trim());
        int ownerId = (int)
            store.QueryValue<long>(
                $"SELECT guid FROM things WHERE kind = {"transfer key"} AND id = {number} AND guid <> {guid}"
            );
        var other = new Player(server, store, ownerId);
        return ownerId != 0 && other.Find<TransferKey>(number)!.End > Now
            ? other
            : throw new Refusal(Refusal.WrongTransferCode, "No account has this code.");
    }

    public string GetMigrationCode()
    {
        if (Find<MigrationCode>(0) is { } known)
            return known.Code;
        var created = new MigrationCode { Code = Codes.Create() };
        Put(created);
        return created.Code;
    }

    /// <summary>
    /// From now on the player's login opens the other account. Hers is kept, and whoever was in either has to log in
    /// anew.
    /// </summary>
    public void SwitchTo(Player other)
    {
        foreach (var key in other.GetAll<TransferKey>())
            other.Remove<TransferKey>(key.Id);
        store.Execute($"DELETE FROM things WHERE kind = {KindOf<FormerAccount>()} AND id = {other.Guid}"); // whoever has left it can't come back
        other.Put(new FormerAccount { Id = guid });
        Sessions.TransferLogin(store, guid, other.Guid);
        LogOut();
        other.LogOut();
    }

    /// <summary>Keeps one of the player's two accounts, and deletes the other.</summary>
    public void MergeAccounts(int keptId, int deletedId)
    {
        int keepsThis = keptId == guid ? deletedId : keptId;
        if (keptId == deletedId || keptId != guid && deletedId != guid || !Has<FormerAccount>(keepsThis))
            throw Refusal.Impossible("The accounts don't both belong to the player.");
        if (keptId != guid)
            Sessions.TransferLogin(store, guid, keptId);
        else
            Remove<FormerAccount>(deletedId);
        (deletedId == guid ? this : new Player(server, store, deletedId)).Delete();
        new Player(server, store, keptId).LogOut();
    }

    /// <summary>Nobody can do anything in it any more, not even in the same request.</summary>
    public bool IsDeleted { get; private set; }

    public void Delete()
    {
        IsDeleted = true;
        DiscardChanges(); // or its record would be kept once more
        LogOut();
        store.Execute($"DELETE FROM accounts WHERE guid = {guid}");
        store.Execute($"DELETE FROM things WHERE kind = {KindOf<Relation>()} AND id = {guid}"); // her friends have room for others
    }

    /// <summary>On every device.</summary>
    void LogOut()
    {
        Sessions.EndLogin(store, guid);
        server.Sockets.Schedule(TimeSpan.Zero, () => server.Sockets.Chat.Disconnect(guid));
    }
}
