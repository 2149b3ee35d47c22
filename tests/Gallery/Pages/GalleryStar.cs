using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>A star with only the data that her panel in a play needs.</summary>
sealed class GalleryStar(NewCharacterBase star) : IVLCharacter
{
    public ElementType Element => star.Element;
    public CharacterFullImgBase FullImgBase { get; } = new(star, costume: null);
    public CharacterDotImageBase DotImgBase => new(star, costume: null);
    public int CharacterInvenIdx => 0;
    public int CharacterIdx => 0;
    public int DefaultGrade => 1;
    public PropertyType Property => default;
    public SkillData? Skill => null;
    public int SkillLevel => 0;

    public int GetPerformanceValue(StatType statType) => 0;

    public float GetElementMatchBonusRate() => 0;

    public float AddLeaderSkillGauge() => 0;
}
