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
    string savedAccount = "";

    public int Guid => guid;
    public GameServer Server => server;
    public DateTime Now { get; } = server.Now;
    public Account Account =>
        account ??= Find<Account>(0) ?? throw new InvalidDataException($"The account {guid} has no record.");

    GameData GameData => server.GameData;

    public T? Find<T>(long id)
        where T : class, IAccountRecord =>
        store.QueryValue<string>($"SELECT value FROM things WHERE guid = {guid} AND kind = {T.Kind} AND id = {id}")
            is { } value
            ? Json.Read<T>(value)
            : null;

    public List<T> GetAll<T>()
        where T : class, IAccountRecord =>
        store.Query(
            $"SELECT value FROM things WHERE guid = {guid} AND kind = {T.Kind} ORDER BY id",
            static row => Json.Read<T>(row.GetString(0))!
        );

    public bool Has<T>(long id)
        where T : class, IAccountRecord =>
        store.QueryValue<long>($"SELECT count(*) FROM things WHERE guid = {guid} AND kind = {T.Kind} AND id = {id}")
        > 0;

    /// <summary>Writes nothing when it is as it was.</summary>
    public void Put<T>(T record)
        where T : class, IAccountRecord
    {
        if (
            record is Star star
            && Find<Star>(record.Id) is { } before
            && GameData.Tables.CharacterManager.GetCharacterBase(star.CharacterId) is { } row
        )
            AddNews(StarNews.FromImprovement(row, before, star)); // however she has grown
        store.Execute(
            $"""
            INSERT INTO things (guid, kind, id, value) VALUES ({guid}, {T.Kind}, {record.Id}, {Json.Write(record)})
            ON CONFLICT (guid, kind, id) DO UPDATE SET value = excluded.value WHERE value <> excluded.value
            """
        );
    }

    public void Remove<T>(long id)
        where T : class, IAccountRecord =>
        store.Execute($"DELETE FROM things WHERE guid = {guid} AND kind = {T.Kind} AND id = {id}");

    /// <summary>Keeps what a command has changed.</summary>
    internal void Save()
    {
        savedNews.AddRange(pendingNews);
        pendingNews.Clear();
        if (account == null || Json.Write(account) is var text && text == savedAccount)
            return;
        Put(account);
        savedAccount = text;
    }

    /// <summary>Reads anew what a refused command may have changed.</summary>
    internal void DiscardChanges()
    {
        (account, savedAccount) = (null, "");
        pendingNews.Clear();
    }
}
