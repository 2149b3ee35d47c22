namespace Velmora.Server;

/// <summary>The number of a code that opens this account on another device, once.</summary>
public sealed class TransferKey : IThing
{
    static string IThing.Kind => "transfer key";
    public long Id { get; set; }
    public DateTime End { get; set; }
}

/// <summary>The code under which another edition knows the player.</summary>
public sealed class MigrationCode : IThing
{
    static string IThing.Kind => "migration code";
    long IThing.Id => 0;
    public string Code { get; set; } = "";
}

/// <summary>An account that the player had before this one took its place.</summary>
public sealed class FormerAccount : IThing
{
    static string IThing.Kind => "former account";
    public long Id { get; set; }
}

// Codes, and the ways by which accounts come and go.
partial class Player
{
    const string GiftTitle = "_coupon_reward";

    static readonly TimeSpan transferTime = TimeSpan.FromDays(7);

    /// <summary>Sends the gifts of a code to the mailbox. A refusal tells why there are none.</summary>
    public List<Reward> Redeem(CodeKind kind, string code)
    {
        var rows = World
            .Codes.Where(row => row.Kind == kind && row.Code.Equals(code.Trim(), StringComparison.OrdinalIgnoreCase))
            .ToList();
        if (rows is not [var first, ..])
            throw new Refusal(Refusal.UnknownCode, "There is no such code.");
        long number = Codes.NumberOf($"{kind} {first.Code}");
        var users = store.All($"SELECT guid FROM used_codes WHERE code = {number}", static row => row.GetInt32(0));
        if (users.Contains(guid))
            throw new Refusal(Refusal.UsedCode, "The player has used this code.");
        if (Now.Date > DateOf(first.LastDay))
            throw new Refusal(Refusal.LateCode, "The code's time is over.");
        if (first.Uses > 0 && users.Count >= first.Uses)
            throw new Refusal(Refusal.SpentCode, "The code has been used as often as it can be.");
        store.Execute($"INSERT INTO used_codes (code, guid) VALUES ({number}, {guid})");
        foreach (var row in rows)
            Send(row.Type, row.Id, row.Value, GiftTitle);
        return [.. rows.Select(row => Told(row.Type, row.Id, row.Value))];

        static DateTime DateOf(int day) => new(day / 10000, day / 100 % 100, day % 100);
    }

    /// <summary>A new one each time: the server itself can't read the old one.</summary>
    public string NewTransferCode()
    {
        string code = Codes.New();
        foreach (var old in All<TransferKey>())
            Remove<TransferKey>(old.Id);
        Put(new TransferKey { Id = Codes.NumberOf(code), End = Now + transferTime });
        return code;
    }

    /// <summary>The other account that a transfer code opens.</summary>
    public Player FindByTransferCode(string code)
    {
        long number = Codes.NumberOf(code.Trim());
        int owner = (int)
            store.One<long>(
                $"SELECT guid FROM things WHERE kind = {"transfer key"} AND id = {number} AND guid <> {guid}"
            );
        var other = new Player(server, store, owner);
        return owner != 0 && other.Find<TransferKey>(number)!.End > Now
            ? other
            : throw new Refusal(Refusal.WrongTransferCode, "No account has this code.");
    }

    public string OwnMigrationCode()
    {
        if (Find<MigrationCode>(0) is { } known)
            return known.Code;
        var made = new MigrationCode { Code = Codes.New() };
        Put(made);
        return made.Code;
    }

    /// <summary>
    /// From now on the player's login opens the other account. Hers is kept, and whoever was in either has to log in
    /// anew.
    /// </summary>
    public void MoveInto(Player other)
    {
        foreach (var key in other.All<TransferKey>())
            other.Remove<TransferKey>(key.Id);
        store.Execute($"DELETE FROM things WHERE kind = {KindOf<FormerAccount>()} AND id = {other.Guid}"); // whoever has left it can't come back
        other.Put(new FormerAccount { Id = guid });
        Sessions.HandOver(store, guid, other.Guid);
        LogOut();
        other.LogOut();
    }

    /// <summary>Keeps one of the player's two accounts, and deletes the other.</summary>
    public void Merge(int kept, int given)
    {
        int other = kept == guid ? given : kept;
        if (kept == given || kept != guid && given != guid || !Has<FormerAccount>(other))
            throw Refusal.Impossible("The accounts don't both belong to the player.");
        if (kept != guid)
            Sessions.HandOver(store, guid, kept);
        else
            Remove<FormerAccount>(given);
        (given == guid ? this : new Player(server, store, given)).Delete();
        new Player(server, store, kept).LogOut();
    }

    /// <summary>Nobody can do anything in it any more, not even in the same request.</summary>
    public bool IsGone { get; private set; }

    public void Delete()
    {
        IsGone = true;
        Forget(); // or its record would be kept once more
        LogOut();
        store.Execute($"DELETE FROM accounts WHERE guid = {guid}");
        store.Execute($"DELETE FROM things WHERE kind = {KindOf<Relation>()} AND id = {guid}"); // her friends have room for others
    }

    /// <summary>On every device.</summary>
    void LogOut()
    {
        Sessions.End(store, guid);
        server.Sockets.Later(TimeSpan.Zero, () => server.Sockets.Chat.Drop(guid));
    }
}
