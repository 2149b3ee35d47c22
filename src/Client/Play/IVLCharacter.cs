using Velmora.Data;

namespace Velmora;

/// <summary>A star of the deck as the rules see her.</summary>
public interface IVLCharacter
{
    int CharacterInvenIdx { get; }
    int CharacterIdx { get; }
    int DefaultGrade { get; }
    ElementType Element { get; }
    PropertyType Property { get; }
    SkillData? Skill { get; }
    int SkillLevel { get; }

    /// <summary>What she adds to a note of this kind.</summary>
    int GetPerformanceValue(StatType statType);

    /// <summary>What she adds when her element is that of the song: 1 is all of it once more.</summary>
    float GetElementMatchBonusRate();

    /// <summary>What the leader's gauge begins with, thanks to her.</summary>
    float AddLeaderSkillGauge();

    CharacterFullImgBase FullImgBase { get; }
    CharacterDotImageBase DotImgBase { get; }
}
