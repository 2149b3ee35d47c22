/*
 * Defines the enums for the text columns of the skill and costume tables, each paired with a
 * converter that its TypeConverter attribute names. The Text attributes hold the spellings used in
 * the tables, and unknownValue names the member that stands for other texts. Except in SKILL_TYPE,
 * that is the closing Max member, which has no text and so marks a value that wasn't recognized.
 * An unset property holds the first member instead, because that is number 0. Reordering members
 * therefore leaves the table texts valid but changes the defaults and the numbers.
 */
using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>Whether a leader skill helps or hinders.</summary>
[TypeConverter(typeof(SkillTypeConverter)), TableTexts(unknownValue: SKILL_TYPE.SKILL_DEBUFF, IsReadOnly = true)]
public enum SKILL_TYPE
{
    /// <summary>
    /// Only "buff" is listed as a text, so "debuff" reaches SKILL_DEBUFF by way of unknownValue, as
    /// would a misspelled "buff".
    /// </summary>
    [Text("buff")] SKILL_BUFF,
    SKILL_DEBUFF,
    /// <summary>
    /// This isn't the value for unknown texts, unlike the Max members of the other enums here.
    /// </summary>
    MAX_SKILL_TYPE,
}

/// <summary>
/// The converters add nothing to their base class; each only fixes the enum type, since the
/// attribute on the enum needs a concrete type to name.
/// </summary>
public sealed class SkillTypeConverter : TableTextConverter<SKILL_TYPE>;

/// <summary>Whether a skill works during a song or outside of it.</summary>
[TypeConverter(typeof(GameModeTypeConverter)), TableTexts(unknownValue: GameModeType.MaxGameModeType, IsReadOnly = true)]
public enum GameModeType
{
    /// <summary>
    /// As number 0 this is what SkillBase.ModeType holds until it is set, so OutGame alone doesn't
    /// prove that the column was read.
    /// </summary>
    [Text("OUTGAME")] OutGame,
    [Text("INGAME")] InGame,
    MaxGameModeType,
}

public sealed class GameModeTypeConverter : TableTextConverter<GameModeType>;

/// <summary>The game modes for which there are skills.</summary>
[TypeConverter(typeof(SkillPlayTypeConverter)), TableTexts(unknownValue: SkillPlayType.MaxPlayType, IsReadOnly = true)]
public enum SkillPlayType
{
    /// <summary>
    /// COMMON is a text of its own in the table and not the fallback; an unknown mode becomes
    /// MaxPlayType.
    /// </summary>
    [Text("COMMON")] COMMON,
    [Text("SOLO")] SOLO,
    [Text("RANK")] RANK,
    [Text("PVP_SEMI")] PVP_SEMI,
    [Text("PVP_REAL")] PVP_REAL,
    [Text("ADVENTURE")] ADVENTURE,
    MaxPlayType,
}

public sealed class SkillPlayTypeConverter : TableTextConverter<SkillPlayType>;

/// <summary>Whether a skill has to be triggered or is always in effect.</summary>
[TypeConverter(typeof(SkillInvokeTypeConverter)), TableTexts(unknownValue: SkillInvokeType.MaxInvokeType, IsReadOnly = true)]
public enum SkillInvokeType
{
    /// <summary>
    /// An unset InvokeType reads as Active, while an unknown text gives MaxInvokeType, so code that
    /// branches on the two real kinds has a third value to consider.
    /// </summary>
    [Text("active")] Active,
    [Text("passive")] Passive,
    MaxInvokeType,
}

public sealed class SkillInvokeTypeConverter : TableTextConverter<SkillInvokeType>;

