namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>Up to five effects that change how notes move and look, each with the skill that triggers it.</summary>
public sealed class EffectorBase
{
    [CsvColumn("id")] public int EffectorId { get; set; }
    [CsvColumn("effector_type_1")] public EffectorType type1 { get; set; }
    [CsvColumn("skill_id_1")] public int SkillId1 { get; set; }
    [CsvColumn("effector_type_2")] public EffectorType type2 { get; set; }
    [CsvColumn("skill_id_2")] public int SkillId2 { get; set; }
    [CsvColumn("effector_type_3")] public EffectorType type3 { get; set; }
    [CsvColumn("skill_id_3")] public int SkillId3 { get; set; }
    [CsvColumn("effector_type_4")] public EffectorType type4 { get; set; }
    [CsvColumn("skill_id_4")] public int SkillId4 { get; set; }
    [CsvColumn("effector_type_5")] public EffectorType type5 { get; set; }
    [CsvColumn("skill_id_5")] public int SkillId5 { get; set; }
}

/// <summary>The description of an effect.</summary>
public sealed class EffectorStringBase
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("effector_type")] public EffectorType Type { get; set; }
    [CsvColumn("text")] public string Description { get; set; } = "";
}
// csharpier-ignore-end
