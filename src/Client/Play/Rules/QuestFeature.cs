/*
 * Follows one goal during a song and tells the attached display when it is reached or missed.
 * QuestRendererFeature calls one of the two Initialize overloads at each reset, and each overload
 * clears the field of the other source, so at most one of questBase and mainQuestGoal is set.
 * Judgement events refresh the counts in the processor and check goals on counts and percentages,
 * while goals on combo and score are checked in the handlers of those events.
 */
using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Data.StageGoal;

namespace Velmora;

/// <summary>
/// Tracks the progress of one goal during the song: that of a story quest, or that of the player's sudden mission.
/// </summary>
public sealed class QuestFeature(VLProgram program) : VLProgramFeatureBase(program)
{
    readonly JudgmentResultProcessor processor = new();
    QuestBase? questBase;
    StageGoal? mainQuestGoal;

    public bool IsAvailable => questBase != null || mainQuestGoal != null;

    /// <summary>
    /// Looked up at each access, because the renderer takes the display from the scene anew at
    /// every reset. It is null without a renderer or a display in the scene, and the calls through
    /// it are then skipped.
    /// </summary>
    IQuestUI? Display => (uiFeature as QuestRendererFeature)?.QuestUI;

    public void Initialize(MainQuestBase quest)
    {
        questBase = null;
        // A quest can have several goals, but just the first one that asks for more than clearing
        // the song is followed here.
        mainQuestGoal = quest.StageGoal.FirstOrDefault(static goal =>
            goal.GoalType is not (StageGoalType.GL_NONE or StageGoalType.GL_CLEAR)
        );
        string name = "";
        // A goal type without a text key, such as GL_GOOD_MORE_PERCENT, is still tracked, but its
        // name stays empty.
        if (mainQuestGoal is { } goal && FindTextKey(goal.GoalType) is { } key)
            name = key.UiLocalize(goal.GoalValue);
        SetGoal(name);
    }

    /// <param name="quest">The mission, or null if the player has none.</param>
    public void Initialize(QuestBase? quest)
    {
        mainQuestGoal = null;
        questBase = quest;
        // A null mission falls through to the empty name, and IsAvailable is then false, which
        // hides the display. The text of a percentage mission has a placeholder that starts at 0%
        // and is filled again after each judgement.
        SetGoal(
            quest?.Goal.goalType switch
            {
                GoalType.GT_COMBO or GoalType.GT_SCORE or GoalType.GT_PERFECT => quest.Content,
                GoalType.GT_PERFECT_PERCENT => quest.Content.Fill("0%"),
                _ => "",
            }
        );
    }

    public override void OnJudgement(VLScorePlayer scorePlayer, VLScoreEvent scoreEvent)
    {
        if (!IsAvailable)
            return;
        // The running totals of the score player replace the stored counts instead of being added
        // to them, so nothing is counted twice here.
        processor.SetPerfectPlus(scorePlayer.m_AwesomePerfectCount);
        processor.SetPerfect(scorePlayer.m_AwesomeCount);
        processor.SetGood(scorePlayer.m_GoodCount);
        processor.SetMiss(scorePlayer.m_BreakCount);
        processor.CalcTotal();
        processor.CalcAllJudgmentPercent();
        if (mainQuestGoal is { } goal)
            ShowStageGoal(goal);
        else if (questBase is { } mission)
            ShowMissionGoal(mission);
    }

    public override void OnComboChange(VLScorePlayer scorePlayer, IVLJudgement judgementInfo, uint newCombo)
    {
        if (!IsAvailable)
            return;
        processor.SetCurrentCombo(newCombo);
        Display?.SetCurrentCombo(newCombo);
        // The goal is compared with the longest combo, not the current one: after a combo of 60, a
        // goal of 50 still counts as reached when the combo restarts at 1.
        if (
            FindGoalValue(StageGoalType.GL_COMBO_MORE, GoalType.GT_COMBO) is { } goal
            && processor.MaxComboCount >= goal
        )
            Display?.PlayQuestCompleteAnimation();
    }

    public override void OnScoreChange(int newScore)
    {
        // No check of IsAvailable is needed, since FindGoalValue returns null when there is no
        // goal.
        if (FindGoalValue(StageGoalType.GL_SCORE_MORE, GoalType.GT_SCORE) is { } goal && newScore >= goal)
            Display?.PlayQuestCompleteAnimation();
    }

