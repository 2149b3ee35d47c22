using System.Text.Json.Serialization;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>
/// A judgement: its score, its effect on the gauges, and the largest deviation from a note's time in milliseconds.
/// </summary>
public class JudgementBase
{
    [CsvColumn("SCORE"), JsonPropertyName("judgment_score")] public float Score { get; set; }
    [CsvColumn("LIFEGAUGE"), JsonPropertyName("life_guard")] public int HpGauge { get; set; }
    [CsvColumn("LEADERSKILLGAUGE"), JsonPropertyName("leader_skill_gauge")] public float LeaderSkillGauge { get; set; }
    [CsvColumn("JUDGMENT_MS_TIME_DELTA"), JsonPropertyName("ms_time_delta")] public int MsTimeDelta { get; set; }
}
// csharpier-ignore-end

/// <summary>A judgement as the server sends it.</summary>
public class StageJudgement : JudgementBase;
