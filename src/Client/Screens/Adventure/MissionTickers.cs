namespace Velmora;

/// <summary>Badges for the missions of an adventure: a layout can't know yet whose season will show.</summary>
public static class MissionTickers
{
    /// <summary>Stands in the layout; the number of the season comes behind it.</summary>
    public const string Key = "ADVENTURE_MISSION_NEW_S";

    /// <summary>Nothing for a season without missions.</summary>
    public static string GetKey(int seasonId) =>
        TickerManager.Instance.FindNodeIfAny(Key + seasonId) != null ? Key + seasonId : "";

    public static void EnableMissionTicker(this SceneVL2Config scene, int seasonId)
    {
        foreach (var badge in FindBadges(scene))
        {
            badge.RefreshTickerKey(GetKey(seasonId));
            badge.IsEnabled = true;
        }
    }

    public static void DisableMissionTicker(this SceneVL2Config scene)
    {
        foreach (var badge in FindBadges(scene))
        {
            badge.IsEnabled = false;
            badge.TickerHandler(on: false, 0);
        }
    }

    static IReadOnlyList<TickerComponent> FindBadges(SceneVL2Config scene) =>
        [
            .. scene
                .Object.FindAllInChildren<TickerComponent>(includeInactive: true)
                .Where(static badge => badge.TickerKey == Key),
        ];
}
