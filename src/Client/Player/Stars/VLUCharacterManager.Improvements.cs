/*
 * Tells which improvements are open to a star and how far her experience reaches, and leaves her
 * unchanged. The checks go from the star to the material: first her type, element and levels, then
 * the counts in countByType and countById. Without a star or her table row, they all return false.
 * GrowthTables supplies the level limits and the experience lists, from which the GetCurrentAccum
 * methods build the totals that the Preview methods need.
 */
using Velmora.Data;
using static Velmora.Data.NewCharacterBase;

namespace Velmora;

// The possible improvements of a star.
partial class VLUCharacterManager
{
    /// <summary>Maximum number of super boosts, even if the table row of a star allows more.</summary>
    const int MaxSuperStatUpLevel = 9;

    /// <summary>Default grade of the stars that need a special material for boosts.</summary>
    const int StatUp2DefaultGrade = 5;

    /// <summary>
    /// Returns whether the player can boost a star. The material is a special star, or another copy of the same star.
    /// </summary>
    public bool IsEnableStatUp(CharacterData? star)
    {
        // The first test has to come first, because it rules out null and sets row for the other
        // two. A star at her StatUpCount has no boost left.
        if (
            star is not { CharacterBase: { } row }
            || !CanBeEnhanced(row)
            || star.UserCharacter.StatUpLevel >= row.StatUpCount
        )
            return false;
        // The default grade decides, not the current one, so a class-up doesn't change which
        // material a star needs.
        if (HasMaterial(row.DefaultGrade == StatUp2DefaultGrade ? CharacterType.StatUp2 : CharacterType.StatUp))
            return true;
        bool isOwned = stars.ContainsKey(star.UserCharacter.CharacterInvenId);
        // Leaves out the star herself if the player owns her: 3 copies leave 2 as material, and a
        // single one leaves 0.
        int otherCopies = countById.GetValueOrDefault(row.Id) - (isOwned ? 1 : 0);
        return otherCopies > 0;
    }

    /// <summary>Returns whether a star can get a super boost. The material is not checked.</summary>
    public bool IsEnableSuperStatUp(CharacterData? star) =>
        star is { CharacterBase: { } row, UserCharacter: var userCharacter }
        && CanBeEnhanced(row)
        && userCharacter.StatUpLevel >= row.StatUpCount
        && userCharacter.SuperStatUpLevel < MaxSuperStatUpLevel;

    /// <summary>
    /// Unlike the plain check, this one needs a material star, so the badge stays off while the
    /// player has none.
    /// </summary>
    public bool IsEnableSuperStatUpForTicker(CharacterData? star) =>
        HasMaterial(CharacterType.SuperStatUp) && IsEnableSuperStatUp(star);

    /// <summary>Always returns false, because skills are only improved by lessons.</summary>
    public bool IsEnableSkillUp(CharacterData? star) => false;

    public bool IsEnableSkillUpTicker(CharacterData? star) => false;

    public bool IsEnableClassUp(CharacterData? star)
    {
        // Stars of these two types can't rise in grade, and a missing table row fails the same
        // pattern.
        if (star is not { CharacterBase: { Type: not (CharacterType.LevelUp or CharacterType.SkillUp) } row })
            return false;
        var userCharacter = star.UserCharacter;
        if (userCharacter.Level < GrowthTables.GetMaxLevel(userCharacter.Grade))
            return false;
        // Awakening replaces the general limit with the one in the star's own row.
        int maxGrade = userCharacter.IsAwaken ? row.MaxGrade : MaxGrade;
        return userCharacter.Grade < maxGrade;
    }

    public int GetMaxLevel(int grade) => GrowthTables.GetMaxLevel(grade);

    public bool IsMaxLevel(int level, int grade) => level == GetMaxLevel(grade);

    public int DiffExp(int grade, int lowLevel, int lowExp, int highLevel, int highExp) => highExp - lowExp;

    public float GetExpRatio(int level, int grade, int exp)
    {
        // Experience runs on across levels here, so the end of the level before is the start of
        // this one. Between 200 and 600, an exp of 500 gives 300 / 400 = 0.75.
        int startExp = GrowthTables.GetMaxExp(level - 1);
        int endExp = GrowthTables.GetMaxExp(level);
        return startExp == endExp ? 0 : (float)(exp - startExp) / (endExp - startExp);
    }

    /// <summary>
    /// Sums the rows up to but not including her level, then adds what she has in it. This relies
    /// on rows in ascending order: at level 1, with that row first, only her own Exp remains.
    /// </summary>
    public int GetCurrentAccumExp(CharacterData star) =>
        GrowthTables
            .GetCharacterLevelUpExpList()
            .TakeWhile(row => row.Level != star.GetLevel())
            .Sum(static row => row.Exp) + star.UserCharacter.Exp;

    public int GetCurrentAccumSkillExp(CharacterData star) =>
        GrowthTables
            .GetCharacterSkillLevelUpExpList()
            .TakeWhile(row => row.Level != star.GetSkillLevel())
            .Sum(static row => row.Exp) + star.UserCharacter.SkillExp;

    public int GetCurrentAccumTypeExp(CharacterData star) =>
        GrowthTables
            .GetCharacterTypeLevelUpExpList()
            .TakeWhile(row => row.Level != star.GetTypeLevel())
            .Sum(static row => row.Exp) + star.UserCharacter.TypeExp;

    /// <summary>
    /// The total already contains her present experience, so addExp must be only the gain.
    /// </summary>
    public bool PreviewIsMaxLevel(CharacterData star, int addExp) =>
        addExp + GetCurrentAccumExp(star) >= GrowthTables.GetMaxLevelExp(star.UserCharacter.Grade);

    public bool PreviewIsMaxSkillLevel(CharacterData star, int addExp) =>
        addExp + GetCurrentAccumSkillExp(star) >= GrowthTables.GetMaxSkillLevelExp();

    public bool PreviewIsMaxTypeLevel(CharacterData star, int addExp) =>
        addExp + GetCurrentAccumTypeExp(star) >= GrowthTables.GetMaxTypeLevelExp();

    /// <summary>
    /// Support stars and all types other than Basic are shut out of both kinds of boost.
    /// </summary>
    static bool CanBeEnhanced(NewCharacterBase row) =>
        row.Type == CharacterType.Basic && row.Element != ElementType.EL_SUPPORT;

    /// <summary>
    /// A type without an entry counts as 0.
    /// </summary>
    bool HasMaterial(CharacterType type) => countByType.GetValueOrDefault(type) > 0;
}
