using Velmora.Data;

namespace Velmora;

/// <summary>A star of the deck, with the values that the rules of a play need.</summary>
public interface IVLCharacter
{
    int CharacterInvenIdx { get; }
    int CharacterIdx { get; }
    int DefaultGrade { get; }
    ElementType Element { get; }
    PropertyType Property { get; }
    SkillData? Skill { get; }
    int SkillLevel { get; }

    /// <summary>Returns the points that the star earns with a note of this kind, before any bonus.</summary>
    int GetPerformanceValue(StatType statType);

    /// <summary>Returns the bonus for a star whose element is that of the song. 1 doubles her points.</summary>
    float GetElementMatchBonusRate();

    /// <summary>Returns how much the star adds to the leader's gauge when the song starts.</summary>
    float AddLeaderSkillGauge();

    CharacterFullImgBase FullImgBase { get; }
    CharacterDotImageBase DotImgBase { get; }
}
