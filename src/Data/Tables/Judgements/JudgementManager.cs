using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>What a play reads of one judgement. Skills may widen its window, in milliseconds to each side.</summary>
public interface IVLJudgement
{
    float Score { get; }
    int HpGauge { get; }
    float LeaderSkillGauge { get; }
    int MsTimeDelta { get; }

    void AddMsTimeDelta(int percent);
    void OverrideMsTimeDelta(int ms);
    void ResetMsTimeDelta();
}

/// <summary>
/// The judgements that hold in a play: the server's, which come before each play, else those that came with the
/// program.
/// </summary>
public sealed class JudgementManager : Singleton<JudgementManager>
{
    const string Folder = "Tables";

    IReadOnlyList<JudgementBase?> storedJudgementList = [];

    public int JUDGMENT_BREAK => 0;
    public int JUDGMENT_GOOD => 1;
    public int JUDGMENT_PERFECT => 2;
    public int JUDGMENT_PERFECTPLUS => 3;

    /// <summary>How many judgements a note can get; the two below are none.</summary>
    public int JUDGMENT_TOTAL => 4;

    public int JUDGMENT_SKIP => 9;
    public int JUDGMENT_NONE => 10;

    /// <summary>Each reset makes new ones, so that no play sees what a skill did in another.</summary>
    public IReadOnlyDictionary<int, IVLJudgement> Judgements { get; private set; } =
        new Dictionary<int, IVLJudgement>();

    IReadOnlyList<JudgementBase> BuiltInJudgements => field ??= ReadBuiltIn();

    public void InitJudgementData() => Judgements = CreateJudgements(BuiltInJudgements);

    /// <summary>Keeps the server's list for the next play.</summary>
    public void ReceiveWebResponse(IReadOnlyList<StageJudgement>? judgementList) =>
        storedJudgementList = judgementList ?? [];

    /// <summary>Called when a play opens.</summary>
    public void ResetInGameJudgement()
    {
        if (storedJudgementList is [{ } miss, { } good, { } perfect, { } perfectPlus, ..])
        {
            Judgements = CreateJudgements([miss, good, perfect, perfectPlus]);
            return;
        }
        Debug.LogWarning(
            $"The server sent {storedJudgementList.Count} judgements, and a play needs {JUDGMENT_TOTAL}: the built-in ones hold."
        );
        InitJudgementData();
    }

    Dictionary<int, IVLJudgement> CreateJudgements(IReadOnlyList<JudgementBase> rows) =>
        Enumerable
            .Range(0, JUDGMENT_TOTAL)
            .ToDictionary(static kind => kind, IVLJudgement (kind) => new JudgementData(rows[kind]));

    IReadOnlyList<JudgementBase> ReadBuiltIn()
    {
        var table = new GameTable<JudgementBase>($"{Folder}/judgement");
        if (!File.Exists($"{ContentFolders.BuiltIn}/{table.Name}{GroupFiles.CsvExtension}"))
            throw new FileNotFoundException("ERROR: Resources/tables/judgement.csv not found.");
        using var files = new TableSource(TableFormat.Csv, ContentFolders.BuiltIn).Open(Folder);
        table.Load(files);
        return table.RowCount >= JUDGMENT_TOTAL
            ? table.Rows
            : throw new TableException(table.Name, $"it has {table.RowCount} rows, and a play needs {JUDGMENT_TOTAL}");
    }

    /// <summary>One judgement in a play.</summary>
    sealed class JudgementData(JudgementBase row) : IVLJudgement
    {
        int currentMsTimeDelta = row.MsTimeDelta;
        float skillBonus;

        public float Score => row.Score;
        public int HpGauge => row.HpGauge;
        public float LeaderSkillGauge => row.LeaderSkillGauge;
        public int MsTimeDelta => currentMsTimeDelta + (int)skillBonus;

        public void AddMsTimeDelta(int percent) => skillBonus = percent * currentMsTimeDelta * 0.01f;

        public void OverrideMsTimeDelta(int ms) => currentMsTimeDelta = ms;

        public void ResetMsTimeDelta() => currentMsTimeDelta = row.MsTimeDelta;
    }
}
