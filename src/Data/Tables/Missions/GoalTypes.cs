/*
 * Defines what the goal of a mission counts and how that is narrowed down, and reads both from
 * table texts. QuestGoal takes a GoalType from its goal_type column and a GoalSubType from
 * goal_sub_type. Each enum is tied by TypeConverter to a converter below it, which first checks
 * whether the text is defined, logs it if not, and then leaves the conversion to
 * TableTextConverter. A new kind of goal therefore needs a member with a Text attribute, or its
 * rows are reported as undefined.
 */
using System.ComponentModel;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>What a mission counts.</summary>
[TypeConverter(typeof(GoalTypeConverter)), TableTexts(unknownValue: GoalType.GT_NONE)]
public enum GoalType
{
    /// <summary>
    /// With the value 0, this is also the type of a new QuestGoal before anything is assigned.
    /// </summary>
    [Text("NONE")] GT_NONE,
    [Text("USE_GOLD")] GT_USE_GOLD,
    [Text("USE_STAMINA")] GT_USE_STAMINA,
    [Text("USE_CASH")] GT_USE_CASH,
    [Text("USE_PVP_STAMINA")] GT_USE_PVP_STAMINA,
    [Text("COMBO")] GT_COMBO,
    [Text("SCORE")] GT_SCORE,
    [Text("PERFECT")] GT_PERFECT,
    [Text("NO_MISS")] GT_NO_MISS,
    [Text("NOTE_COUNT")] GT_NOTE_COUNT,
    [Text("PERFECT_PERCENT")] GT_PERFECT_PERCENT,
    [Text("AWAKENING")] GT_AWAKENING,
    [Text("COLLECTION")] GT_COLLECTION,
    [Text("GACHA")] GT_GACHA,
    [Text("TRAINING")] GT_TRAINING,
    [Text("CLASSUP")] GT_CLASSUP,
    [Text("LOCK_CHARACTER")] GT_LOCK_CHARACTER,
    [Text("REPRESENTATIVE_CHARACTER")] GT_REPRESENTATIVE_CHARACTER,
    [Text("CLEAR_QUICK")] GT_CLEAR_QUICK,
    [Text("CLEAR_QUICK_NO_MISS")] GT_CLEAR_QUICK_NO_MISS,
    [Text("CLEAR_QUICK_PARTY")] GT_CLEAR_QUICK_PARTY,
    [Text("CLEAR_QUICK_SONGCOUNT")] GT_CLEAR_QUICK_SONGCOUNT,
    [Text("PLAY_QUICK_NOAUTO")] GT_PLAY_QUICK_NOAUTO,
    [Text("QUICK_SONG_MISSION_100")] GT_QUICK_SONG_MISSION_100,
    [Text("CLEAR_EPISODE")] GT_CLEAR_EPISODE,
    [Text("DAILY_MISSION")] GT_DAILY_MISSION,
    [Text("DAILY_LOGIN")] GT_DAILY_LOGIN,
    [Text("DAILY_MISSION_REWARD")] GT_DAILY_MISSION_REWARD,
    [Text("PLAYER_LEVEL")] GT_PLAYER_LEVEL,
    [Text("CONTINUE")] GT_CONTINUE,
    [Text("CLEAR_RANK")] GT_CLEAR_RANK,
    [Text("RANK_WEEKLY_IN_TOP100")] GT_RANK_WEEKLY_IN_TOP100,
    [Text("RANK_TOTALSCORE")] GT_RANK_TOTALSCORE,
    [Text("CLEAR_TRIALS")] GT_CLEAR_TRIALS,
    [Text("GET_GOLD")] GT_GET_GOLD,
    [Text("CHARACTER_LEVEL")] GT_CHARACTER_LEVEL,
    [Text("GET_CHARACTER")] GT_GET_CHARACTER,
    [Text("LUCKYBOX")] GT_LUCKYBOX,
    [Text("GET_PEAKPOINT")] GT_GET_PEAKPOINT,
    [Text("INGAME_TUTORIAL_COMPLETE")] GT_INGAME_TUTORIAL_COMPLETE,
    [Text("GHOSTBATTLE_CLEAR")] GT_GHOSTBATTLE_CLEAR,
    [Text("EVENT_POINT_TOTAL")] GT_EVENT_POINT_TOTAL,
    [Text("EVENT_COUNT_TOTAL")] GT_EVENT_COUNT_TOTAL,
    [Text("CLEAR_STARTOUR")] GT_CLEAR_STARTOUR,
    [Text("FRIEND_COUNT")] GT_FRIEND_COUNT,
    [Text("SKILL_MAX_LEVEL")] GT_SKILL_MAX_LEVEL,
    [Text("TYPE_MAX_LEVEL")] GT_TYPE_MAX_LEVEL,
    [Text("USE_STAFF_CHARACTER")] GT_USE_STAFF_CHARACTER,
    [Text("BUY_GPSHOP")] GT_BUY_GPSHOP,
    [Text("GHOSTBATTLE_LOSE")] GT_GHOSTBATTLE_LOSE,
    [Text("GHOSTBATTLE_WIN")] GT_GHOSTBATTLE_WIN,
    [Text("CHARACTER_ENHANCE")] GT_CHARACTER_ENHANCE,
    [Text("CHARACTER_COLLECT_CLEAR")] GT_CHARACTER_COLLECT_CLEAR,
    /// <summary>
    /// The names of the adventure goals can differ from their table texts: GET_STAR is read as
    /// GT_ADV_GET_STAR. The names matter too, because AchievementDetail.Init builds the text keys
    /// of adventure steps from them, such as AD_GT_ADV_GET_STAR_TITLE. Renaming a member thus
    /// requires renaming its keys in the string tables.
    /// </summary>
    [Text("GET_STAR")] GT_ADV_GET_STAR,
    [Text("CLEAR_ADVENTURE_STAGE")] GT_ADV_CLEAR_STAGE,
    [Text("CLEAR_ADVENTURE_RIVAL")] GT_ADV_CLEAR_RIVAL,
    [Text("CLEAR_ADVENTURE_LEGEND")] GT_ADV_CLEAR_LEGEND,
    [Text("CLEAR_ADVENTURE_STAGE_ALL")] GT_ADV_CLEAR_STAGE_ALL,
    [Text("CLEAR_LEGEND_HP_ZERO")] GT_ADV_LEGEND_HP_ZERO,
    [Text("USE_AP")] GT_ADV_USE_AP,
    [Text("GET_LEGEND_STAR")] GT_ADV_GET_LEGEND_STAR,
    [Text("CLEAR_ADVENTURE_ACHIEVEMENT")] GT_ADV_CLEAR_ACHIEVEMENT,
    [Text("ACHIEVE_COUNT")] GT_MG_ACHIEVE_COUNT,
    [Text("PUZZLE_COUNT")] GT_MG_PUZZLE_COUNT,
    /// <summary>
    /// Has no table text. It equals the number of goal types, 64, only while it is the last member
    /// and the others are numbered from 0 without gaps.
    /// </summary>
    MAX_GOAL_TYPE,
}
// csharpier-ignore-end

