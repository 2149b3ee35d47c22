using static Velmora.Data.GoalSubType;
using static Velmora.Data.GoalType;

namespace Velmora.Data;

/// <summary>
/// The result of a play, and the conditions of missions that it meets. Shared by the game and the server.
/// </summary>
public sealed record PlaySummary
{
    public StageModeType Mode { get; init; }
    public int SongId { get; init; }
    public ElementType SongElement { get; init; }
    public StageDifficulty Difficulty { get; init; }

    /// <summary>Element and skill of each star that took part.</summary>
    public IEnumerable<(ElementType Element, SkillBase? Skill)> Stars { get; init; } = [];

    public bool IsGameOver { get; init; }
    public bool IsAutoPlay { get; init; }

    /// <summary>Whether the player continued after losing all HP.</summary>
    public bool IsContinued { get; init; }
    public bool IsRevenge { get; init; }
    public bool IsHighScore { get; init; }

    /// <summary>Whether the song was cleared for the first time.</summary>
    public bool IsFirstClear { get; init; }

    public int Score { get; init; }
    public int MaxCombo { get; init; }
    public int PerfectPlus { get; init; }
    public int Perfect { get; init; }
    public int Good { get; init; }
    public int Break { get; init; }

    /// <summary>
    /// The number of notes in the chart by kind, no matter how many were hit. Vibrato notes count as long notes.
    /// </summary>
    public NoteCountBase? Notes { get; init; }

    /// <summary>Returns everything about the play that missions may count.</summary>
    public IEnumerable<QuestCondition> ToQuestConditions()
    {
        GoalType? clearGoal = Mode switch
        {
            StageModeType.Quick => GT_CLEAR_QUICK,
            StageModeType.Rank => GT_CLEAR_RANK,
            StageModeType.GhostPvp => GT_GHOSTBATTLE_CLEAR,
            _ => null,
        };
        if (IsGameOver || Mode == StageModeType.MainQuest)
            return ChartGoals(); // The game doesn't send the result of such a play to the server, only the song.
        bool isQuickPlay = Mode == StageModeType.Quick;
        return
        [
            .. clearGoal == null ? [] : StageGoals(clearGoal.Value),
            .. ChartGoals(),
            .. isQuickPlay ? SongGoals() : [],
            .. clearGoal == null ? [] : ModeGoals(clearGoal.Value),
            .. ResultGoals(),
            .. isQuickPlay ? DeckGoals() : [],
        ];
    }

    IEnumerable<QuestCondition> ChartGoals() =>
        Notes == null
            ? []
            :
            [
                new(GT_NOTE_COUNT, SubType: GST_NOTE, GoalValue: Notes.TapNoteCount),
                new(GT_NOTE_COUNT, SubType: GST_LONG_NOTE, GoalValue: Notes.LongNoteCount),
                new(GT_NOTE_COUNT, SubType: GST_FLICK_NOTE, GoalValue: Notes.FlickNoteCount),
                new(GT_NOTE_COUNT, SubType: GST_SLIDE_NOTE, GoalValue: Notes.SlideNoteCount),
            ];

    IEnumerable<QuestCondition> StageGoals(GoalType mode)
    {
        if (SongElement.GetGoalSubType() is { } element)
            yield return new(mode, SubType: element);
        GoalSubType? difficulty = Difficulty switch
        {
            StageDifficulty.SD_EASY => GST_EASY,
            StageDifficulty.SD_NORMAL => GST_NORMAL,
            StageDifficulty.SD_HARD => GST_HARD,
            _ => null,
        };
        if (difficulty is { } level)
            yield return new(mode, SubType: level);
    }

    IEnumerable<QuestCondition> SongGoals()
    {
        yield return new(GT_QUICK_SONG_MISSION_100, GoalCount: 0, GoalId: SongId);
        if (Break == 0 && !IsAutoPlay)
            yield return new(GT_CLEAR_QUICK_NO_MISS);
        if (IsFirstClear)
            yield return new(GT_CLEAR_QUICK_SONGCOUNT);
    }

