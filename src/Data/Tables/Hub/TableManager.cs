using System.Diagnostics;

namespace Velmora.Data;

/// <summary>A group of tables and its look-ups. The group's name is that of its folder and packs.</summary>
/// <example><code>
/// readonly GameTable&lt;int, ThemeBase&gt; themes = new("Costume/vl2_bt_costume_theme", row => row.ThemeId);
/// readonly GameTable&lt;int, CostumeBase&gt; costumes = new("Costume/vl2_bt_costume", row => row.CostumeId);
///
/// public override IEnumerable&lt;GameTable[]&gt; Waves()
/// {
///     yield return [themes, costumes];
///     foreach (var costume in costumes.Rows) costume.ThemeBase = themes.Find(costume.ThemeId);
/// }
///
/// public CostumeBase? GetCostume(int id) => costumes.Find(id);
/// </code></example>
public abstract class TableManager(string name)
{
    // A frame has to draw as well.
    static readonly TimeSpan timePerFrame = TimeSpan.FromMilliseconds(4);

    public string Name => name;

    /// <summary>
    /// The group's tables in waves, those that need others last. What stands behind a yield sees the tables of that
    /// wave loaded, and may link their rows.
    /// </summary>
    public abstract IEnumerable<GameTable[]> GetLoadBatches();

    /// <summary>Loads the whole group at once.</summary>
    public void Load(TableSource source)
    {
        foreach (var _ in LoadTables(GetLoadBatches(), source)) { }
    }

    /// <summary>Loads a table that no wave names, when it is wanted.</summary>
    protected void LoadImmediately(GameTable table)
    {
        foreach (
            var _ in LoadTables(
                [
                    [table],
                ],
                TableSource.Current
            )
        ) { }
    }

    /// <summary>
    /// A routine that loads tables of the group, all that <see cref="GetLoadBatches"/> names or others. An error in a table
    /// reaches whoever waits for it.
    /// </summary>
    protected IEnumerator<object?> LoadInFrames(IEnumerable<GameTable[]> batches) =>
        SpreadOverFrames(LoadTables(batches, TableSource.Current), timePerFrame);

    /// <summary>The same for the first wave alone, with what stands behind it.</summary>
    public IEnumerator<object?> LoadFirstBatch() => LoadFirstBatch(TableSource.Current);

    internal IEnumerator<object?> LoadFirstBatch(TableSource source) =>
        SpreadOverFrames(LoadTables(GetFirstBatch(), source), timePerFrame);

    /// <summary>Goes on in the next frame when the steps took long enough.</summary>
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

    /// <summary>Answers each table once it is loaded. The group's files are open meanwhile.</summary>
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
