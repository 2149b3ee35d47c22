using Velmora.Data;

namespace Velmora;

/// <summary>
/// Gives access to the adventures and the player's progress in them. Methods for the current season return 0, null or
/// an empty list if no season is selected.
/// </summary>
public interface IUserAdventureMapper
{
    /// <summary>Selects the season that the other methods refer to; 0 selects none.</summary>
    void SetCurrentSeason(int season);

    /// <summary>
    /// Returns an entry for each season. It is null until the server has sent the period of the season.
    /// </summary>
    IReadOnlyList<IAdventureSeasonInfo?> GetAllSeasonInfo();

    IAdventureSeasonInfo? GetCurrentSeasonInfo();

    /// <summary>Returns the period of a season, or null if it is unknown.</summary>
    IAdventureSeasonInfo? GetSeasonInfo(int seasonId);

    int GetCurrentSeasonId();
    AdventureSeasonAsset? GetCurrentSeasonAsset();

    /// <summary>Adds the results of a play to the current season.</summary>
    AdventureSeasonAsset? UpdateCurrentSeasonAsset(int addStarCount, int addRivalKillCount, int addLegendKillCount);

    /// <summary>Returns the stage on which the player stands.</summary>
    int GetUserPositionStage();
    void UpdateUserPosition(int stageId);

    /// <summary>
    /// Returns the boss who stands on a stage, or -1 if there is none. The legend appears only after all rivals are
    /// defeated.
    /// </summary>
    int GetBossFromStageId(int stageId);
    bool IsAliveBoss(int bossId);

    /// <summary>Returns the stages on which undefeated bosses stand, starting with the legend's.</summary>
    IReadOnlyList<int> GetAliveBossStageList();

    bool CheckCurrentSeasonStageAllClear();
    int GetCurrentSeasonStageClearCount();

    /// <param name="stageType"><see cref="AdventureStageType.MaxStageType"/> counts the stars of all stages.</param>
    int GetCurrentSeasonTotalStarCount(AdventureStageType stageType);

    AdventureStageType GetStageType(int stageId);

    /// <summary>Counts a play that has started.</summary>
    void IncreaseStagePlayCount(int stageId);
}