    IEnumerable<QuestCondition> ModeGoals(GoalType mode)
    {
        var subType = GST_NONE;
        if (Mode == StageModeType.GhostPvp)
            subType = IsRevenge ? GST_PVP_REVENGE : GST_PVP_NORMAL;
        yield return new(mode, SubType: subType);
        yield return new(mode, SubType: GST_SCORE, GoalValue: Score);
        yield return new(mode, SubType: GST_SCORE_ACCUM, GoalValue: Score);
        if (IsHighScore)
            yield return new(mode, SubType: GST_HIGHSCORE);
        yield return new(mode, SubType: GST_PERFECTPLUS_RATE, GoalValue: (int)GetPercent(PerfectPlus));
        yield return new(mode, SubType: GST_PERFECTPLUS_COUNT, GoalValue: PerfectPlus);
    }

    IEnumerable<QuestCondition> ResultGoals()
    {
        yield return new(GT_COMBO, GoalValue: MaxCombo);
        yield return new(GT_SCORE, GoalValue: Score);
        yield return new(GT_PERFECT_PERCENT, GoalValue: (int)(GetPercent(PerfectPlus) + GetPercent(Perfect)));
        if (Break == 0)
            yield return new(GT_NO_MISS);
        if (Break == 0 && Good == 0)
            yield return new(GT_PERFECT);
        if (IsContinued)
            yield return new(GT_CONTINUE);
    }

    /// <summary>
    /// Counts the stars by element and skill. Returns nothing if one of them only supports others and therefore has no
    /// element.
    /// </summary>
    IEnumerable<QuestCondition> DeckGoals()
    {
        var stars = Stars
            .Select(static star => (Element: star.Element.GetGoalSubType(), Skill: GetGoal(star.Skill)))
            .ToArray();
        if (Array.Exists(stars, static star => star.Element == null))
            return [];
        GoalSubType[] order =
        [
            GST_VOCAL,
            GST_DANCE,
            GST_SESSION,
            GST_SKILL_JUDGEMENT,
            GST_SKILL_HP_INCREASE,
            GST_SKILL_SHIELD_GET,
            GST_SKILL_BOOST_RECOVER,
            GST_SKILL_HP_RECOVER,
            GST_SKILL_COMBO,
            GST_SKILL_EARN_SCORE_ONCE,
            GST_SKILL_EARN_SCORE_COOLTIME,
        ];
        return from kind in order
            let count = stars.Count(star => star.Element == kind || star.Skill == kind)
            where count > 0
            select new QuestCondition(GT_CLEAR_QUICK_PARTY, SubType: kind, GoalValue: count);
    }

    float GetPercent(int notes)
    {
        int total = PerfectPlus + Perfect + Good + Break;
        return total > 0 ? 100f * notes / total : 0;
    }

    static GoalSubType? GetGoal(SkillBase? skill) =>
        (skill?.InvokeObjectType, skill?.InvokeEffectType, skill?.InvokeType) switch
        {
            (SkillInvokeObjectType.Judgement, SkillInvokeEffectType.AwesomeToAwesomePlus, _) => GST_SKILL_JUDGEMENT,
            (SkillInvokeObjectType.Hp, SkillInvokeEffectType.Increase, _) => GST_SKILL_HP_INCREASE,
            (SkillInvokeObjectType.GoodShield, SkillInvokeEffectType.Get, _) => GST_SKILL_SHIELD_GET,
            (SkillInvokeObjectType.Boost, SkillInvokeEffectType.Recover, _) => GST_SKILL_BOOST_RECOVER,
            (SkillInvokeObjectType.Hp, SkillInvokeEffectType.Recover, _) => GST_SKILL_HP_RECOVER,
            (SkillInvokeObjectType.Combo, SkillInvokeEffectType.Multiplication, _) => GST_SKILL_COMBO,
            (SkillInvokeObjectType.Score, SkillInvokeEffectType.Get, SkillInvokeType.Passive) =>
                GST_SKILL_EARN_SCORE_ONCE,
            (SkillInvokeObjectType.Score, SkillInvokeEffectType.Get, SkillInvokeType.Active) =>
                GST_SKILL_EARN_SCORE_COOLTIME,
            _ => null,
        };
}
