using Velmora.Data;
using static Velmora.Data.StageGoal.StageGoalType;

namespace Velmora;

/// <summary>Determines which goals of a stage a play has achieved.</summary>
public sealed class StageGoalChecker(
    IFinishedPlay play,
    ICommonStageBase currentStage,
    IReadOnlyList<DeckListItem?> deck,
    JudgmentResultProcessor judgmentProc
)
{
    /// <summary>Returns for each goal of the stage whether the play has achieved it.</summary>
    public bool[] CalculateStarCount() => [.. currentStage.Goals.Select(IsMet)];

    /// <summary>Returns whether the play has cleared the stage.</summary>
    /// <param name="all">
    /// Whether all goals are required, as in quests of the story. Otherwise the first one is sufficient.
    /// </param>
    public bool CheckStageClear(bool all)
    {
        var requiredGoals = all ? currentStage.Goals : currentStage.Goals.Take(1);
        return requiredGoals.All(IsMet);
    }

    bool IsMet(StageGoal goal)
    {
        int value = goal.GoalValue;
        int hpPercent = play.HPMax > 0 ? play.HP * 100 / play.HPMax : 0;
        return goal.GoalType switch
        {
            GL_NONE or GL_CLEAR => true,
            GL_ALL_COMBO => play.BreakCount == 0,
            GL_AWESOME_MORE => play.AwesomePerfectCount + play.AwesomeCount >= value,
            GL_AWESOME_PLUS_MORE => play.AwesomePerfectCount >= value,
            GL_GOOD_MORE => play.GoodCount >= value,
            GL_BREAK_LESS => play.BreakCount <= value,
            GL_COMBO_MORE => play.MaxCombo >= value,
            GL_DANCE_CHARACTER_MORE => CountStars(ElementType.EL_DANCE) >= value,
            GL_SESSION_CHARACTER_MORE => CountStars(ElementType.EL_SESSION) >= value,
            GL_VOCAL_CHARACTER_MORE => CountStars(ElementType.EL_VOCAL) >= value,
            GL_PERFECT => play is { BreakCount: 0, GoodCount: 0 },
            GL_BOOSTER_MORE => play.LeaderSkillCount >= value,
            GL_HP_MORE => hpPercent >= value,
            GL_SCORE_MORE => play.Score >= value,
            GL_AWESOME_MORE_PERCENT => judgmentProc.PerfectPercentF + judgmentProc.PerfectPlusPercentF >= value,
            GL_AWESOME_PLUS_MORE_PERCENT => judgmentProc.PerfectPlusPercentF >= value,
            GL_GOOD_MORE_PERCENT => judgmentProc.GoodPercentF >= value,
            GL_AWESOME_LESS => play.AwesomePerfectCount + play.AwesomeCount <= value,
            GL_BREAK_MORE => play.BreakCount >= value,
            GL_COMBO_LESS => play.MaxCombo <= value,
            GL_SCORE_LESS => play.Score <= value,
            _ => false, // GL_CLEAR_MORE can't be achieved in a single play.
        };
    }

    int CountStars(ElementType element) =>
        deck.Count(slot => slot is { InvenId: not 0 } && slot.GetElement() == element);
}
