using Velmora.Data;

namespace Velmora.Tests;

/// <summary>A star of the deck who earns 100 points with every note, unless a test sets other values.</summary>
sealed class TestStar(ElementType element = ElementType.EL_DANCE, SkillData? skill = null) : IVLCharacter
{
    public int CharacterInvenIdx { get; init; }
    public int CharacterIdx => 1;
    public int DefaultGrade => 3;
    public ElementType Element => element;
    public PropertyType Property { get; init; } = PropertyType.Balance;
    public SkillData? Skill => skill;
    public int SkillLevel => 1;
    public Func<StatType, int> Performance { get; init; } = static _ => 100;
    public float GaugeAtStart { get; init; }

    public int GetPerformanceValue(StatType statType) => Performance(statType);

    public float GetElementMatchBonusRate() => 0.5f;

    public float AddLeaderSkillGauge() => GaugeAtStart;

    public CharacterFullImgBase FullImgBase { get; } = new("star", null);
    public CharacterDotImageBase DotImgBase => null!;
}