/// <summary>The condition that triggers a skill.</summary>
[TypeConverter(typeof(SkillInvokeConditionTypeConverter)), TableTexts(unknownValue: SkillInvokeConditionType.MaxInvokeConditionType, IsReadOnly = true)]
public enum SkillInvokeConditionType
{
    /// <summary>
    /// "none" is a valid text that says there is no condition, whereas MaxInvokeConditionType says
    /// that the text wasn't recognized. Treating the two alike would hide a new condition in the
    /// table.
    /// </summary>
    [Text("none")] None,
    [Text("combo")] Combo,
    [Text("second")] Second,
    [Text("tap_note")] TapNote,
    [Text("long_note")] LongNote,
    [Text("slide_note")] SlideNote,
    [Text("flick_note")] FlickNote,
    [Text("vibrato_note")] VibratoNote,
    [Text("awesome")] Awesome,
    [Text("good")] Good,
    [Text("miss")] Miss,
    [Text("stage_vocal")] StageVocal,
    [Text("stage_dance")] StageDance,
    [Text("stage_session")] StageSession,
    /// <summary>
    /// The leader conditions aren't contiguous: LeaderTap to LeaderHealth are 14 to 19, and Leader
    /// to LeaderSession are 38 to 41. A numeric range check would miss one group or include others.
    /// </summary>
    [Text("leader_tap")] LeaderTap,
    [Text("leader_long")] LeaderLong,
    [Text("leader_slide")] LeaderSlide,
    [Text("leader_flick")] LeaderFlick,
    [Text("leader_balance")] LeaderBalance,
    [Text("leader_health")] LeaderHealth,
    [Text("star_vocal")] StarVocal,
    [Text("star_dance")] StarDance,
    [Text("star_session")] StarSession,
    [Text("star_tap")] StarTap,
    [Text("star_long")] StarLong,
    [Text("star_slide")] StarSlide,
    [Text("star_flick")] StarFlick,
    [Text("star_balance")] StarBalance,
    [Text("star_health")] StarHealth,
    [Text("line_2")] Line2,
    [Text("line_4")] Line4,
    [Text("line_6")] Line6,
    [Text("clear")] Clear,
    [Text("gameover")] GameOver,
    /// <summary>
    /// The text has no underscore and no "_note" ending, unlike "flick_note", so texts can't be
    /// derived from the member names by one rule.
    /// </summary>
    [Text("superflick")] SuperFlick,
    [Text("stage_element")] StageElement,
    [Text("active_linechange")] ActiveLinechange,
    [Text("active_hp_recover")] ActiveHpRecover,
    [Text("leader")] Leader,
    [Text("leader_vocal")] LeaderVocal,
    [Text("leader_dance")] LeaderDance,
    [Text("leader_session")] LeaderSession,
    /// <summary>
    /// With 42 members before it, numbered 0 to 41, this is 42. A new condition belongs above it,
    /// so that it stays the last.
    /// </summary>
    MaxInvokeConditionType,
}

public sealed class SkillInvokeConditionTypeConverter : TableTextConverter<SkillInvokeConditionType>;

/// <summary>What a skill changes.</summary>
[TypeConverter(typeof(SkillInvokeObjectTypeConverter)), TableTexts(unknownValue: SkillInvokeObjectType.MaxInvokeObjectType, IsReadOnly = true)]
public enum SkillInvokeObjectType
{
    /// <summary>
    /// The members are also the keys of the power table in VLMSkillManager, where a kind without a
    /// row counts as 100 percent.
    /// </summary>
    [Text("judgement")] Judgement,
    [Text("score")] Score,
    [Text("hp")] Hp,
    [Text("boost")] Boost,
    [Text("performance_tap")] PerformanceTap,
    [Text("performance_slide")] PerformanceSlide,
    [Text("performance_long")] PerformanceLong,
    [Text("performance_flick")] PerformanceFlick,
    [Text("performance_vibrato")] PerformanceVibrato,
    [Text("performance_all")] PerformanceAll,
    [Text("prismpoint")] Prismpoint,
    [Text("gameover")] Gameover,
    [Text("element_bonus")] ElementBonus,
    [Text("auto_line_change")] AutoLineChange,
    [Text("allskill")] AllSkill,
    [Text("combo")] Combo,
    [Text("performance")] Performance,
    [Text("gold")] Gold,
    [Text("shield")] Shield,
    [Text("boost_speed")] BoostSpeed,
    [Text("boost_time")] BoostTime,
    /// <summary>
    /// The text is spelled "judgment" here but "judgement" in the first member; each has to match
    /// the table, so the two can't be made uniform in code alone.
    /// </summary>
    [Text("judgment_awesomeplus")] JudgmentAwesomeplus,
    [Text("goodshield")] GoodShield,
    MaxInvokeObjectType,
}

