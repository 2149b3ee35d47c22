namespace Velmora.Data;

/// <summary>What a judgement is worth, and how exactly a note must be hit for it.</summary>
public sealed partial class JudgementBase
{
    [CsvColumn("SCORE")] public float Score { get; set; }
    [CsvColumn("LIFEGAUGE")] public int HpGauge { get; set; }
    [CsvColumn("LEADERSKILLGAUGE")] public float LeaderSkillGauge { get; set; }
    [CsvColumn("JUDGMENT_MS_TIME_DELTA")] public int MsTimeDelta { get; set; }
}
