using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// The values of one judgement during a song. <see cref="MsTimeDelta"/> is the largest deviation from a note's time in
/// either direction, in milliseconds. Skills can change it.
/// </summary>
public interface IVLJudgement
{
    float Score { get; }
    int HpGauge { get; }
    float LeaderSkillGauge { get; }
    int MsTimeDelta { get; }

    /// <summary>Widens the deviation by a percentage. Replaces an earlier percentage.</summary>
    void AddMsTimeDelta(int percent);

    void OverrideMsTimeDelta(int ms);

    /// <summary>Undoes <see cref="OverrideMsTimeDelta"/>, but not <see cref="AddMsTimeDelta"/>.</summary>
    void ResetMsTimeDelta();
}

/// <summary>
/// The judgements during a song. The server sends them before each song; if it doesn't, those that come with the
/// program are used.
/// </summary>
public sealed class JudgementManager : Singleton<JudgementManager>
{
    const string Folder = "Tables";

    IReadOnlyList<JudgementBase?> storedJudgementList = [];

    public int JUDGMENT_BREAK => 0;
    public int JUDGMENT_GOOD => 1;
    public int JUDGMENT_PERFECT => 2;
    public int JUDGMENT_PERFECTPLUS => 3;

    /// <summary>
    /// The number of judgements that a note can get. The two constants below stand for notes without a judgement.
    /// </summary>
    public int JUDGMENT_TOTAL => 4;

    public int JUDGMENT_SKIP => 9;
    public int JUDGMENT_NONE => 10;

    /// <summary>
    /// The judgements of the current song, by their constants. They are new objects for each song, so changes by skills
    /// don't last.
    /// </summary>
    public IReadOnlyDictionary<int, IVLJudgement> Judgements { get; private set; } =
        new Dictionary<int, IVLJudgement>();

    IReadOnlyList<JudgementBase> BuiltInJudgements => field ??= ReadBuiltIn();

    /// <summary>Uses the judgements that come with the program.</summary>
    public void InitJudgementData() => Judgements = CreateJudgements(BuiltInJudgements);

    /// <summary>Stores the judgements from the server for the next song.</summary>
    public void ReceiveWebResponse(IReadOnlyList<StageJudgement>? judgementList) =>
        storedJudgementList = judgementList ?? [];

    /// <summary>Resets the judgements. Called when a song starts.</summary>
    public void ResetInGameJudgement()
    {
        if (storedJudgementList is [{ } miss, { } good, { } perfect, { } perfectPlus, ..])
        {
            Judgements = CreateJudgements([miss, good, perfect, perfectPlus]);
            return;
        }
        Debug.LogWarning("The judgements from the server are missing or incomplete. Using the built-in ones.");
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

    /// <summary>The values of one judgement during a song.</summary>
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
