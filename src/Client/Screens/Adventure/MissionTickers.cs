namespace Velmora;

/// <summary>Badges for the missions of an adventure: a layout can't know yet whose season will show.</summary>
public static class MissionTickers
{
    /// <summary>Stands in the layout; the number of the season comes behind it.</summary>
    public const string Key = "ADVENTURE_MISSION_NEW_S";

    /// <summary>Nothing for a season without missions.</summary>
    public static string KeyOf(int seasonId) =>
        TickerManager.Instance.FindNodeIfAny(Key + seasonId) != null ? Key + seasonId : "";

    public static void EnableMissionTicker(this SceneVL2Config scene, int seasonId)
    {
        foreach (var badge in Of(scene))
        {
            badge.RefreshTickerKey(KeyOf(seasonId));
            badge.IsEnabled = true;
        }
    }

    public static void DisableMissionTicker(this SceneVL2Config scene)
    {
        foreach (var badge in Of(scene))
        {
            badge.IsEnabled = false;
            badge.TickerHandler(on: false, 0);
        }
    }

    static IReadOnlyList<TickerComponent> Of(SceneVL2Config scene) =>
        [.. scene.Object.AllBelow<TickerComponent>(inactive: true).Where(static badge => badge.TickerKey == Key)];
}
