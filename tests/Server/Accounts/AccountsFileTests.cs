using System.Text;
using Microsoft.Extensions.Logging;
using Orrik.Foundation;
using Velmora.Server;

namespace Velmora.Tests;

public sealed class AccountsFileTests : IDisposable
{
    const int AccountCount = 500;

    readonly TestFolder folder = new();
    readonly RecordingLog log = new(LogLevel.Warning);

    string DatabaseFile => folder.File("accounts.db");
    string CopyFile => folder.File("accounts.db.copy");

    public void Dispose() => folder.Dispose();

    [Theory]
    [InlineData("header")]
    [InlineData("table")]
    [InlineData("index")]
    [InlineData("record")]
    [InlineData("journal")]
    [InlineData("truncated")]
    [InlineData("empty")]
    [InlineData("missing")]
    public void A_copy_replaces_damaged_accounts(string damage)
    {
        CreateAccounts();
        var copyTime = File.GetLastWriteTime(CopyFile);
        Damage(DatabaseFile, damage);
        var damagedBytes = damage == "missing" ? null : File.ReadAllBytes(DatabaseFile);

        // The player is told at each start until the first login.
        Assert.Equal(copyTime, OpenAndLogIn(logsIn: false));
        Assert.Equal(copyTime, OpenAndLogIn(logsIn: true));
        Assert.Null(OpenAndLogIn(logsIn: false));

        Assert.Equal(damagedBytes, FindDamagedFile() is { } damagedFile ? File.ReadAllBytes(damagedFile) : null);
        Assert.Single(log.Entries);

        DateTime? OpenAndLogIn(bool logsIn)
        {
            var file = new AccountsFile(DatabaseFile, log);
            using var store = file.Open();
            Assert.Equal(AccountCount, CountAccounts(store));
            if (logsIn)
                store.Execute($"UPDATE accounts SET token = randomblob(32) WHERE guid = 1");
            return file.RestoredFrom;
        }
    }

    [Fact]
    public void The_copy_contains_the_latest_session()
    {
        var file = new AccountsFile(DatabaseFile, log);
        var store = file.Open();
        int guid = Sessions.Login(store, "somebody").Guid;
        file.Close(store);
        Damage(DatabaseFile, "missing");

        using var restoredStore = new AccountsFile(DatabaseFile, log).Open();

        Assert.Equal(guid, Sessions.Login(restoredStore, "somebody").Guid);
    }

    [Fact]
    public void Accounts_that_are_damaged_during_a_session_do_not_replace_the_copy()
    {
        CreateAccounts();
        var copyTime = File.GetLastWriteTime(CopyFile);
        var file = new AccountsFile(DatabaseFile, log);
        var store = new Store(DatabaseFile);
        store.Execute($"UPDATE things SET value = 'x'");

        file.Close(store);

        Assert.Equal(copyTime, File.GetLastWriteTime(CopyFile));
    }

    /// <summary>The game must not begin anew without a word.</summary>
    [Fact]
    public void A_copy_without_accounts_replaces_nothing()
    {
        using (var store = new AccountsFile(DatabaseFile, log).Open())
            Sessions.Login(store, "somebody");
        Damage(DatabaseFile, "truncated");

        Assert.Throws<DamagedStoreException>(() => new AccountsFile(DatabaseFile, log).Open());
    }

    /// <summary>
    /// The server may restart while the game is running. The game must not go on with the data that it has loaded.
    /// </summary>
    [Fact]
    public void Players_have_to_log_in_again_after_a_copy_has_replaced_the_accounts()
    {
        Sessions.Keys keys;
        using (var store = new Store(DatabaseFile))
            keys = Sessions.Login(store, "somebody");
        using (var store = new AccountsFile(DatabaseFile, log).Open())
            Assert.True(Sessions.IsCurrentToken(store, keys.Token, keys.Guid));
        Damage(DatabaseFile, "missing");

        using var restoredStore = new AccountsFile(DatabaseFile, log).Open();

        Assert.False(Sessions.IsCurrentToken(restoredStore, keys.Token, keys.Guid));
        Assert.Equal(keys.Guid, Sessions.Login(restoredStore, "somebody").Guid);
    }

