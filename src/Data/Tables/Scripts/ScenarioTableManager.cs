using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// The scripts of stories, lessons and talks, each loaded when it begins. A script begun within another gives way to it
/// at its end.
/// </summary>
public sealed class ScenarioTableManager(string rootPath, string rootFile) : TableManager(rootPath)
{
    readonly GameTable<int, ScenarioInfo> scripts = new($"{rootPath}/{rootFile}", static row => row.ScenarioNo);

    // The current script is on top. Lessons have steps alone and talks lines alone, so that the two differ in height.
    readonly Stack<GameTable<SequenceInfo>> sequences = [];
    readonly Stack<GameTable<int, TalkInfo>> talks = [];

    public override IEnumerable<GameTable[]> GetLoadBatches() =>
        [
            [scripts],
        ];

    public ScenarioInfo? GetScenarioInfo(string resKey) =>
        scripts.Rows.FirstOrDefault(script => script.ResourceKey == resKey);

    /// <summary>Loads the steps and the lines of a script; the two below load one of them.</summary>
    public IEnumerator<object?> LoadScenario(string resKey) =>
        LoadInFrames(GetScriptBatches(CreateSequenceTable(resKey), CreateTalkTable(resKey)));

    public IEnumerator<object?> CR_LoadSequence(string resKey) =>
        LoadInFrames(GetScriptBatches(CreateSequenceTable(resKey), null));

    public IEnumerator<object?> CR_LoadTalk(string resKey) =>
        LoadInFrames(GetScriptBatches(null, CreateTalkTable(resKey)));

    public IReadOnlyList<SequenceInfo> GetSequenceInfoList() =>
        sequences.TryPeek(out var sequence) ? sequence.Rows : [];

    /// <summary>By the keys that steps name them by.</summary>
    public IReadOnlyDictionary<int, TalkInfo> GetTalkInfoList() =>
        talks.TryPeek(out var talk) ? talk.ByKey : new Dictionary<int, TalkInfo>();

    public void UnloadScenario()
    {
        sequences.TryPop(out _);
        talks.TryPop(out _);
    }

    GameTable<SequenceInfo> CreateSequenceTable(string resKey) => new($"{Name}/Sequence/{resKey}_seq");

    GameTable<int, TalkInfo> CreateTalkTable(string resKey) =>
        new($"{Name}/Talk_{TableSource.Language}/{resKey}_script", static line => line.Key);

    // A script that can't be read leaves the current one as it is.
    IEnumerable<GameTable[]> GetScriptBatches(GameTable<SequenceInfo>? sequence, GameTable<int, TalkInfo>? talk)
    {
        yield return [.. new GameTable?[] { sequence, talk }.OfType<GameTable>()];
        if (sequence != null)
            sequences.Push(sequence);
        if (talk == null)
            yield break;
        foreach (var line in talk.Rows)
            line.Context = line.Context.UnescapeNewLines();
        talks.Push(talk);
    }
}
