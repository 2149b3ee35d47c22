/*
 * Holds the judgement counts and the longest combo of one play and expresses them as percentages
 * of the total note count. The values come from a finished play through the constructors, or
 * arrive during a song through the setters, as in QuestFeature. The count setters just store their
 * value, so CalcTotal and then CalcAllJudgmentPercent must run afterwards, in that order, because
 * the second divides by the sum that the first one makes. SetCurrentCombo refreshes its own
 * percentage at once, with the total known at that moment.
 */
namespace Velmora;

/// <summary>Counts the notes of a play by judgement and calculates their percentages.</summary>
public sealed class JudgmentResultProcessor
{
    const string PercentFormat = "{0:N0}%";

    public JudgmentResultProcessor() { }

    public JudgmentResultProcessor(IFinishedPlay play)
        : this(play.AwesomePerfectCount, play.AwesomeCount, play.GoodCount, play.BreakCount, play.MaxCombo) { }

    public JudgmentResultProcessor(uint perfectPlus, uint perfect, uint good, uint miss, uint maxCombo)
    {
        PerfectPlusCount = perfectPlus;
        PerfectCount = perfect;
        GoodCount = good;
        MissCount = miss;
        MaxComboCount = maxCombo;
        CalcTotal();
        CalcAllJudgmentPercent();
        CalcMaxComboPercent();
    }

    public uint TotalNoteCount { get; private set; }
    public uint PerfectPlusCount { get; private set; }
    public uint PerfectCount { get; private set; }
    public uint GoodCount { get; private set; }
    public uint MissCount { get; private set; }
    public uint MaxComboCount { get; private set; }

    // Percentages from 0 to 100.
    public float PerfectPlusPercentF { get; private set; }
    public float PerfectPercentF { get; private set; }
    public float GoodPercentF { get; private set; }
    public float MissPercentF { get; private set; }
    public float MaxComboPercentF { get; private set; }

    /// <summary>
    /// The cast cuts off the fraction instead of rounding: 199 of 200 notes is 99.5 and becomes 99,
    /// not 100. The whole numbers can therefore add up to less than 100.
    /// </summary>
    public int PerfectPlusPercent => (int)PerfectPlusPercentF;
    public int PerfectPercent => (int)PerfectPercentF;
    public int GoodPercent => (int)GoodPercentF;
    public int MissPercent => (int)MissPercentF;
    public int MaxComboPercent => (int)MaxComboPercentF;

    /// <summary>
    /// The text is built from the whole number, because the format itself would round a value such
    /// as 99.7 up to 100.
    /// </summary>
    public string PerfectPlusPercentS => string.Format(PercentFormat, PerfectPlusPercent);
    public string PerfectPercentS => string.Format(PercentFormat, PerfectPercent);
    public string GoodPercentS => string.Format(PercentFormat, GoodPercent);
    public string MissPercentS => string.Format(PercentFormat, MissPercent);
    public string MaxComboPercentS => string.Format(PercentFormat, MaxComboPercent);

    public void Reset()
    {
        TotalNoteCount = PerfectPlusCount = PerfectCount = GoodCount = MissCount = MaxComboCount = 0;
        PerfectPlusPercentF = PerfectPercentF = GoodPercentF = MissPercentF = MaxComboPercentF = 0;
    }

    public void SetPerfectPlus(uint count) => PerfectPlusCount = count;

    public void SetPerfect(uint count) => PerfectCount = count;

    public void SetGood(uint count) => GoodCount = count;

    public void SetMiss(uint count) => MissCount = count;

    public void SetTotal(uint count) => TotalNoteCount = count;

    /// <summary>Updates the longest combo with the current one.</summary>
    public void SetCurrentCombo(uint combo)
    {
        // A broken combo does not lower the maximum: after 60, a new combo of 5 leaves it at 60.
        MaxComboCount = Math.Max(MaxComboCount, combo);
        CalcMaxComboPercent();
    }

    public void CalcTotal() => TotalNoteCount = PerfectPlusCount + PerfectCount + GoodCount + MissCount;

    public void CalcAllJudgmentPercent()
    {
        // Without notes the division would give NaN, so the percentages keep their previous
        // values, which are 0 after Reset.
        if (TotalNoteCount == 0)
            return;
        PerfectPlusPercentF = ToPercent(PerfectPlusCount);
        PerfectPercentF = ToPercent(PerfectCount);
        GoodPercentF = ToPercent(GoodCount);
        MissPercentF = ToPercent(MissCount);
    }

    public void CalcMaxComboPercent()
    {
        if (TotalNoteCount > 0)
            MaxComboPercentF = ToPercent(MaxComboCount);
    }

    public override string ToString() =>
        $"""
            JudgmentResultProcessor ========================
            Perfect+ : {PerfectPlusCount} ({PerfectPlusPercentF})
            Perfect : {PerfectCount} ({PerfectPercentF})
            Good : {GoodCount} ({GoodPercentF})
            Miss : {MissCount} ({MissPercentF})
            Max Combo : {MaxComboCount} ({MaxComboPercentF})
            """;

    /// <summary>
    /// Multiplying by 100f first makes this a float division. With 1 of 4 notes it gives 25, where
    /// dividing the integers first would give 0.
    /// </summary>
    float ToPercent(uint count) => 100f * count / TotalNoteCount;
}
