using System.Text.Json.Serialization;

namespace Velmora.Data;

// csharpier-ignore-start

/// <summary>What a judgement is worth, and how exactly a note must be hit for it.</summary>
public class JudgementBase
{
    [CsvColumn("SCORE"), JsonPropertyName("judgment_score")] public float Score { get; set; }
    [CsvColumn("LIFEGAUGE"), JsonPropertyName("life_guard")] public int HpGauge { get; set; }
    [CsvColumn("LEADERSKILLGAUGE"), JsonPropertyName("leader_skill_gauge")] public float LeaderSkillGauge { get; set; }
    [CsvColumn("JUDGMENT_MS_TIME_DELTA"), JsonPropertyName("ms_time_delta")] public int MsTimeDelta { get; set; }
}
// csharpier-ignore-end

/// <summary>The same as the server sends it.</summary>
public sealed class StageJudgement : JudgementBase;
