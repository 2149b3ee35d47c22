using System.Diagnostics;

namespace Velmora.Data;

/// <summary>
/// Base class of the table groups. A group loads its tables, links their rows, and offers look-ups in them. Its name is
/// that of the folder and of the packs with its tables.
/// </summary>
/// <example><code>
/// readonly GameTable&lt;int, ThemeBase&gt; themes = new("Costume/vl2_bt_costume_theme", row => row.ThemeId);
/// readonly GameTable&lt;int, CostumeBase&gt; costumes = new("Costume/vl2_bt_costume", row => row.CostumeId);
///
/// public override IEnumerable&lt;GameTable[]&gt; GetLoadBatches()
/// {
///     yield return [themes, costumes];
///     foreach (var costume in costumes.Rows)
///         costume.ThemeBase = themes.Find(costume.ThemeId);
/// }
///
/// public CostumeBase? GetCostume(int id) => costumes.Find(id);
/// </code></example>
public abstract class TableManager(string name)
{
    // A small part of a frame, which also has to update and draw the screen.
    static readonly TimeSpan timePerFrame = TimeSpan.FromMilliseconds(4);

    public string Name => name;

    /// <summary>
    /// Returns the group's tables in the order in which they load, in batches. The tables of a batch are loaded when
    /// the method continues after its <c>yield return</c>, so the code there can link their rows.
    /// </summary>
    public abstract IEnumerable<GameTable[]> GetLoadBatches();

    /// <summary>Loads the whole group before it returns.</summary>
    public void Load(TableSource source)
    {
        foreach (var _ in LoadTables(GetLoadBatches(), source)) { }
    }

    /// <summary>Loads a table that <see cref="GetLoadBatches"/> doesn't contain, before it returns.</summary>
    protected void LoadImmediately(GameTable table)
    {
        GameTable[] batch = [table];
        foreach (var _ in LoadTables([batch], TableSource.Current)) { }
    }

    /// <summary>
    /// Returns a routine that loads tables of the group, spread over several frames. The routine fails if a table can't
    /// be loaded.
    /// </summary>
    protected IEnumerator<object?> LoadInFrames(IEnumerable<GameTable[]> batches) =>
        SpreadOverFrames(LoadTables(batches, TableSource.Current), timePerFrame);

    /// <summary>
    /// Returns a routine that loads only the first batch of the group and executes the code that follows it.
    /// </summary>
    public IEnumerator<object?> LoadFirstBatch() => LoadFirstBatch(TableSource.Current);

    internal IEnumerator<object?> LoadFirstBatch(TableSource source) =>
        SpreadOverFrames(LoadTables(GetFirstBatch(), source), timePerFrame);

    /// <summary>
    /// Returns a routine that executes the steps and continues in the next frame whenever they have taken longer than
    /// the limit.
    /// </summary>
    internal static IEnumerator<object?> SpreadOverFrames(IEnumerable<GameTable> steps, TimeSpan timeLimit)
    {
        long start = Stopwatch.GetTimestamp();
        foreach (var _ in steps)
        {
            if (Stopwatch.GetElapsedTime(start) < timeLimit)
                continue;
            yield return null;
            start = Stopwatch.GetTimestamp();
        }
    }

    /// <summary>
    /// Loads tables one after another and returns each when it is loaded. The files of the group are open in the
    /// meantime.
    /// </summary>
    internal IEnumerable<GameTable> LoadTables(IEnumerable<GameTable[]> batches, TableSource source)
    {
        using var files = source.Open(name);
        foreach (var batch in batches)
        foreach (var table in batch)
        {
            table.Load(files);
            yield return table;
        }
    }

    IEnumerable<GameTable[]> GetFirstBatch()
    {
        using var batches = GetLoadBatches().GetEnumerator();
        if (!batches.MoveNext())
            yield break;
        yield return batches.Current;
        batches.MoveNext();
    }
}
