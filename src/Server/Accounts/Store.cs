using System.Globalization;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Velmora.Server;

/// <summary>
/// The database, a file with one user at a time. Whatever stands in braces in a statement travels beside it as a value,
/// so that no text from outside can change what the statement does.
/// </summary>
public sealed class Store : IDisposable
{
    // A file of a later version is left alone.
    const int Version = 1;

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

    // Files of this version may lack these: what is looked up across accounts, and who has used a code, also when her
    // account is gone.
    const string SchemaAdditions = """
        CREATE INDEX IF NOT EXISTS kinds ON things (kind, id);
        CREATE TABLE IF NOT EXISTS used_codes (code INTEGER NOT NULL, guid INTEGER NOT NULL, PRIMARY KEY (code, guid)) STRICT, WITHOUT ROWID;
        INSERT INTO used_codes (code, guid) SELECT id, guid FROM things WHERE kind = 'used code';
        DELETE FROM things WHERE kind = 'used code';
        """;

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> statements = [];

    /// <summary>
    /// Opens the file, or begins it. A damaged one is an <see cref="InvalidDataException"/>, and stays as it is.
    /// </summary>
    public Store(string file)
    {
        connection = new(
            new SqliteConnectionStringBuilder
            {
                DataSource = file,
                Pooling = false,
                ForeignKeys = true,
            }.ToString()
        );
        try
        {
            connection.Open();
            Execute($"PRAGMA journal_mode = WAL");
            Execute($"PRAGMA synchronous = FULL"); // what was answered has reached the disk
            if (QueryValue<string>($"PRAGMA integrity_check(1)") != "ok")
                throw CreateDamagedException(file);
            Initialize(file);
        }
        catch (Exception error)
        {
            Dispose();
            if (
                error is SqliteException
                {
                    SqliteErrorCode: raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB or raw.SQLITE_ERROR
                }
            )
                throw CreateDamagedException(file);
            throw;
        }
    }

    /// <summary>How many rows the statement changed.</summary>
    public int Execute(FormattableString sql) => Bind(sql).ExecuteNonQuery();

    /// <summary>The first value of the first row; the type's default when there is none.</summary>
    public T? QueryValue<T>(FormattableString sql) =>
        Bind(sql).ExecuteScalar() is { } value and not DBNull ? (T)value : default;

    /// <summary>All rows, read at once.</summary>
    public List<T> Query<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        var rows = new List<T>();
        using var reader = Bind(sql).ExecuteReader();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    /// <summary>
    /// Between a step's begin and its end. A disk that is full ends it early, and everything is undone.
    /// </summary>
    public bool IsInTransaction => raw.sqlite3_get_autocommit(connection.Handle) == 0;

    /// <summary>Whatever changes until it is committed is kept together, or not at all.</summary>
    public Transaction BeginTransaction() => new(this, "BEGIN IMMEDIATE", "COMMIT", "ROLLBACK");

    /// <summary>The same for a part of it.</summary>
    public Transaction BeginSavepoint() =>
        new(this, "SAVEPOINT part", "RELEASE part", "ROLLBACK TO part; RELEASE part");

    public void Dispose()
    {
        foreach (var statement in statements.Values)
            statement.Dispose();
        connection.Dispose();
    }

    static InvalidDataException CreateDamagedException(string file) =>
        new($"The accounts in '{file}' are damaged. Put a copy of the file back, or move it away to begin anew.");

    void Initialize(string file)
    {
        long version = QueryValue<long>($"PRAGMA user_version");
        if (version is not (0 or Version))
            throw new InvalidDataException(
                $"The database '{file}' has version {version}, and this server knows version {Version}. Start the newer game, or move the file away to begin anew."
            );
        if (version == Version && QueryValue<long>($"SELECT count(*) FROM things WHERE NOT json_valid(value)") > 0)
            throw CreateDamagedException(file);

        using var script = BeginTransaction();
        foreach (
            var statement in $"{(version == 0 ? Schema : "")}{SchemaAdditions}".Split(
                ';',
                StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries
            )
        )
            Prepare(statement, 0).ExecuteNonQuery();
        // Written at every start: where that fails, no login could be kept.
        Prepare(string.Create(CultureInfo.InvariantCulture, $"PRAGMA user_version = {Version}"), 0).ExecuteNonQuery();
        script.Commit();
    }

    SqliteCommand Bind(FormattableString sql)
    {
        var command = Prepare(sql.Format, sql.ArgumentCount);
        for (int i = 0; i < sql.ArgumentCount; i++)
            command.Parameters[i].Value = sql.GetArgument(i) ?? DBNull.Value;
        return command;
    }

    SqliteCommand Prepare(string format, int count)
    {
        if (statements.TryGetValue(format, out var prepared))
            return prepared;
        var names = Enumerable.Range(0, count).Select(static i => $"$p{i}").ToArray();
        var command = connection.CreateCommand();
        command.CommandText = count > 0 ? string.Format(CultureInfo.InvariantCulture, format, names) : format;
        foreach (var name in names)
            command.Parameters.Add(new SqliteParameter(name, null));
        return statements[format] = command;
    }

    /// <summary>Changes that belong together. Without a commit they are undone.</summary>
    public sealed class Transaction : IDisposable
    {
        readonly Store store;
        readonly string commit;
        readonly string undo;
        readonly long changesBefore;

        bool isCommitted;

        internal Transaction(Store store, string begin, string commit, string undo)
        {
            (this.store, this.commit, this.undo) = (store, commit, undo);
            store.Prepare(begin, 0).ExecuteNonQuery();
            changesBefore = TotalChanges;
        }

        /// <summary>Something was written since it began.</summary>
        public bool HasChanges => TotalChanges > changesBefore;

        long TotalChanges => store.QueryValue<long>($"SELECT total_changes()");

        public void Commit()
        {
            store.Prepare(commit, 0).ExecuteNonQuery();
            isCommitted = true;
        }

        public void Dispose()
        {
            if (!isCommitted && store.IsInTransaction)
                store.Prepare(undo, 0).ExecuteNonQuery();
        }
    }
}