/// <summary>Logs an error for an unknown text, since a mission with such a goal can never be completed.</summary>
public sealed class GoalTypeConverter : TableTextConverter<GoalType>
{
    public override GoalType DoConvertFrom(string? text)
    {
        // The text is checked rather than the result, since GT_NONE is the result for the valid
        // text NONE as well as for unknown texts. After the check, the conversion goes on in
        // either case.
        if (!TableTexts<GoalType>.IsDefined(text))
            Debug.LogError($"Not Defined GoalType : {text}");
        return base.DoConvertFrom(text);
    }
}

// csharpier-ignore-start
/// <summary>A restriction of a <see cref="GoalType"/>, for example to a kind of note.</summary>
[TypeConverter(typeof(GoalSubTypeConverter)), TableTexts(unknownValue: GoalSubType.GST_NONE)]
public enum GoalSubType
{
    /// <summary>
    /// Must stay first: QuestGoal.CreateDummy with only a type and a value doesn't set the subtype,
    /// which is then 0 and so means no restriction.
    /// </summary>
    [Text("")] GST_NONE,
    [Text("DANCE")] GST_DANCE,
    [Text("SESSION")] GST_SESSION,
    [Text("VOCAL")] GST_VOCAL,
    [Text("NOTE")] GST_NOTE,
    [Text("LONG_NOTE")] GST_LONG_NOTE,
    [Text("SLIDE_NOTE")] GST_SLIDE_NOTE,
    [Text("FLICK_NOTE")] GST_FLICK_NOTE,
    /// <summary>
    /// GoalType has the text SCORE too. They don't clash, because the texts are looked up by enum,
    /// and the two columns have different types.
    /// </summary>
    [Text("SCORE")] GST_SCORE,
    [Text("EASY")] GST_EASY,
    [Text("NORMAL")] GST_NORMAL,
    [Text("HARD")] GST_HARD,
    [Text("CASH")] GST_CASH,
    [Text("LEVEL_EXP")] GST_LEVEL_EXP,
    [Text("SKILL_EXP")] GST_SKILL_EXP,
    [Text("ATTRIBUTE_EXP")] GST_ATTRIBUTE_EXP,
    [Text("PERFECTPLUS_RATE")] GST_PERFECTPLUS_RATE,
    [Text("PERFECTPLUS_COUNT")] GST_PERFECTPLUS_COUNT,
    [Text("HIGHSCORE")] GST_HIGHSCORE,
    [Text("SKILL_JUDGEMENT")] GST_SKILL_JUDGEMENT,
    [Text("SKILL_HP_INCREASE")] GST_SKILL_HP_INCREASE,
    [Text("SKILL_SHIELD_GET")] GST_SKILL_SHIELD_GET,
    [Text("SKILL_BOOST_RECOVER")] GST_SKILL_BOOST_RECOVER,
    [Text("SKILL_HP_RECOVER")] GST_SKILL_HP_RECOVER,
    [Text("SKILL_COMBO")] GST_SKILL_COMBO,
    [Text("SKILL_EARN_SCORE_ONCE")] GST_SKILL_EARN_SCORE_ONCE,
    [Text("SKILL_EARN_SCORE_COOLTIME")] GST_SKILL_EARN_SCORE_COOLTIME,
    [Text("SCORE_ACCUM")] GST_SCORE_ACCUM,
    [Text("PVP_NORMAL")] GST_PVP_NORMAL,
    [Text("PVP_REVENGE")] GST_PVP_REVENGE,
    [Text("TOUR_STAR_COUNT")] GST_TOUR_STAR_COUNT,
    /// <summary>
    /// Equals 31, the number of subtypes above it, under the same conditions as MAX_GOAL_TYPE.
    /// </summary>
    MAX_GOAL_SUBTYPE,
}
// csharpier-ignore-end

public sealed class GoalSubTypeConverter : TableTextConverter<GoalSubType>
{
    public override GoalSubType DoConvertFrom(string? text)
    {
        // An unknown subtype is read as GST_NONE, just like a goal without a restriction, so the
        // mission would count more than its table row intends. This warning is what tells the two
        // apart.
        if (!TableTexts<GoalSubType>.IsDefined(text))
            Debug.LogWarning($"Not Defined GoalSubType : {text}");
        return base.DoConvertFrom(text);
    }
}