    [Fact]
    public void If_the_copy_is_damaged_too_both_files_stay_unchanged()
    {
        CreateAccounts();
        Damage(DatabaseFile, "table");
        Damage(CopyFile, "index");
        string[] files = [DatabaseFile, CopyFile];
        var bytes = files.Select(File.ReadAllBytes).ToArray();

        var error = Assert.Throws<DamagedStoreException>(() => new AccountsFile(DatabaseFile, log).Open());

        Assert.Contains($"their copy '{CopyFile}' is damaged, too", error.Message);
        Assert.Equal(bytes, files.Select(File.ReadAllBytes));
        Assert.Null(FindDamagedFile());
    }

    [Fact]
    public void If_no_copy_can_be_written_the_previous_one_stays()
    {
        CreateAccounts();
        var copy = File.ReadAllBytes(CopyFile);
        Directory.CreateDirectory(CopyFile + ".new"); // Nothing can be written there.

        using var store = new AccountsFile(DatabaseFile, log).Open();

        store.Execute($"DELETE FROM accounts");
        Assert.Equal(copy, File.ReadAllBytes(CopyFile));
        Assert.Contains("The accounts have no new copy", Assert.Single(log.Entries));
    }

    /// <summary>
    /// The accounts are so large that the server usually ends before it has written all of them. Either the previous or
    /// the new copy has to be complete.
    /// </summary>
    [Fact]
    public void A_server_that_ends_while_it_writes_the_copy_leaves_a_complete_one()
    {
        CreateAccounts();
        using (var store = new Store(DatabaseFile))
            store.Execute($"UPDATE accounts SET token = randomblob(100000)");

        using (var server = ServerProgram.Start($"--Data={folder.Path}"))
        {
            Assert.True(
                SpinWait.SpinUntil(() => new FileInfo(CopyFile + ".new") is { Exists: true, Length: > 0 }, 60_000)
            );
            server.Kill();
            server.WaitForExit();
        }

        File.Delete(DatabaseFile);
        using var restoredStore = new AccountsFile(DatabaseFile, log).Open();
        Assert.Equal(AccountCount, CountAccounts(restoredStore));
    }

    [Fact]
    public void Other_users_cannot_read_the_copy()
    {
        if (OperatingSystem.IsWindows())
            return;
        CreateAccounts();
        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(CopyFile));
    }

    /// <summary>Creates accounts that fill several pages of the database, and their copy.</summary>
    void CreateAccounts()
    {
        using (var store = new Store(DatabaseFile))
        {
            using var transaction = store.BeginTransaction();
            for (int i = 0; i < AccountCount; i++)
                store.Execute($"INSERT INTO accounts (owner, nickname) VALUES ({new byte[100 + i]}, {$"Player {i}."})");
            string account = Json.Write(new Account());
            store.Execute($"INSERT INTO things (guid, kind, id, value) VALUES (1, 'account', 0, {account})");
            transaction.Commit();
        }
        new AccountsFile(DatabaseFile, log).Open().Dispose();
    }

    static void Damage(string file, string damage)
    {
        const int headerLength = 100;
        var bytes = File.ReadAllBytes(file);
        // Each name is in the table and in the index of all names.
        int firstName = bytes.AsSpan().IndexOf("Player 250."u8);
        int lastName = bytes.AsSpan().LastIndexOf("Player 250."u8);
        switch (damage)
        {
            case "header":
                bytes.AsSpan(0, headerLength).Clear();
                break;
            case "table":
                bytes.AsSpan(Math.Min(firstName, lastName) & ~0xfff, 0x1000).Clear();
                break;
            case "index":
                Encoding.ASCII.GetBytes("Prayer").CopyTo(bytes.AsSpan(lastName));
                break;
            case "record":
                "O"u8.CopyTo(bytes.AsSpan(bytes.AsSpan().IndexOf("0001-01-01"u8)));
                break;
            case "journal":
                // At first, all tables are in the journal.
                using (new Store(file + ".first"))
                    bytes = File.ReadAllBytes(file + ".first");
                break;
            case "truncated":
                bytes = bytes[..(bytes.Length / 2)];
                break;
            case "empty":
                bytes = [];
                break;
        }
        File.Delete(file);
        if (damage != "missing")
            File.WriteAllBytes(file, bytes);
    }

    static long CountAccounts(Store store) => store.QueryValue<long>($"SELECT count(*) FROM accounts");

    string? FindDamagedFile() => Directory.GetFiles(folder.Path, "accounts.db.damaged-*").SingleOrDefault();
}
