using Velmora.Data;
using static Velmora.Data.AdventureStageType;

namespace Velmora;

static class AdventureVictory
{
    /// <summary>
    /// A place was won, by a play or at once: the season keeps what it brought, and missions count it.
    /// </summary>
    /// <param name="gainedStars">Than the player had there.</param>
    /// <param name="isDefeated">The boss has no HP left.</param>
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
