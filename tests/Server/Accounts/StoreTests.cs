using System.Text;
using Microsoft.Data.Sqlite;
using Velmora.Server;

namespace Velmora.Tests;

public sealed class StoreTests : IDisposable
{
    readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void Values_cannot_become_part_of_a_statement()
    {
        using var store = new Store(folder.File("a.db"));
        const string name = "'); DROP TABLE accounts; --";

        store.Execute($"INSERT INTO accounts (owner, nickname) VALUES ({new byte[] { 1 }}, {name})");

        Assert.Equal(name, store.QueryValue<string>($"SELECT nickname FROM accounts WHERE nickname = {name}"));
        Assert.Null(store.QueryValue<string>($"SELECT nickname FROM accounts WHERE nickname = {"x' OR '1'='1"}"));
    }

    [Fact]
    public void Only_committed_changes_are_saved()
    {
        using (var store = new Store(folder.File("a.db")))
        {
            using (var transaction = store.BeginTransaction())
            {
                Assert.False(transaction.HasChanges);
                Add(store, 1);
                using (store.BeginSavepoint())
                    Add(store, 2);
                using (var part = store.BeginSavepoint())
                {
                    Add(store, 3);
                    part.Commit();
                }
                Assert.True(transaction.HasChanges);
                transaction.Commit();
            }
            using (store.BeginTransaction())
                Add(store, 4);
        }

        using var reopenedStore = new Store(folder.File("a.db"));
        Assert.Equal(
            [1, 3],
            reopenedStore.Query($"SELECT region FROM accounts ORDER BY region", static row => row.GetInt32(0))
        );
    }

    /// <summary>SQLite rolls back the whole transaction itself in this case.</summary>
    [Fact]
    public void A_full_disk_is_reported_and_nothing_is_saved()
    {
        using var store = new Store(folder.File("a.db"));
        store.Execute($"PRAGMA max_page_count = 1"); // SQLite raises this to the pages in use, so no more can be added.

        var error = Assert.Throws<SqliteException>(() =>
        {
            using var transaction = store.BeginTransaction();
            using var part = store.BeginSavepoint();
            for (int i = 0; i < 100; i++)
                store.Execute($"INSERT INTO accounts (owner) VALUES ({new byte[1000 + i]})");
        });

        Assert.Contains("full", error.Message);
        Assert.Equal(0, store.QueryValue<long>($"SELECT count(*) FROM accounts"));
    }

    /// <summary>Older versions stored used codes with the account and lost them when it was deleted.</summary>
    [Fact]
    public void Codes_that_were_used_in_an_older_version_stay_used()
    {
        using (var store = new Store(folder.File("a.db")))
        {
            Add(store, 1);
            store.Execute($"INSERT INTO things (guid, kind, id, value) VALUES (1, 'used code', 77, {"{}"})");
        }

        for (int start = 0; start < 2; start++)
        {
            using var store = new Store(folder.File("a.db"));
            Assert.Equal(
                [77],
                store.Query($"SELECT code FROM used_codes WHERE guid = 1", static row => row.GetInt32(0))
            );
            store.Execute($"DELETE FROM accounts");
        }
    }

    [Fact]
    public void A_database_of_a_later_version_is_rejected()
    {
        using (var store = new Store(folder.File("a.db")))
            store.Execute($"PRAGMA user_version = 7");

        Assert.Contains("version 7", Assert.Throws<InvalidDataException>(() => new Store(folder.File("a.db"))).Message);
    }

    /// <summary>SQLite opens such a file without an error, and only fails when the damaged part is read.</summary>
    [Theory]
    [InlineData("A record is cut off.", "{\"Level\":5}", "{\"Level\":5\0")]
    [InlineData("An index differs from its table.", "MINE", "YOUR")]
    public void A_damaged_database_is_rejected_and_not_changed(string damage, string before, string after)
    {
        using (var store = new Store(folder.File("a.db")))
        {
            store.Execute($"INSERT INTO accounts (owner) VALUES ({"MINE"u8.ToArray()})");
            store.Execute($"INSERT INTO things (guid, kind, id, value) VALUES (1, 'account', 0, {"{\"Level\":5}"})");
        }
        var bytes = File.ReadAllBytes(folder.File("a.db"));
        Encoding.ASCII.GetBytes(after).CopyTo(bytes.AsSpan(bytes.AsSpan().IndexOf(Encoding.ASCII.GetBytes(before))));
        File.WriteAllBytes(folder.File("a.db"), bytes);

        Assert.True(
            Assert
                .Throws<DamagedStoreException>(() => new Store(folder.File("a.db")))
                .Message.Contains("a.db' are damaged"),
            damage
        );
        Assert.Equal(bytes, File.ReadAllBytes(folder.File("a.db")));
    }

    static void Add(Store store, int number) =>
        store.Execute($"INSERT INTO accounts (owner, region) VALUES ({new[] { (byte)number }}, {number})");
}
