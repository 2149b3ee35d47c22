using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Runs the rows of a script, one after another.
partial class ScenarioPlayer
{
    /// <summary>The rows up to the end of this part are passed over.</summary>
    bool isSkipping;

    int rowIndex;

    /// <summary>Called with the index of a row before and after it runs.</summary>
    public event Action<int>? PreActionEverySequence,
        PostActionEverySequence;

    IEnumerator<object?> PlayRows()
    {
        var rows = ScenarioMapper.GetSequenceInfoList();
        for (rowIndex = 0; rowIndex < rows.Count && !isOver; rowIndex++)
        {
            var row = rows[rowIndex];
            if (row.Action == "BREAK")
                yield break; // all stays as it is, until somebody ends it
            if (isSkipping && ShouldSkip(row))
                continue;
            PreActionEverySequence?.Invoke(rowIndex);
            var routine = PlaySequence(row);
            if (routine is { IsDone: false })
                yield return Wait.Until(() => routine.IsDone); // one that is stopped doesn't take the script along
            if (routine?.Error is { } error)
                LogWarning($"{row.Action} failed: {error.Message}");
            PostActionEverySequence?.Invoke(rowIndex);
            if (IsShowCancelPopup)
                yield return Wait.While(() => IsShowCancelPopup);
        }
        if (!isOver)
            yield return EndPlayTalkSequence();
    }

    /// <summary>Things still go in a part that is skipped, and its backdrop's end is the end of it.</summary>
    bool ShouldSkip(SequenceInfo row)
    {
        if (row.Action == "HIDE_AND_DESTROY_BACKGROUND")
        {
            isSkipping = false;
            Close();
            return false;
        }
        return row.Action != "UNLOAD_PREFAB";
    }

    /// <summary>Does what a row asks for, and answers what the script has to wait for.</summary>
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

    /// <summary>Names the row in the log, as the script's file counts it: the first holds the titles.</summary>
    void LogWarning(string warning) => Debug.LogWarning($"{warning} ({scriptName}, row {rowIndex + 2})");
}
