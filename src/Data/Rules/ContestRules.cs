namespace Velmora.Data;

/// <summary>What duels and rank play cost. Game and server ask alike.</summary>
public static class ContestRules
{
    /// <summary>Those that a player can choose.</summary>
    public static IReadOnlyList<StageDifficulty> Difficulties { get; } =
    [StageDifficulty.SD_EASY, StageDifficulty.SD_NORMAL, StageDifficulty.SD_HARD, StageDifficulty.SD_EXPERT];

    /// <summary>The duel stamina for a duel or a revenge.</summary>
    public static int GetDuelCost(this IConfigMapper config) => config.GetConfigValue("COST_PVP_STAMINA", 0);

    /// <summary>How often a player can try to beat the same rival.</summary>
    public static int GetMaxDuelAttempts(this IConfigMapper config) => config.GetConfigValue("PVP_PLAY_LIMIT_COUNT", 3);

    /// <summary>The duel stamina for a song of rank play. The one of the day costs less.</summary>
    public static int GetRankPlayCost(this IConfigMapper config, bool isTodaysSong) =>
        config.GetConfigValue(isTodaysSong ? "RANK_COST_PVP_STAMINA_DISCOUNT" : "RANK_COST_PVP_STAMINA", 0);

    /// <summary>
    /// What new rivals cost: nothing once the player has met enough of hers. False where no row says it.
    /// </summary>
    /// <param name="playedRivals">The rivals whom she has played against.</param>
    /// <param name="refreshCount">How often she has asked for new ones this week.</param>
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
        (currency, price) = (AssetType.Gold, 0);
        return true;
    }
}
