namespace Velmora.Data;

/// <summary>An effect that changes how notes move and look, with the skill that triggers it.</summary>
public sealed class EffectorSet
{
    public EffectorType type { get; set; }
    public int SkillId { get; set; }
    public string Desription { get; set; } = "";
}
