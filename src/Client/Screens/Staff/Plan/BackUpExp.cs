using Velmora.Data;

namespace Velmora;

/// <summary>
/// The levels of a star, each with the experience gained towards the next level. Created before a reply adds
/// experience, so that the result can show the progress.
/// </summary>
public sealed record BackUpExp((int Level, int Exp) Star, (int Level, int Exp) Skill, (int Level, int Exp) Type)
{
    public static BackUpExp Of(CharacterData star)
    {
        var character = star.UserCharacter;
        return new(
            (character.Level, character.Exp),
            (character.SkillLevel, character.SkillExp),
            (character.TypeLevel, character.TypeExp)
        );
    }

    public (int Level, int Exp) this[StaffExpType kind] =>
        kind switch
        {
            StaffExpType.EXP => Star,
            StaffExpType.SKILL_EXP => Skill,
            _ => Type,
        };
}
