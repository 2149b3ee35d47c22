using Velmora.Data;
using static Velmora.Data.AdventureStageType;

namespace Velmora;

static class AdventureVictory
{
    /// <summary>
    /// A place was won, by a play or at once: the season keeps what it brought, and missions count it.
    /// </summary>
    /// <param name="moreStars">Than the player had there.</param>
    /// <param name="isBeaten">The boss has no HP left.</param>
    public static void Win(
        this IUserAdventureMapper adventures,
        AdventureStageBase place,
        int moreStars,
        bool isBeaten,
        IUserQuestMapper missions
    )
    {
        missions.CheckQuest(Deeds.Win(place, moreStars, isBeaten));
        adventures.UpdateCurrentSeasonAsset(
            place.StageType == Normal ? moreStars : 0,
            BeatenOf(Rival),
            BeatenOf(Legend)
        );

        int BeatenOf(AdventureStageType boss) => place.StageType == boss && isBeaten ? 1 : 0;
    }
}
