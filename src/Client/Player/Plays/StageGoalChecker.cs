using Velmora.Data;
using static Velmora.Data.StageGoal.StageGoalType;

namespace Velmora;

/// <summary>Decides which goals of its stage a play has met.</summary>
public sealed class StageGoalChecker(
    IFinishedPlay play,
    ICommonStageBase currentStage,
    IReadOnlyList<DeckListItem?> deck,
    JudgmentResultProcessor judgmentProc
)
{
    /// <summary>For each goal of the stage whether it was met.</summary>
    public bool[] CalculateStarCount() => [.. currentStage.Goals.Select(IsMet)];

    /// <param name="all">A quest of the story asks for all its goals, every other stage for its first one.</param>
    public bool CheckStageClear(bool all) =>
        all ? currentStage.Goals.All(IsMet) : currentStage.Goals is not [var requiredGoals, ..] || IsMet(requiredGoals);

    bool IsMet(StageGoal goal)
    {
        var value = goal.GoalValue;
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
            GL_HP_MORE => (play.HPMax > 0 ? play.HP * 100 / play.HPMax : 0) >= value,
            GL_SCORE_MORE => play.Score >= value,
            GL_AWESOME_MORE_PERCENT => judgmentProc.PerfectPercentF + judgmentProc.PerfectPlusPercentF >= value,
            GL_AWESOME_PLUS_MORE_PERCENT => judgmentProc.PerfectPlusPercentF >= value,
            GL_GOOD_MORE_PERCENT => judgmentProc.GoodPercentF >= value,
            GL_AWESOME_LESS => play.AwesomePerfectCount + play.AwesomeCount <= value,
            GL_BREAK_MORE => play.BreakCount >= value,
            GL_COMBO_LESS => play.MaxCombo <= value,
            GL_SCORE_LESS => play.Score <= value,
            _ => false, // one kind has no test, so nobody can meet it
        };
    }

    int CountStars(ElementType element) =>
        deck.Count(slot => slot is { InvenId: not 0 } && slot.GetElement() == element);
}
