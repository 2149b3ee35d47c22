using Velmora.Data;
using static Velmora.Data.GoalSubType;
using static Velmora.Data.GoalType;

namespace Velmora;

/// <summary>Tells missions what happened in a play.</summary>
static class PlayGoals
{
    /// <param name="isFirstClear">The song was cleared for the first time.</param>
    public static IEnumerable<QuestCondition> Of(IPlayedStage play, bool isFirstClear)
    {
        GoalType? mode = play.StageMode switch
        {
            StageModeType.Quick => GT_CLEAR_QUICK,
            StageModeType.Rank => GT_CLEAR_RANK,
            StageModeType.GhostPvp => GT_GHOSTBATTLE_CLEAR,
            _ => null,
        };
        IEnumerable<QuestCondition> notes =
        [
            new(GT_NOTE_COUNT, SubType: GST_NOTE, GoalValue: (int)play.NormalNoteCount), new(GT_NOTE_COUNT, SubType: GST_LONG_NOTE, GoalValue: (int)(play.LongNoteCount + play.VibratoNoteCount)),
            new(GT_NOTE_COUNT, SubType: GST_FLICK_NOTE, GoalValue: (int)play.FlickNoteCount), new(GT_NOTE_COUNT, SubType: GST_SLIDE_NOTE, GoalValue: (int)play.SlideNoteCount),
        ];
        if (play.IsGameOver) return notes;
        return
        [
            .. mode is { } cleared ? Stage(play, cleared) : [],
            .. notes,
            .. play.StageMode == StageModeType.Quick ? Song(play, isFirstClear) : [],
            .. mode is { } played ? Mode(play, played) : [],
            .. Result(play),
            .. play.StageMode == StageModeType.Quick ? Deck(play.Deck) : [],
        ];
    }

    /// <summary>Stars by what they are and can do. One who only helps others spoils it.</summary>
    static IEnumerable<QuestCondition> Deck(IReadOnlyList<DeckListItem?> deck)
    {
        var stars = deck.OfType<DeckListItem>().ToArray();
        if (stars.Any(static star => ElementGoal(star.GetElement()) == null)) return [];
        GoalSubType[] order =
        [
            GST_VOCAL, GST_DANCE, GST_SESSION, GST_SKILL_JUDGEMENT, GST_SKILL_HP_INCREASE, GST_SKILL_SHIELD_GET, GST_SKILL_BOOST_RECOVER,
            GST_SKILL_HP_RECOVER, GST_SKILL_COMBO, GST_SKILL_EARN_SCORE_ONCE, GST_SKILL_EARN_SCORE_COOLTIME,
        ];
        return from kind in order
               let count = stars.Count(star => ElementGoal(star.GetElement()) == kind || SkillGoal(star.CharacterData?.SkillData) == kind)
               where count > 0
               select new QuestCondition(GT_CLEAR_QUICK_PARTY, SubType: kind, GoalValue: count);
    }

    static IEnumerable<QuestCondition> Stage(IPlayedStage play, GoalType mode)
    {
        if (play.CurrentStage.Song is { } song && ElementGoal(song.Element) is { } element) yield return new(mode, SubType: element);
        GoalSubType? difficulty = play.CurrentStage.Difficulty switch
        {
            StageDifficulty.SD_EASY => GST_EASY,
            StageDifficulty.SD_NORMAL => GST_NORMAL,
            StageDifficulty.SD_HARD => GST_HARD,
            _ => null,
        };
        if (difficulty is { } level) yield return new(mode, SubType: level);
    }

    static IEnumerable<QuestCondition> Song(IPlayedStage play, bool isFirstClear)
    {
        yield return new(GT_QUICK_SONG_MISSION_100, GoalCount: 0, GoalId: play.CurrentStage.SongId);
        if (play is { BreakCount: 0, IsAutoPlay: false }) yield return new(GT_CLEAR_QUICK_NO_MISS);
        if (isFirstClear) yield return new(GT_CLEAR_QUICK_SONGCOUNT);
    }

    static IEnumerable<QuestCondition> Mode(IPlayedStage play, GoalType mode)
    {
        yield return new(mode, SubType: play.StageMode != StageModeType.GhostPvp ? GST_NONE : play.IsPvpRevenge ? GST_PVP_REVENGE : GST_PVP_NORMAL);
        yield return new(mode, SubType: GST_SCORE, GoalValue: play.Score);
        yield return new(mode, SubType: GST_SCORE_ACCUM, GoalValue: play.Score);
        if (play.IsHighScore) yield return new(mode, SubType: GST_HIGHSCORE);
        yield return new(mode, SubType: GST_PERFECTPLUS_RATE, GoalValue: new JudgmentResultProcessor(play).PerfectPlusPercent);
        yield return new(mode, SubType: GST_PERFECTPLUS_COUNT, GoalValue: (int)play.AwesomePerfectCount);
    }

    static IEnumerable<QuestCondition> Result(IPlayedStage play)
    {
        var tally = new JudgmentResultProcessor(play);
        yield return new(GT_COMBO, GoalValue: (int)play.MaxCombo);
        yield return new(GT_SCORE, GoalValue: play.Score);
        yield return new(GT_PERFECT_PERCENT, GoalValue: (int)(tally.PerfectPlusPercentF + tally.PerfectPercentF));
        if (play.BreakCount == 0) yield return new(GT_NO_MISS);
        if (play is { BreakCount: 0, GoodCount: 0 }) yield return new(GT_PERFECT);
        if (play.IsContinuePlay) yield return new(GT_CONTINUE);
    }

    static GoalSubType? ElementGoal(ElementType element) => element switch
    {
        ElementType.EL_VOCAL => GST_VOCAL,
        ElementType.EL_DANCE => GST_DANCE,
        ElementType.EL_SESSION => GST_SESSION,
        _ => null,
    };

    static GoalSubType? SkillGoal(SkillData? skill) => (skill?.InvokeObjectType, skill?.InvokeEffectType, skill?.InvokeType) switch
    {
        (SkillInvokeObjectType.Judgement, SkillInvokeEffectType.AwesomeToAwesomePlus, _) => GST_SKILL_JUDGEMENT,
        (SkillInvokeObjectType.Hp, SkillInvokeEffectType.Increase, _) => GST_SKILL_HP_INCREASE,
        (SkillInvokeObjectType.GoodShield, SkillInvokeEffectType.Get, _) => GST_SKILL_SHIELD_GET,
        (SkillInvokeObjectType.Boost, SkillInvokeEffectType.Recover, _) => GST_SKILL_BOOST_RECOVER,
        (SkillInvokeObjectType.Hp, SkillInvokeEffectType.Recover, _) => GST_SKILL_HP_RECOVER,
        (SkillInvokeObjectType.Combo, SkillInvokeEffectType.Multiplication, _) => GST_SKILL_COMBO,
        (SkillInvokeObjectType.Score, SkillInvokeEffectType.Get, SkillInvokeType.Passive) => GST_SKILL_EARN_SCORE_ONCE,
        (SkillInvokeObjectType.Score, SkillInvokeEffectType.Get, SkillInvokeType.Active) => GST_SKILL_EARN_SCORE_COOLTIME,
        _ => null,
    };
}
