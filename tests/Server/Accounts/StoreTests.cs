using System.Text;
using Microsoft.Data.Sqlite;
using Velmora.Server;

namespace Velmora.Tests;

public sealed class StoreTests : IDisposable
{
    readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    /// <summary>A text can't become a part of a statement.</summary>
    [Fact]
    public void ValuesStayValues()
    {
        using var store = new Store(folder.File("a.db"));
        const string name = "'); DROP TABLE accounts; --";

        store.Execute($"INSERT INTO accounts (owner, nickname) VALUES ({new byte[] { 1 }}, {name})");

        Assert.Equal(name, store.One<string>($"SELECT nickname FROM accounts WHERE nickname = {name}"));
        Assert.Null(store.One<string>($"SELECT nickname FROM accounts WHERE nickname = {"x' OR '1'='1"}"));
    }

    /// <summary>A part that isn't committed leaves the rest alone, and without the last commit nothing stays.</summary>
    [Fact]
    public void StepsAreKeptWholeOrNotAtAll()
    {
        using (var store = new Store(folder.File("a.db")))
        {
            using (var kept = store.Begin())
            {
                Assert.False(kept.Any);
                Add(store, 1);
                using (store.Part())
                    Add(store, 2);
                using (var part = store.Part())
                {
                    Add(store, 3);
                    part.Commit();
                }
                Assert.True(kept.Any);
                kept.Commit();
            }
            using (store.Begin())
                Add(store, 4);
        }

        using var again = new Store(folder.File("a.db"));
        Assert.Equal([1, 3], again.All($"SELECT region FROM accounts ORDER BY region", static row => row.GetInt32(0)));
    }

    /// <summary>SQLite itself has undone everything by then.</summary>
    [Fact]
    public void AFullDiskIsNamedAndNothingStays()
    {
        using var store = new Store(folder.File("a.db"));
        store.Execute($"PRAGMA max_page_count = 1"); // no more than there are

        var error = Assert.Throws<SqliteException>(() =>
        {
            using var whole = store.Begin();
            using var part = store.Part();
            for (int i = 0; i < 100; i++)
                store.Execute($"INSERT INTO accounts (owner) VALUES ({new byte[1000 + i]})");
        });

        Assert.Contains("full", error.Message);
        Assert.Equal(0, store.One<long>($"SELECT count(*) FROM accounts"));
    }

    /// <summary>They stood with the accounts once, and went with them.</summary>
    [Fact]
    public void UsedCodesOfAnOlderFileStayUsed()
    {
        using (var store = new Store(folder.File("a.db")))
        {
            Add(store, 1);
            store.Execute($"INSERT INTO things (guid, kind, id, value) VALUES (1, 'used code', 77, {"{}"})");
        }

        for (int start = 0; start < 2; start++)
        {
            using var store = new Store(folder.File("a.db"));
            Assert.Equal([77], store.All($"SELECT code FROM used_codes WHERE guid = 1", static row => row.GetInt32(0)));
            store.Execute($"DELETE FROM accounts");
        }
    }

    [Fact]
    public void AFileOfALaterVersionIsLeftAlone()
    {
        using (var store = new Store(folder.File("a.db")))
            store.Execute($"PRAGMA user_version = 7");

        Assert.Contains("version 7", Assert.Throws<InvalidDataException>(() => new Store(folder.File("a.db"))).Message);
    }

    /// <summary>SQLite itself opens such a file, and fails only when somebody reads what is gone.</summary>
    [Theory]
    [InlineData("the half of a record", "{\"Level\":5}", "{\"Level\":5\0")]
    [InlineData("a number that two places know", "MINE", "YOUR")]
    public void AFileDamagedInsideIsRefusedAndLeftAlone(string what, string before, string after)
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
                .Throws<InvalidDataException>(() => new Store(folder.File("a.db")))
                .Message.Contains("a.db' are damaged"),
            what
        );
        Assert.Equal(bytes, File.ReadAllBytes(folder.File("a.db")));
    }

    static void Add(Store store, int number) =>
        store.Execute($"INSERT INTO accounts (owner, region) VALUES ({new[] { (byte)number }}, {number})");
}
