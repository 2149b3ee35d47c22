using Velmora.Data;

namespace Velmora;

// Calculates the strength of decks.
partial class VLUDeckManager
{
    const int DefaultSkillPower = 100;
    const double LeaderFactor = 1.3;

    /// <summary>Factors by the initial grade of a star.</summary>
    static readonly int[] gradeTable = [200, 210, 240, 270, 320];

    public int GetDeckPower(UserDeckInfo? deckInfo, ElementType songElement) =>
        deckInfo
            ?.CharacterInfoList.Select(
                (star, slot) =>
                    star == null ? 0 : GetCharacterPower(star, deckInfo.LeaderCharacter == slot + 1, songElement)
            )
            .Sum()
        ?? 0;

    /// <summary>
    /// Returns the strength of a star. The result is 0 for invalid data of other players, such as an unknown star or
    /// grade.
    /// </summary>
    public int GetCharacterPower(IUserCharacterBase star, bool isLeader, ElementType songElement)
    {
        if (!IsKnown(star))
            return 0;
        var model = userCharacterMapper.GetDummyGradeCharacterData(
            star.CharacterId,
            star.Grade,
            star.IsAwaken,
            star.CostumeId,
            star.Level,
            star.SkillLevel,
            star.StatUpLevel,
            star.SuperStatUpLevel,
            star.TypeLevel
        );
        if (
            (uint)(model.CharacterBase!.DefaultGrade - 1) is var gradeIndex && gradeIndex >= gradeTable.Length
            || model.ReinforceMapper?.GetMaxLevel(star.Grade) == 0
        )
            return 0;

        var skillPower = model.SkillData is { } skill
            ? skillTypePowerMapper?.GetSkillTypePower(skill.InvokeObjectType, star.SkillLevel)
            : null;
        var skillProduct =
            (double)((skillPower ?? DefaultSkillPower) * (10 * star.SkillLevel + 90) * gradeTable[gradeIndex])
            / 1_000_000;
        var elementFactor = songElement == model.GetElement() ? 1 + (double)model.GetElementMatchBonusRate() : 1;
        return Math.Max(0, (int)(skillProduct * ((isLeader ? LeaderFactor : 1) * (elementFactor * model.GetNote()))));
    }
}
