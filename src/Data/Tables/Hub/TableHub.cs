using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Data;

/// <summary>Loads table groups one after the other.</summary>
public abstract class TableHub
{
    static readonly TimeSpan timePerFrame = TimeSpan.FromMilliseconds(40); // the player waits for them, and sees a picture that hardly moves

    Routine? loading;

    /// <summary>In the order in which they load: later ones look things up in earlier ones.</summary>
    public IReadOnlyList<TableManager> Groups { get; protected set; } = [];

    public bool IsOpen { get; private set; }
    public bool IsDone { get; private set; }

    /// <summary>How many tables are loaded.</summary>
    public int LoadCount { get; private set; }

    /// <summary>
    /// Loads all tables, a few in each frame, and calls back once: when all are there, or with the error that names the
    /// first one that can't be used.
    /// </summary>
    public void Open(Action? loadComplete = null, Action<Exception>? loadFailed = null)
    {
        if (IsOpen)
            throw new InvalidOperationException("already open TDM");
        (IsOpen, IsDone) = (true, false);
        loading = RoutineTaskManager.AddTask(LoadInFrames(loadComplete, loadFailed));
    }

    /// <summary>Loads all tables at once, for programs without frames.</summary>
    public void Load(TableSource source)
    {
        foreach (var _ in LoadTables(source)) { }
        IsOpen = IsDone = true;
    }

    /// <summary>Ends a load under way; it doesn't call back.</summary>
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
