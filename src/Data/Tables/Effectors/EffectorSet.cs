namespace Velmora.Data;

/// <summary>One change to the notes, as a play is given it.</summary>
public sealed class EffectorSet
{
    public EffectorType type { get; set; }
    public int SkillId { get; set; }
    public string Desription { get; set; } = "";
}
