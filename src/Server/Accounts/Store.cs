using System.Globalization;
using Microsoft.Data.Sqlite;
using Orrik.Foundation;
using SQLitePCL;

namespace Velmora.Server;

/// <summary>
/// The SQLite database with all accounts. It must not be used by several threads at once. Values in the braces of a
/// statement are passed as parameters, so they can't change what the statement does.
/// </summary>
public sealed class Store : IDisposable
{
    // Databases with a later version are rejected and stay unchanged.
    const int Version = 1;

    /// <summary>SQLite's error code SQLITE_IOERR_CORRUPTFS: the disk can't read a part of the file.</summary>
    const int UnreadableDisk = 8458;

    // The table "things" contains the records of all accounts (see IAccountRecord) as JSON.
    const string Schema = """
        CREATE TABLE accounts (
            guid INTEGER PRIMARY KEY AUTOINCREMENT,
            owner BLOB NOT NULL UNIQUE,
            token BLOB UNIQUE,
            secret BLOB,
            nickname TEXT COLLATE NOCASE UNIQUE,
            region INTEGER NOT NULL DEFAULT 0) STRICT;
        CREATE INDEX regions ON accounts (region);
        CREATE TABLE things (
            guid INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            kind TEXT NOT NULL,
            id INTEGER NOT NULL,
            value TEXT NOT NULL,
            PRIMARY KEY (guid, kind, id)) STRICT, WITHOUT ROWID;
        CREATE TABLE replies (
            number INTEGER PRIMARY KEY AUTOINCREMENT,
            guid INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            nonce TEXT NOT NULL,
            fingerprint TEXT NOT NULL,
            reply TEXT NOT NULL,
            UNIQUE (guid, nonce)) STRICT;
        """;

    // Executed at every start, because older databases of this version lack these: an index for queries across all
    // accounts, and the table of used codes, whose rows remain when an account is deleted. The last two statements move
    // the used codes out of the records, where older versions of the server stored them.
    const string SchemaAdditions = """
        CREATE INDEX IF NOT EXISTS kinds ON things (kind, id);
        CREATE TABLE IF NOT EXISTS used_codes (
            code INTEGER NOT NULL,
            guid INTEGER NOT NULL,
            PRIMARY KEY (code, guid)) STRICT, WITHOUT ROWID;
        INSERT INTO used_codes (code, guid) SELECT id, guid FROM things WHERE kind = 'used code';
        DELETE FROM things WHERE kind = 'used code';
        """;

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> statements = [];

    /// <summary>Opens the database file or creates it.</summary>
    /// <param name="mustExist">Whether a file without tables is damaged. Otherwise, they are created.</param>
    /// <exception cref="DamagedStoreException">The file is damaged. It stays unchanged.</exception>
    /// <exception cref="InvalidDataException">The file has a later version. It stays unchanged.</exception>
    public Store(string file, bool mustExist = false)
    {
        connection = CreateConnection(file);
        try
        {
            connection.Open();
            Execute($"PRAGMA journal_mode = WAL");
            Execute($"PRAGMA synchronous = FULL");
            if (!IsFileIntact)
                throw CreateDamagedException(file);
            Initialize(file, mustExist);
        }
        catch (Exception error)
        {
            Dispose();
            if (error is SqliteException databaseError && IsDamage(databaseError))
                throw CreateDamagedException(file);
            throw;
        }
    }

    /// <summary>Whether SQLite and the server can read everything.</summary>
    public bool IsIntact => IsFileIntact && AreRecordsReadable;

    bool IsFileIntact => QueryValue<string>($"PRAGMA integrity_check(1)") == "ok";

    bool AreRecordsReadable =>
        Query(
                $"SELECT kind, value FROM things",
                static row => RecordCheck.IsReadable(row.GetString(0), row.GetString(1))
            )
            .TrueForAll(static isReadable => isReadable);

    /// <summary>
    /// Writes everything that was committed to another database file. Returns when it is safely on the disk.
    /// </summary>
    /// <param name="file">The file. It has to be empty.</param>
    public void CopyTo(string file)
    {
        using var copy = CreateConnection(file);
        copy.Open();
        connection.BackupDatabase(copy);
    }

    /// <summary>Executes a statement and returns the number of changed rows.</summary>
    public int Execute(FormattableString sql) => Bind(sql).ExecuteNonQuery();

    /// <summary>Returns the first value of the first row, or the default value of the type if there is none.</summary>
    public T? QueryValue<T>(FormattableString sql) =>
        Bind(sql).ExecuteScalar() is { } value and not DBNull ? (T)value : default;

