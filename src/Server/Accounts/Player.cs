using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// An account and all that belongs to it, in three steps that each call only those before: what the player has, what
/// missions count, and what she does. Things are kept as soon as they are put; the account itself is kept after each
/// command, by whoever runs it.
/// </summary>
public sealed partial class Player(GameServer server, Store store, int guid)
{
    Account? account;
    string written = "";

    public int Guid => guid;
    public GameServer Server => server;
    public DateTime Now { get; } = server.Now;
    public Account Account =>
        account ??= Find<Account>(0) ?? throw new InvalidDataException($"The account {guid} has no record.");

    World World => server.World;

    public T? Find<T>(long id)
        where T : class, IThing =>
        store.One<string>($"SELECT value FROM things WHERE guid = {guid} AND kind = {T.Kind} AND id = {id}")
            is { } value
            ? Json.Read<T>(value)
            : null;

    public List<T> All<T>()
        where T : class, IThing =>
        store.All(
            $"SELECT value FROM things WHERE guid = {guid} AND kind = {T.Kind} ORDER BY id",
            static row => Json.Read<T>(row.GetString(0))!
        );

    public bool Has<T>(long id)
        where T : class, IThing =>
        store.One<long>($"SELECT count(*) FROM things WHERE guid = {guid} AND kind = {T.Kind} AND id = {id}") > 0;

    /// <summary>Writes nothing when it is as it was.</summary>
    public void Put<T>(T thing)
        where T : class, IThing
    {
        if (
            thing is Star star
            && Find<Star>(thing.Id) is { } before
            && World.Tables.CharacterManager.GetCharacterBase(star.CharacterId) is { } row
        )
            Tell(StarNews.OfGrowth(row, before, star)); // however she has grown
        store.Execute(
            $"""
            INSERT INTO things (guid, kind, id, value) VALUES ({guid}, {T.Kind}, {thing.Id}, {Json.Write(thing)})
            ON CONFLICT (guid, kind, id) DO UPDATE SET value = excluded.value WHERE value <> excluded.value
            """
        );
    }

    public void Remove<T>(long id)
        where T : class, IThing =>
        store.Execute($"DELETE FROM things WHERE guid = {guid} AND kind = {T.Kind} AND id = {id}");

    /// <summary>Keeps what a command has changed.</summary>
    internal void Save()
    {
        kept.AddRange(fresh);
        fresh.Clear();
        if (account == null || Json.Write(account) is var text && text == written)
            return;
        Put(account);
        written = text;
    }

    /// <summary>Reads anew what a refused command may have changed.</summary>
    internal void Forget()
    {
        (account, written) = (null, "");
        fresh.Clear();
    }
}
