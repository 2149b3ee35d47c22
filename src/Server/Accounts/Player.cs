using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// An account with everything that belongs to it: what the player has, what missions count, and what the player does.
/// <see cref="Put"/> saves a record at once; changes to <see cref="Account"/> are saved after each command.
/// </summary>
public sealed partial class Player(GameServer server, Store store, int guid)
{
    Account? account;
    string savedAccount = "";

    public int Guid => guid;
    public GameServer Server => server;
    public DateTime Now { get; } = server.Now;
    public Account Account =>
        account ??=
            Find<Account>(0)
            ?? throw new InvalidDataException($"The database contains no data for the account {guid}.");

    GameData GameData => server.GameData;

    /// <summary>Returns a record by its ID, or null.</summary>
    public T? Find<T>(long id)
        where T : class, IAccountRecord =>
        store.QueryValue<string>($"SELECT value FROM things WHERE guid = {guid} AND kind = {T.Kind} AND id = {id}")
            is { } value
            ? Json.Read<T>(value)
            : null;

    /// <summary>Returns all records of a type, sorted by ID.</summary>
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

    /// <summary>Saves a record, if it has changed. Special improvements of a star are announced in the chat.</summary>
    public void Put<T>(T record)
        where T : class, IAccountRecord
    {
        if (
            record is Star star
            && Find<Star>(record.Id) is { } before
            && GameData.Tables.CharacterManager.GetCharacterBase(star.CharacterId) is { } row
        )
            AddNews(StarNews.FromImprovement(row, before, star));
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

    /// <summary>Saves the changes of a successful command to <see cref="Account"/> and its news for the chat.</summary>
    internal void Save()
    {
        savedNews.AddRange(pendingNews);
        pendingNews.Clear();
        if (account == null)
            return;
        var json = Json.Write(account);
        if (json == savedAccount)
            return;
        Put(account);
        savedAccount = json;
    }

    /// <summary>
    /// Discards the unsaved changes of a failed command. The account is loaded again when it is needed.
    /// </summary>
    internal void DiscardChanges()
    {
        account = null;
        savedAccount = "";
        pendingNews.Clear();
    }
}
