using Velmora.Data;
using static Velmora.Data.AdventureStageType;

namespace Velmora;

static class AdventureVictory
{
    /// <summary>
    /// Updates the current season and the missions after a stage was cleared, by a play or by a quick clear.
    /// </summary>
    /// <param name="gainedStars">Stars that the player has gained on this stage.</param>
    /// <param name="isDefeated">Whether the boss has no health left.</param>
    public static void RecordVictory(
        this IUserAdventureMapper adventures,
        AdventureStageBase stage,
        int gainedStars,
        bool isDefeated,
        IUserQuestMapper missions
    )
    {
        missions.CheckQuest(QuestEvents.AdventureStageCleared(stage, gainedStars, isDefeated));
        adventures.UpdateCurrentSeasonAsset(
            stage.StageType == Normal ? gainedStars : 0,
            CountDefeated(Rival),
            CountDefeated(Legend)
        );

        int CountDefeated(AdventureStageType bossType) => stage.StageType == bossType && isDefeated ? 1 : 0;
    }
}