public sealed class SkillInvokeObjectTypeConverter : TableTextConverter<SkillInvokeObjectType>;

/// <summary>How a skill changes its <see cref="SkillInvokeObjectType"/>.</summary>
[TypeConverter(typeof(SkillInvokeEffectTypeConverter)), TableTexts(unknownValue: SkillInvokeEffectType.MaxInvokeEffectType, IsReadOnly = true)]
public enum SkillInvokeEffectType
{
    /// <summary>
    /// The effect only has meaning together with SkillInvokeObjectType: Increase, for example,
    /// doesn't say what is increased.
    /// </summary>
    [Text("good_to_awesome")] GoodToAwesome,
    [Text("awesome_to_awesomeplus")] AwesomeToAwesomePlus,
    [Text("get")] Get,
    [Text("recover")] Recover,
    [Text("increase")] Increase,
    [Text("defence")] Defence,
    [Text("auto_line_change")] AutoLineChange,
    [Text("activation")] Activation,
    [Text("multiplication")] Multiplication,
    [Text("to_awesomeplus")] ToAwesomeplus,
    MaxInvokeEffectType,
}

public sealed class SkillInvokeEffectTypeConverter : TableTextConverter<SkillInvokeEffectType>;

/// <summary>The value that increases with the level of a skill.</summary>
[TypeConverter(typeof(SkillLevelupTargetTypeConverter)), TableTexts(unknownValue: SkillLevelupTargetType.MaxLevelupTargetType, IsReadOnly = true)]
public enum SkillLevelupTargetType
{
    /// <summary>
    /// "none" means that no value is named, which differs from MaxLevelupTargetType for an unknown
    /// text. The other texts equal column names of SkillLevelBase.
    /// </summary>
    [Text("none")] None,
    [Text("invoke_condition_value")] InvokeConditionValue,
    [Text("invoke_second")] InvokeSecond,
    [Text("invoke_effect_value")] InvokeEffectValue,
    MaxLevelupTargetType,
}

public sealed class SkillLevelupTargetTypeConverter : TableTextConverter<SkillLevelupTargetType>;

/// <summary>What a costume improves.</summary>
[TypeConverter(typeof(CostumeBuffTypeConverter)), TableTexts(unknownValue: CostumeBuffType.Max, Case = LetterCase.Upper)]
public enum CostumeBuffType
{
    /// <summary>
    /// This enum is also written as text, not just read: CostumeSkill.SkillDesc appends the
    /// formatted member to "COSTUME_SKILL_DESC_". Changing a text here thus affects the
    /// localization key as well as the reading of the table.
    /// </summary>
    [Text("INCREASE_STAT")] IncreaseStat,
    [Text("INCREASE_SKILL_INVOKE_SECOND")] IncreaseSkillInvokeSecond,
    /// <summary>
    /// The only buff for which CostumeSkill looks at UnitType when it formats the value.
    /// </summary>
    [Text("INCREASE_SKILL_EFFECT_VALUE")] IncreaseSkillEffectValue,
    [Text("DECREASE_SKILL_INVOKE_CONDITION_SECOND")] DecreaseSkillInvokeConditionSecond,
    [Text("GET_BONUS_SCORE_SKILL_INVOKE")] GetBonusScoreSkillInvoke,
    [Text("INCREASE_STAR_EXP")] IncreaseStarExp,
    [Text("INCREASE_GOLD")] IncreaseGold,
    Max,
}

public sealed class CostumeBuffTypeConverter : TableTextConverter<CostumeBuffType>;

/// <summary>The unit of the value of a costume's buff.</summary>
[TypeConverter(typeof(UnitTypeConverter)), TableTexts(unknownValue: UnitType.Max, Case = LetterCase.Upper)]
public enum UnitType
{
    /// <summary>
    /// An unset unit reads as Percent. Max, for an unknown unit, gets no percent sign in
    /// CostumeSkill, so the bare number is shown.
    /// </summary>
    [Text("PERCENT")] Percent,
    [Text("SCORE")] Score,
    Max,
}
// csharpier-ignore-end

public sealed class UnitTypeConverter : TableTextConverter<UnitType>;
