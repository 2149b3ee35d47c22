using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// The scripts of stories, tutorials and conversations, which are loaded when they start. A script that starts within
/// another one is the current script until it is unloaded.
/// </summary>
public sealed class ScenarioTableManager(string rootPath, string rootFile) : TableManager(rootPath)
{
    readonly GameTable<int, ScenarioInfo> scripts = new($"{rootPath}/{rootFile}", static row => row.ScenarioNo);

    // The current script is on top. The stacks can differ in height, because some scripts are loaded without lines or
    // without steps.
    readonly Stack<GameTable<SequenceInfo>> sequences = [];
    readonly Stack<GameTable<int, TalkInfo>> talks = [];

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [scripts];
    }

    public ScenarioInfo? GetScenarioInfo(string resKey) =>
        scripts.Rows.FirstOrDefault(script => script.ResourceKey == resKey);

    /// <summary>Loads a script with its steps and its lines.</summary>
    public IEnumerator<object?> LoadScenario(string resKey) =>
        LoadInFrames(GetScriptBatches(CreateSequenceTable(resKey), CreateTalkTable(resKey)));

    /// <summary>Loads only the steps of a script.</summary>
    public IEnumerator<object?> CR_LoadSequence(string resKey) =>
        LoadInFrames(GetScriptBatches(CreateSequenceTable(resKey), null));

    /// <summary>Loads only the lines of a script.</summary>
    public IEnumerator<object?> CR_LoadTalk(string resKey) =>
        LoadInFrames(GetScriptBatches(null, CreateTalkTable(resKey)));

    /// <summary>Returns the steps of the current script.</summary>
    public IReadOnlyList<SequenceInfo> GetSequenceInfoList() =>
        sequences.TryPeek(out var sequence) ? sequence.Rows : [];

    /// <summary>Returns the lines of the current script by their keys, to which the steps refer.</summary>
    public IReadOnlyDictionary<int, TalkInfo> GetTalkInfoList() =>
        talks.TryPeek(out var talk) ? talk.ByKey : new Dictionary<int, TalkInfo>();

    /// <summary>Unloads the current script and returns to the one before it.</summary>
    public void UnloadScenario()
    {
        sequences.TryPop(out _);
        talks.TryPop(out _);
    }

    GameTable<SequenceInfo> CreateSequenceTable(string resKey) => new($"{Name}/Sequence/{resKey}_seq");

    GameTable<int, TalkInfo> CreateTalkTable(string resKey) =>
        new($"{Name}/Talk_{TableSource.Language}/{resKey}_script", static line => line.Key);

    // If the script can't be loaded, the current one stays as it is.
    IEnumerable<GameTable[]> GetScriptBatches(GameTable<SequenceInfo>? sequence, GameTable<int, TalkInfo>? talk)
    {
        GameTable?[] tables = [sequence, talk];
        yield return [.. tables.OfType<GameTable>()];
        if (sequence != null)
            sequences.Push(sequence);
        if (talk != null)
        {
            foreach (var line in talk.Rows)
                line.Context = line.Context.UnescapeNewLines();
            talks.Push(talk);
        }
    }
}
