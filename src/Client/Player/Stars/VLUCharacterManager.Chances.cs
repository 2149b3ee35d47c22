/*
 * Answers what a star can still gain, without changing her. The IsEnable methods compare her
 * record with her table row, and look up materials in countByType and countById. A null star or
 * one without a table row gets false from all of them. The experience methods turn levels into
 * totals and ratios with the tables in Growth, and the Preview methods add planned experience to
 * such a total and compare it with the maximum.
 */
using Velmora.Data;
using static Velmora.Data.NewCharacterBase;

namespace Velmora;

// What can still become of a star.
partial class VLUCharacterManager
{
    /// <summary>Further than that no star can be chosen to go, whatever her row allows.</summary>
    const int LastSuperStatUp = 9;

    /// <summary>Stars of the highest grade need a material of their own.</summary>
    const int StatUp2Grade = 5;

    /// <summary>With a star made for it, or with another copy of the same one.</summary>
    public bool IsEnableStatUp(CharacterData? star)
    {
        if (
            star is not { CharacterBase: { } row }
            || !CanBeEnhanced(row)
            || star.UserCharacter.StatUpLevel >= row.StatUpCount
        )
            return false;
        // An owned star is herself among the copies in countById, so she must not count as her own
        // material. With 2 copies, 2 > 1 allows the boost, and with 1 copy, 1 > 1 doesn't. For a
        // star that is not owned, one copy is enough.
        var isOwn = stars.ContainsKey(star.UserCharacter.CharacterInvenId);
        return Has(row.DefaultGrade == StatUp2Grade ? CharacterType.StatUp2 : CharacterType.StatUp)
            || countById.GetValueOrDefault(row.Id) > (isOwn ? 1 : 0);
    }

    /// <summary>
    /// Super boosts open only when the normal boosts are used up: with a StatUpCount of 5, a star
    /// at 4 gets false.
    /// </summary>
    public bool IsEnableSuperStatUp(CharacterData? star) =>
        star is { CharacterBase: { } row, UserCharacter: var now }
        && CanBeEnhanced(row)
        && now.StatUpLevel >= row.StatUpCount
        && now.SuperStatUpLevel < LastSuperStatUp;

    public bool IsEnableSuperStatUpForTicker(CharacterData? star) =>
        Has(CharacterType.SuperStatUp) && IsEnableSuperStatUp(star);

    /// <summary>Skills rise with the staff alone.</summary>
    public bool IsEnableSkillUp(CharacterData? star) => false;

    public bool IsEnableSkillUpTicker(CharacterData? star) => false;

    /// <summary>
    /// The star must have reached the top level of her grade. An awakened star may rise to the
    /// MaxGrade of her own row, the others to GradeLimit.
    /// </summary>
    public bool IsEnableClassUp(CharacterData? star) =>
        star
            is {
                CharacterBase: { Type: not (CharacterType.LevelUp or CharacterType.SkillUp) } row,
                UserCharacter: var now
            }
        && now.Level >= Growth.GetMaxLevel(now.Grade)
        && now.Grade < (now.IsAwaken ? row.MaxGrade : GradeLimit);

    public int GetMaxLevel(int grade) => Growth.GetMaxLevel(grade);

    public bool IsMaxLevel(int level, int grade) => level == GetMaxLevel(grade);

    public int DiffExp(int grade, int lowLevel, int lowExp, int highLevel, int highExp) => highExp - lowExp;

    public float GetExpRatio(int level, int grade, int exp)
    {
        // The experience that ends the previous level is where this one starts. From 100 to 300,
        // an exp of 150 gives 50 / 200 = 0.25. Equal bounds give 0 and avoid a division by zero.
        var (from, to) = (Growth.GetMaxExp(level - 1), Growth.GetMaxExp(level));
        return to == from ? 0 : (float)(exp - from) / (to - from);
    }

    /// <summary>
    /// Adds up the rows before the star's level, so the list must be in ascending order. At level 3
    /// these are the rows of levels 1 and 2. If no row has her level, the whole list is added.
    /// </summary>
    public int GetCurrentAccumExp(CharacterData star) =>
        Growth.GetCharacterLevelUpExpList().TakeWhile(row => row.Level != star.GetLevel()).Sum(static row => row.Exp)
        + star.UserCharacter.Exp;

    public int GetCurrentAccumSkillExp(CharacterData star) =>
        Growth
            .GetCharacterSkillLevelUpExpList()
            .TakeWhile(row => row.Level != star.GetSkillLevel())
            .Sum(static row => row.Exp) + star.UserCharacter.SkillExp;

    public int GetCurrentAccumTypeExp(CharacterData star) =>
        Growth
            .GetCharacterTypeLevelUpExpList()
            .TakeWhile(row => row.Level != star.GetTypeLevel())
            .Sum(static row => row.Exp) + star.UserCharacter.TypeExp;

    /// <summary>
    /// Reaching the maximum exactly counts as well.
    /// </summary>
    public bool PreviewIsMaxLevel(CharacterData star, int addExp) =>
        addExp + GetCurrentAccumExp(star) >= Growth.GetMaxLevelExp(star.UserCharacter.Grade);

    public bool PreviewIsMaxSkillLevel(CharacterData star, int addExp) =>
        addExp + GetCurrentAccumSkillExp(star) >= Growth.GetMaxSkillLevelExp();

    public bool PreviewIsMaxTypeLevel(CharacterData star, int addExp) =>
        addExp + GetCurrentAccumTypeExp(star) >= Growth.GetMaxTypeLevelExp();

    static bool CanBeEnhanced(NewCharacterBase row) =>
        row.Type == CharacterType.Basic && row.Element != ElementType.EL_SUPPORT;

    bool Has(CharacterType type) => countByType.GetValueOrDefault(type) > 0;
}
