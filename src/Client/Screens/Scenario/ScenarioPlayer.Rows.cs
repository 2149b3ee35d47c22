using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Executes the rows of a script, one after another.
partial class ScenarioPlayer
{
    /// <summary>Whether rows are skipped until the end of the current part.</summary>
    bool isSkipping;

    int rowIndex;

    /// <summary>Raised with the index of a row before it is executed.</summary>
    public event Action<int>? PreActionEverySequence;

    /// <summary>Raised with the index of a row after it was executed.</summary>
    public event Action<int>? PostActionEverySequence;

    IEnumerator<object?> PlayRows()
    {
        var rows = ScenarioMapper.GetSequenceInfoList();
        for (rowIndex = 0; rowIndex < rows.Count && !isOver; rowIndex++)
        {
            var row = rows[rowIndex];
            // The script stays open here until other code ends it.
            if (row.Action == "BREAK")
                yield break;
            if (isSkipping && row.Action == "HIDE_AND_DESTROY_BACKGROUND")
            {
                // The removal of the background ends the skipped part.
                isSkipping = false;
                Close();
            }
            // Rows that remove objects are always executed.
            if (isSkipping && row.Action != "UNLOAD_PREFAB")
                continue;
            PreActionEverySequence?.Invoke(rowIndex);
            var routine = PlaySequence(row);
            // Polled, because waiting for the routine itself would also stop the script if the routine is stopped.
            if (routine is { IsDone: false })
                yield return Wait.Until(() => routine.IsDone);
            if (routine?.Error is { } error)
                LogWarning($"{row.Action} failed: {error.Message}");
            PostActionEverySequence?.Invoke(rowIndex);
            if (IsShowCancelPopup)
                yield return Wait.While(() => IsShowCancelPopup);
        }
        if (!isOver)
            yield return EndPlayTalkSequence();
    }

    /// <summary>Executes a row, and returns the routine for which the script has to wait, or null.</summary>
    public Routine? PlaySequence(SequenceInfo row)
    {
        if (row.Action.StartsWith('#'))
            return null;
        Debug.Log($"**SEQ: {row.Action}");
        try
        {
            if (!SequenceActions.Names.Contains(row.Action))
                LogWarning($"***SEQ: Unknown action {row.Action}");
            else if (SequenceActions.Start(this, row) is { } steps)
                return Run(steps);
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            LogWarning($"{row.Action} failed: {error.Message}");
        }
        return null;
    }

    /// <summary>
    /// Logs a warning with the number of the current row in the script's file, where the first row contains the column
    /// titles.
    /// </summary>
    void LogWarning(string warning) => Debug.LogWarning($"{warning} ({scriptName}, row {rowIndex + 2})");
}
