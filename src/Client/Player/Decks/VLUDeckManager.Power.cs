using Velmora.Data;

namespace Velmora;

// Calculates the strength of decks.
partial class VLUDeckManager
{
    const int DefaultSkillPower = 100;
    const double LeaderFactor = 1.3;

    /// <summary>Factors by the initial grade of a star, in percent.</summary>
    static readonly int[] gradeTable = [200, 210, 240, 270, 320];

    public int GetDeckPower(UserDeckInfo? deckInfo, ElementType songElement)
    {
        if (deckInfo == null)
            return 0;
        return deckInfo.CharacterInfoList.Select(GetSlotPower).Sum();

        int GetSlotPower(IUserCharacterBase? star, int slot)
        {
            bool isLeader = deckInfo.LeaderCharacter == slot + 1;
            return star == null ? 0 : GetCharacterPower(star, isLeader, songElement);
        }
    }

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
        int gradeIndex = model.CharacterBase!.DefaultGrade - 1;
        if (gradeIndex < 0 || gradeIndex >= gradeTable.Length || model.ReinforceMapper?.GetMaxLevel(star.Grade) == 0)
            return 0;

        var skillPower = model.SkillData is { } skill
            ? skillTypePowerMapper?.GetSkillTypePower(skill.InvokeObjectType, star.SkillLevel)
            : null;
        // Multiply three percentages as integers, and convert the product to a fraction.
        int skillProduct = (skillPower ?? DefaultSkillPower) * (10 * star.SkillLevel + 90) * gradeTable[gradeIndex];
        double skillFactor = (double)skillProduct / 1_000_000;
        double elementFactor = songElement == model.GetElement() ? 1 + (double)model.GetElementMatchBonusRate() : 1;
        double leaderFactor = isLeader ? LeaderFactor : 1;
        return Math.Max(0, (int)(skillFactor * (leaderFactor * (elementFactor * model.GetNote()))));
    }
}