    /// <summary>Returns all rows as a list.</summary>
    public List<T> Query<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        var rows = new List<T>();
        using var reader = Bind(sql).ExecuteReader();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    /// <summary>
    /// Whether a transaction is open. SQLite may end it early and undo all of its changes, for example when the disk is
    /// full.
    /// </summary>
    public bool IsInTransaction => raw.sqlite3_get_autocommit(connection.Handle) == 0;

    /// <summary>Starts a transaction.</summary>
    public Transaction BeginTransaction() => new(this, "BEGIN IMMEDIATE", "COMMIT", "ROLLBACK");

    /// <summary>Starts a part of the current transaction that can be undone alone.</summary>
    public Transaction BeginSavepoint() =>
        new(this, "SAVEPOINT part", "RELEASE part", "ROLLBACK TO part; RELEASE part");

    public void Dispose()
    {
        foreach (var statement in statements.Values)
            statement.Dispose();
        connection.Dispose();
    }

    /// <summary>Whether an error that occurred while opening the file means that the file is damaged.</summary>
    static bool IsDamage(SqliteException error) =>
        error.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB or raw.SQLITE_ERROR
        || error.SqliteExtendedErrorCode == UnreadableDisk;

    static SqliteConnection CreateConnection(string file) =>
        new(
            new SqliteConnectionStringBuilder
            {
                DataSource = file,
                Pooling = false,
                ForeignKeys = true,
            }.ToString()
        );

    static DamagedStoreException CreateDamagedException(string file) =>
        new($"The accounts in '{file}' are damaged. Put a copy of the file back, or move it away to begin anew.");

    void Initialize(string file, bool mustExist)
    {
        long version = QueryValue<long>($"PRAGMA user_version");
        if (version is not (0 or Version))
            throw new InvalidDataException(
                $"The database '{file}' has version {version}, and this server knows version {Version}. "
                    + "Start the newer game, or move the file away to begin anew."
            );
        if (version == 0 ? mustExist : !AreRecordsReadable)
            throw CreateDamagedException(file);

        var script = version == 0 ? Schema + SchemaAdditions : SchemaAdditions;
        var setup = script.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        using var transaction = BeginTransaction();
        foreach (var statement in setup)
            Prepare(statement).ExecuteNonQuery();
        // Written at every start, even if it doesn't change: a database that can't be written to fails here, not at the
        // first login.
        Prepare(string.Create(CultureInfo.InvariantCulture, $"PRAGMA user_version = {Version}")).ExecuteNonQuery();
        transaction.Commit();
    }

    SqliteCommand Bind(FormattableString sql)
    {
        var command = Prepare(sql.Format, sql.ArgumentCount);
        for (int i = 0; i < sql.ArgumentCount; i++)
            command.Parameters[i].Value = sql.GetArgument(i) ?? DBNull.Value;
        return command;
    }

    SqliteCommand Prepare(string format, int argumentCount = 0) =>
        statements.GetOrAdd(format, _ => CreateCommand(format, argumentCount));

    SqliteCommand CreateCommand(string format, int argumentCount)
    {
        var names = Enumerable.Range(0, argumentCount).Select(static i => $"$p{i}").ToArray();
        var command = connection.CreateCommand();
        command.CommandText = argumentCount > 0 ? string.Format(CultureInfo.InvariantCulture, format, names) : format;
        foreach (var name in names)
            command.Parameters.Add(new SqliteParameter(name, null));
        return command;
    }

    /// <summary>A transaction or a part of one. Its changes are undone if it is disposed without a commit.</summary>
    public sealed class Transaction : IDisposable
    {
        readonly Store store;
        readonly string commit;
        readonly string undo;
        readonly long changesBefore;

        bool isCommitted;

        internal Transaction(Store store, string begin, string commit, string undo)
        {
            this.store = store;
            this.commit = commit;
            this.undo = undo;
            store.Prepare(begin).ExecuteNonQuery();
            changesBefore = TotalChanges;
        }

        /// <summary>Whether anything was changed since the start.</summary>
        public bool HasChanges => TotalChanges > changesBefore;

        long TotalChanges => store.QueryValue<long>($"SELECT total_changes()");

        public void Commit()
        {
            store.Prepare(commit).ExecuteNonQuery();
            isCommitted = true;
        }

        public void Dispose()
        {
            if (!isCommitted && store.IsInTransaction)
                store.Prepare(undo).ExecuteNonQuery();
        }
    }
}
