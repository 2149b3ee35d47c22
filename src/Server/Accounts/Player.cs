using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>An account and all that belongs to it. Commands change what they read here, and put it back.</summary>
public sealed partial class Player(GameServer server, Store store, int guid)
{
    public int Guid => guid;
    public GameServer Server => server;
    public DateTime Now { get; } = server.Now;

    World World => server.World;

    public Account Account
    {
        get => field ??= Find<Account>(0) ?? throw new InvalidDataException($"The account {guid} has no record.");
        private set;
    }

    public void SaveAccount() => Put(Account);

    /// <summary>Reads anew what a refused command may have changed.</summary>
    internal void Forget() => Account = null!;

    public T? Find<T>(long id) where T : class, IThing =>
        store.One<string>($"SELECT value FROM things WHERE guid = {guid} AND kind = {T.Kind} AND id = {id}") is { } value ? Json.Read<T>(value) : null;

    public List<T> All<T>() where T : class, IThing =>
        store.All($"SELECT value FROM things WHERE guid = {guid} AND kind = {T.Kind} ORDER BY id", static row => Json.Read<T>(row.GetString(0))!);

    public bool Has<T>(long id) where T : class, IThing =>
        store.One<long>($"SELECT count(*) FROM things WHERE guid = {guid} AND kind = {T.Kind} AND id = {id}") > 0;

    public void Put<T>(T thing) where T : class, IThing =>
        store.Execute($"INSERT OR REPLACE INTO things (guid, kind, id, value) VALUES ({guid}, {T.Kind}, {thing.Id}, {Json.Write(thing)})");

    public void Remove<T>(long id) where T : class, IThing =>
        store.Execute($"DELETE FROM things WHERE guid = {guid} AND kind = {T.Kind} AND id = {id}");
}
