using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// A table of the game. If its name ends with "_", there is one for each language, and the player's language is
/// appended.
/// </summary>
public abstract class GameTable(string name)
{
    public string Name => name.EndsWith('_') ? name + TableSource.Language : name;
    public bool IsLoaded { get; private protected set; }
    public abstract int RowCount { get; }

    internal abstract void Load(GroupFiles files);

    /// <summary>Converts the CSV form of the table to the file of a stored table.</summary>
    public abstract byte[] Encode(byte[] text);
}

/// <summary>A table whose rows have no key.</summary>
public class GameTable<TRow>(string name) : GameTable(name)
    where TRow : class, new()
{
    /// <summary>All rows in the order of the table. Empty until the table is loaded.</summary>
    public IReadOnlyList<TRow> Rows { get; private set; } = [];

    public override int RowCount => Rows.Count;

    /// <summary>Rows for which the filter returns false are removed after loading.</summary>
    public Predicate<TRow>? RowFilter { get; init; }

    /// <summary>Creates an error about a row. The message names the row by its first column.</summary>
    public TableException CreateRowException(TRow row, string message)
    {
        var key = RecordFormat<TRow>.Instance.Cells.First();
        return new(Name, $"{key.Title} {key.Get(row)}: {message}");
    }

    public override byte[] Encode(byte[] text)
    {
        var rows = AddTableNameToErrors(() => new CsvSerializer<TRow>().Deserialize(text));
        var binaryForm = new BufferStream();
        BinSerializer.SerializeList(binaryForm, rows);
        return BCCFileWriter.Write(binaryForm.Bytes.AsSpan(..binaryForm.Length), text);
    }

    internal override void Load(GroupFiles files)
    {
        var bytes = files.Read(Name, out bool isStored) ?? throw new TableException(Name, "the table is missing");
        var rows = AddTableNameToErrors(() =>
            isStored ? ReadStoredTable(bytes) : new CsvSerializer<TRow>().Deserialize(bytes)
        );
        SetRows(rows);
        IsLoaded = true;
    }

    List<TRow> AddTableNameToErrors(Func<List<TRow>> read)
    {
        try
        {
            return read();
        }
        catch (Exception error)
        {
            throw new TableException(Name, error.Message, error);
        }
    }

    private protected virtual void SetRows(List<TRow> rows)
    {
        if (RowFilter != null)
            rows.RemoveAll(row => !RowFilter(row));
        Rows = rows;
    }

    List<TRow> ReadStoredTable(byte[] file)
    {
        var container = new BCCFile(file, 0, file.Length);
        return ReadBinaryForm(container.GetChunk(0)) ?? ReadCsvForm(container.GetChunk(1));
    }

    List<TRow>? ReadBinaryForm(BCCChunk chunk)
    {
        try
        {
            chunk.Initialize();
            if (BinSerializer.DeserializeList<TRow>(chunk.Stream!) is { } rows)
                return rows;
            Debug.Log($"{Name}: Fallback to csv");
        }
        catch (Exception error)
        {
            Debug.LogWarning($"{Name}: Fallback to csv. {error.Message}");
        }
        finally
        {
            chunk.Wipe();
        }
        return null;
    }

    static List<TRow> ReadCsvForm(BCCChunk chunk)
    {
        chunk.Initialize();
        var rows = new CsvSerializer<TRow>().Deserialize(chunk.Stream!.Remaining);
        chunk.Wipe();
        return rows;
    }
}

/// <summary>What happens if several rows of a table have the same key.</summary>
public enum DuplicateKeys
{
    /// <summary>Loading the table fails.</summary>
    Fail,

    KeepFirst,
    KeepLast,
}

/// <summary>A table whose rows are found by a key.</summary>
public class GameTable<TKey, TRow>(
    string name,
    Func<TRow, TKey> getKey,
    DuplicateKeys duplicateKeys = DuplicateKeys.Fail
) : GameTable<TRow>(name)
    where TKey : notnull
    where TRow : class, new()
{
    Dictionary<TKey, TRow> rowByKey = [];

    /// <summary>
    /// Format of the error that is logged for each row whose key an earlier row has, such as "The key {0} comes twice".
    /// Nothing is logged if it is null.
    /// </summary>
    public string? DuplicateKeyMessage { get; init; }

    /// <summary>The rows by key, in the order in which the keys first occur.</summary>
    public IReadOnlyDictionary<TKey, TRow> ByKey => rowByKey;

    /// <summary>Returns the row with the key, or null if there is none.</summary>
    public TRow? Find(TKey key) => rowByKey.GetValueOrDefault(key);

    /// <summary>
    /// Adds rows for keys that this table lacks, such as texts that exist only in another language. They can only be
    /// found by key: <see cref="GameTable{TRow}.Rows"/> doesn't change.
    /// </summary>
    public void AddMissingRows(IEnumerable<TRow> newRows)
    {
        foreach (var row in newRows)
            rowByKey.TryAdd(getKey(row), row);
    }

    private protected override void SetRows(List<TRow> rows)
    {
        base.SetRows(rows);
        rowByKey = new(rows.Count);
        foreach (var row in rows)
        {
            if (rowByKey.TryAdd(getKey(row), row))
                continue;
            if (DuplicateKeyMessage != null)
                Debug.LogErrorFormat(DuplicateKeyMessage, getKey(row));
            if (duplicateKeys == DuplicateKeys.KeepLast)
                rowByKey[getKey(row)] = row;
            else if (duplicateKeys == DuplicateKeys.Fail)
                throw CreateRowException(row, $"another row has the key {getKey(row)}");
        }
    }
}
