namespace Velmora.Data;

/// <summary>The costs and limits of duels and rank play. Shared by the game and the server.</summary>
public static class ContestRules
{
    /// <summary>The difficulties that a player can select.</summary>
    public static IReadOnlyList<StageDifficulty> Difficulties { get; } =
    [StageDifficulty.SD_EASY, StageDifficulty.SD_NORMAL, StageDifficulty.SD_HARD, StageDifficulty.SD_EXPERT];

    /// <summary>Returns the seconds in which a point of duel stamina recharges.</summary>
    public static int GetDuelStaminaInterval(this IConfigMapper config) =>
        config.GetConfigValue("PVP_STAMINA_COOLTIME", 0) * 60;

    /// <summary>Returns the duel stamina that a duel or a revenge costs.</summary>
    public static int GetDuelCost(this IConfigMapper config) => config.GetConfigValue("COST_PVP_STAMINA", 0);

    /// <summary>Returns how often a player can play against the same rival.</summary>
    public static int GetMaxDuelAttempts(this IConfigMapper config) => config.GetConfigValue("PVP_PLAY_LIMIT_COUNT", 3);

    /// <summary>Returns the duel stamina that a song of rank play costs. The song of the day is cheaper.</summary>
    public static int GetRankPlayCost(this IConfigMapper config, bool isTodaysSong) =>
        config.GetConfigValue(isTodaysSong ? "RANK_COST_PVP_STAMINA_DISCOUNT" : "RANK_COST_PVP_STAMINA", 0);

    /// <summary>
    /// Determines what it costs to replace the rivals with new ones, which is free after the player has played against
    /// enough of them. Returns false if the table has no price for this number of refreshes.
    /// </summary>
    /// <param name="playedRivals">Number of current rivals that the player has already played against.</param>
    /// <param name="refreshCount">How often the player has replaced the rivals this week.</param>
    public static bool GetRivalRefreshCost(
        this IGhostPVPMapper table,
        IConfigMapper config,
        int playedRivals,
        int refreshCount,
        out AssetType currency,
        out int price
    )
    {
        if (playedRivals < config.GetConfigValue("PVP_REFRESH_PLAY_COUNT", 3))
            return table.GetRefreshCost(refreshCount, out currency, out price);
        currency = AssetType.Gold;
        price = 0;
        return true;
    }
}
