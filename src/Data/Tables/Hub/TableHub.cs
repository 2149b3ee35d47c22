using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Data;

/// <summary>Loads table groups one after another.</summary>
public abstract class TableHub
{
    // Lowers the frame rate to about 25, which is enough for the almost still picture that the waiting player sees.
    static readonly TimeSpan timePerFrame = TimeSpan.FromMilliseconds(40);

    Routine? loading;

    /// <summary>
    /// The table groups in the order in which they load. A group can look up rows of earlier ones while it loads.
    /// </summary>
    public IReadOnlyList<TableManager> Groups { get; protected set; } = [];

    /// <summary>Whether the tables are loaded or being loaded.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Whether all tables are loaded.</summary>
    public bool IsDone { get; private set; }

    /// <summary>The number of tables that have been loaded so far.</summary>
    public int LoadCount { get; private set; }

    /// <summary>Loads all tables, a few in each frame.</summary>
    /// <param name="loadComplete">Called when all tables are loaded.</param>
    /// <param name="loadFailed">Called with the error if a table can't be loaded, which ends the loading.</param>
    /// <exception cref="InvalidOperationException">The tables are already loaded or being loaded.</exception>
    public void Open(Action? loadComplete = null, Action<Exception>? loadFailed = null)
    {
        if (IsOpen)
            throw new InvalidOperationException("already open TDM");
        IsOpen = true;
        IsDone = false;
        loading = RoutineTaskManager.AddTask(LoadInFrames(loadComplete, loadFailed));
    }

    /// <summary>Loads all tables before it returns, for programs without frames.</summary>
    public void Load(TableSource source)
    {
        foreach (var _ in LoadTables(source)) { }
        IsOpen = IsDone = true;
    }

    /// <summary>Stops loading without calling back, and allows another <see cref="Open"/>.</summary>
    public void Close()
    {
        RoutineTaskManager.RemoveTask(loading);
        loading = null;
        IsOpen = IsDone = false;
    }

    IEnumerator<object?> LoadInFrames(Action? loadComplete, Action<Exception>? loadFailed)
    {
        using var steps = TableManager.SpreadOverFrames(LoadTables(TableSource.Current), timePerFrame);
        while (true)
        {
            try
            {
                if (!steps.MoveNext())
                    break;
            }
            catch (Exception error)
            {
                IsOpen = false;
                if (loadFailed == null)
                    throw;
                Debug.LogException(error);
                loadFailed(error);
                yield break;
            }
            yield return null;
        }
        Debug.Log($"Loaded {LoadCount} datas");
        IsDone = true;
        loadComplete?.Invoke();
    }

    IEnumerable<GameTable> LoadTables(TableSource source)
    {
        LoadCount = 0;
        foreach (var group in Groups)
        foreach (var table in group.LoadTables(group.GetLoadBatches(), source))
        {
            LoadCount++;
            yield return table;
        }
    }
}