    /// <summary>
    /// Both goal fields must be set before this call, because IsAvailable decides from them whether
    /// the display is visible. The reset drops the counts and the longest combo of the previous
    /// attempt.
    /// </summary>
    void SetGoal(string name)
    {
        processor.Reset();
        Display?.Initialize(IsAvailable);
        Display?.SetQuestName(name);
    }

    void ShowStageGoal(StageGoal goal)
    {
        // Null means that judgements do not decide this goal type, and the display is left alone.
        // With 30 perfect plus and 20 perfect notes, GL_AWESOME_MORE with a value of 50 is
        // reached, but GL_AWESOME_PLUS_MORE is not, as it counts just the 30. Percentages relate
        // to the notes judged so far, so the answer can change back: 9 of 10 is 90%, and one break
        // later 9 of 11 is about 82%.
        bool? reached = goal.GoalType switch
        {
            StageGoalType.GL_AWESOME_MORE => processor.PerfectPlusCount + processor.PerfectCount >= goal.GoalValue,
            StageGoalType.GL_AWESOME_PLUS_MORE => processor.PerfectPlusCount >= goal.GoalValue,
            StageGoalType.GL_AWESOME_MORE_PERCENT => processor.PerfectPlusPercentF + processor.PerfectPercentF
                >= goal.GoalValue,
            StageGoalType.GL_AWESOME_PLUS_MORE_PERCENT => processor.PerfectPlusPercentF >= goal.GoalValue,
            StageGoalType.GL_GOOD_MORE_PERCENT => false, // Only the result of the play shows whether it was reached.
            _ => null,
        };
        if (reached is { } isReached)
            ShowResult(isReached);
    }

    void ShowMissionGoal(QuestBase mission)
    {
        // Combo and score missions are handled by OnComboChange and OnScoreChange, so they have no
        // case here.
        switch (mission.Goal.goalType)
        {
            case GoalType.GT_PERFECT_PERCENT:
                float percent = processor.PerfectPlusPercentF + processor.PerfectPercentF;
                // The text shows the percentage without its fraction, but the check below uses the
                // exact value: 89.9 appears as 89% and misses a goal of 90.
                Display?.SetQuestName(mission.Content.Fill($"{(int)percent}%"));
                ShowResult(percent >= mission.Goal.GoalValue);
                break;
            case GoalType.GT_PERFECT:
                ShowResult(processor.PerfectPlusCount + processor.PerfectCount >= mission.Goal.GoalValue);
                break;
        }
    }

    void ShowResult(bool isReached)
    {
        if (isReached)
            Display?.PlayQuestCompleteAnimation();
        else
            Display?.PlayQuestFailAnimation();
    }

    /// <summary>
    /// Returns the value to reach if the current goal is of one of the given types, or null. A story quest takes
    /// precedence over a mission.
    /// </summary>
    int? FindGoalValue(StageGoalType stageGoalType, GoalType missionGoalType)
    {
        // A story goal of another type ends the search with null. A GL_SCORE_MORE goal, for
        // example, gives OnComboChange nothing to compare.
        if (mainQuestGoal is { } stageGoal)
            return stageGoal.GoalType == stageGoalType ? stageGoal.GoalValue : null;
        if (questBase?.Goal is { } missionGoal && missionGoal.goalType == missionGoalType)
            return missionGoal.GoalValue;
        return null;
    }

    /// <summary>Returns the key of the text that describes a goal, or null.</summary>
    static string? FindTextKey(StageGoalType type) =>
        type switch
        {
            StageGoalType.GL_ALL_COMBO => "INGAME_CONDITION_ALL_COMBO_TXT",
            StageGoalType.GL_AWESOME_MORE => "INGAME_CONDITION_PERFECT_TXT",
            StageGoalType.GL_AWESOME_PLUS_MORE => "INGAME_CONDITION_PERFECT_PLUS_TXT",
            StageGoalType.GL_BREAK_LESS => "INGAME_CONDITION_BREAK_TXT",
            StageGoalType.GL_COMBO_MORE => "INGAME_CONDITION_COMBO_TXT",
            StageGoalType.GL_SCORE_MORE => "INGAME_CONDITION_SCORE_TXT",
            StageGoalType.GL_AWESOME_MORE_PERCENT => "INGAME_CONDITION_PERFECT_PERCENT_TXT",
            StageGoalType.GL_AWESOME_PLUS_MORE_PERCENT => "INGAME_CONDITION_PERFECT_PLUS_PERCENT_TXT",
            _ => null,
        };
}
