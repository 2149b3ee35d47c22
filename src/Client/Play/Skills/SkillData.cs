using Velmora.Data;

namespace Velmora;

/// <summary>The skill of a star, including the bonuses of her costume.</summary>
/// <param name="costumeBase">
/// Returns the current costume of the star. Called for every value, because it can change.
/// </param>
public sealed partial class SkillData(SkillBase skillBase, Func<CostumeBase?> costumeBase)
{
    public SkillBase SkillBase => skillBase;
    public Func<CostumeBase?> CostumeBase => costumeBase;

    public int Id => skillBase.Id;
    public SkillInvokeType InvokeType => skillBase.InvokeType;
    public SkillInvokeConditionType InvokeConditionType => skillBase.InvokeConditionType;
    public SkillInvokeEffectType InvokeEffectType => skillBase.InvokeEffectType;
    public SkillInvokeObjectType InvokeObjectType => skillBase.InvokeObjectType;
    public SkillPlayType PlayType => skillBase.PlayType;
    public bool LeaderSkillPossible => skillBase.LeaderSkillPossible;
    public string SpriteName => skillBase.SpriteName;
    public string SkillName => skillBase.SkillName;
    public int MaxLevel => skillBase.MaxLevel;

    /// <summary>
    /// Returns whether the skill has special values for this mode, which then replace those of a leader's skill.
    /// </summary>
    public bool IsForMode(StageModeType mode) =>
        mode switch
        {
            StageModeType.Quick => PlayType == SkillPlayType.SOLO,
            StageModeType.Rank => PlayType == SkillPlayType.RANK,
            StageModeType.GhostPvp => PlayType == SkillPlayType.PVP_SEMI,
            _ => false,
        };

    /// <summary>Returns the bonus of this type that the star's costume gives, or 0.</summary>
    public int GetCostumeSkillValue(CostumeBuffType type) => costumeBase()?.GetCostumeSkillValue(type) ?? 0;

    // For levels that are missing in the table, these methods return 0.

    public int GetInvokeConditionValue(int level) => GetInvokeConditionValue(GetLevelRow(level), out _);

    public int GetInvokeEffectValue(int level) => GetInvokeEffectValue(GetLevelRow(level), out _);

    public int GetInvokeEffectValue2(int level) => GetInvokeEffectValue2(GetLevelRow(level));

    public int GetInvokeSecond(int level) => GetInvokeSecond(GetLevelRow(level), out _);

    public int GetInvokeCount(int level) => GetInvokeCount(GetLevelRow(level), out _);

    public int GetInvokeLeaderEffectValue(int level) => GetLevelRow(level)?.LeaderInvokeEffectValue ?? 0;

    public int GetInvokeLeaderEffectValue2(int level) => GetLevelRow(level)?.LeaderInvokeEffectValue2 ?? 0;

    public int GetInvokeLeaderSecond(int level) => GetLevelRow(level)?.LeaderInvokeSecond ?? 0;

    public int GetInvokeLeaderCount(int level) => GetLevelRow(level)?.LeaderInvokeCount ?? 0;

    public int GetInvokeModeEffectValue(int level) => GetLevelRow(level)?.ModeInvokeEffectValue ?? 0;

    public int GetInvokeModeEffectValue2(int level) => GetLevelRow(level)?.ModeInvokeEffectValue2 ?? 0;

    public int GetInvokeModeSecond(int level) => GetLevelRow(level)?.ModeInvokeSecond ?? 0;

    public int GetInvokeModeCount(int level) => GetLevelRow(level)?.ModeInvokeCount ?? 0;

    /// <summary>Returns how long the skill lasts if the star is the leader: in seconds, or in judged notes.</summary>
    public (int Seconds, int Notes) GetLeaderDuration(StageModeType mode, int level) =>
        IsForMode(mode)
            ? (GetInvokeModeSecond(level), GetInvokeModeCount(level))
            : (GetInvokeLeaderSecond(level), GetInvokeLeaderCount(level));

    /// <summary>Returns the effect values of the skill if the star is the leader.</summary>
    public (int Value, int Value2) GetLeaderEffect(StageModeType mode, int level) =>
        IsForMode(mode)
            ? (GetInvokeModeEffectValue(level), GetInvokeModeEffectValue2(level))
            : (GetInvokeLeaderEffectValue(level), GetInvokeLeaderEffectValue2(level));

    /// <param name="buffed">Set to whether the star's costume has changed the value.</param>
    public int GetInvokeConditionValue(SkillLevelBase? row, out bool buffed) =>
        ApplyCostumeBuff(
            row?.InvokeConditionValue,
            CostumeBuffType.DecreaseSkillInvokeConditionSecond,
            sign: -1,
            out buffed
        );

    /// <summary>Returns the effect value of a level. A costume only raises it if it is greater than 0.</summary>
    public int GetInvokeEffectValue(SkillLevelBase? row, out bool buffed) =>
        ApplyCostumeBuff(
            NullIfNotPositive(row?.InvokeEffectValue),
            CostumeBuffType.IncreaseSkillEffectValue,
            sign: 1,
            out buffed
        );

    public static int GetInvokeEffectValue2(SkillLevelBase? row) => row?.InvokeEffectValue2 ?? 0;

    public int GetInvokeSecond(SkillLevelBase? row, out bool buffed) =>
        ApplyCostumeBuff(row?.InvokeSecond, CostumeBuffType.IncreaseSkillInvokeSecond, sign: 1, out buffed);

    /// <summary>
    /// Returns how many judged notes the skill lasts. Costumes that raise the effect value of a skill raise this number,
    /// too.
    /// </summary>
    public int GetInvokeCount(SkillLevelBase? row, out bool buffed) =>
        ApplyCostumeBuff(
            NullIfNotPositive(row?.InvokeCount),
            CostumeBuffType.IncreaseSkillEffectValue,
            sign: 1,
            out buffed
        );

    SkillLevelBase? GetLevelRow(int level) => skillBase.GetSkillLevelBase(level);

    static int? NullIfNotPositive(int? value) => value >= 1 ? value : null;

    int ApplyCostumeBuff(int? value, CostumeBuffType type, int sign, out bool buffed)
    {
        int added = value == null ? 0 : GetCostumeSkillValue(type);
        buffed = added != 0;
        return (value ?? 0) + sign * added;
    }
}
