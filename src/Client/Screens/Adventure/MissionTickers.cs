namespace Velmora;

/// <summary>
/// Connects badges with the missions of an adventure season. Layouts are built before the season is known, so the
/// badges are connected later.
/// </summary>
public static class MissionTickers
{
    /// <summary>Badge key to use in layouts. The real key consists of this and the ID of the season.</summary>
    public const string Key = "ADVENTURE_MISSION_NEW_S";

    /// <summary>Returns the badge key of a season, or an empty string if the season has no missions.</summary>
    public static string GetKey(int seasonId) =>
        TickerManager.Instance.FindNodeIfAny(Key + seasonId) != null ? Key + seasonId : "";

    /// <summary>Connects the mission badges of a scene with a season.</summary>
    public static void EnableMissionTicker(this SceneVL2Config scene, int seasonId)
    {
        foreach (var badge in FindBadges(scene))
        {
            badge.RefreshTickerKey(GetKey(seasonId));
            badge.IsEnabled = true;
        }
    }

    /// <summary>Hides the mission badges of a scene until its season is known.</summary>
    public static void DisableMissionTicker(this SceneVL2Config scene)
    {
        foreach (var badge in FindBadges(scene))
        {
            badge.IsEnabled = false;
            badge.TickerHandler(on: false, count: 0);
        }
    }

    static IReadOnlyList<TickerComponent> FindBadges(SceneVL2Config scene) =>
        [
            .. scene
                .Object.FindAllInChildren<TickerComponent>(includeInactive: true)
                .Where(static badge => badge.TickerKey == Key),
        ];
}
