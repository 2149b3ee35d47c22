namespace Velmora.Data;

/// <summary>The scripts of stories, lessons and talks, each loaded when it begins. A script begun within another gives way to it at its end.</summary>
public sealed partial class ScenarioTableManager(string rootPath, string rootFile) : TableManager(rootPath)
{
    readonly GameTable<int, ScenarioInfo> root = new($"{rootPath}/{rootFile}", row => row.ScenarioNo);

    public override IEnumerable<GameTable[]> Waves() => [[root]];

    public ScenarioInfo? GetScenarioInfo(string resKey) => null;

    /// <summary>Loads the steps and the lines of a script; the two below load one of them.</summary>
    public IEnumerator<object?> LoadScenario(string resKey) => Loading([]);

    public IEnumerator<object?> CR_LoadSequence(string resKey) => Loading([]);
    public IEnumerator<object?> CR_LoadTalk(string resKey) => Loading([]);

    public IReadOnlyList<SequenceInfo> GetSequenceInfoList() => [];

    /// <summary>By the keys that steps name them by.</summary>
    public IReadOnlyDictionary<int, TalkInfo> GetTalkInfoList() => new Dictionary<int, TalkInfo>();

    public void UnloadScenario() { }
}
