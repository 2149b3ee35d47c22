using Velmora.Data;

namespace Velmora;

/// <summary>
/// What screens and other managers ask about the adventures. Without a current season there is nothing to tell.
/// </summary>
public interface IUserAdventureMapper
{
    /// <summary>Chooses the season that all else speaks of; 0 is none.</summary>
    void SetCurrentSeason(int season);

    /// <summary>One for each season; null before the server has told of it.</summary>
    IReadOnlyList<IAdventureSeasonInfo?> GetAllSeasonInfo();

    IAdventureSeasonInfo? GetCurrentSeasonInfo();

    /// <summary>Null for an unknown one.</summary>
    IAdventureSeasonInfo? GetSeasonInfo(int seasonId);

    int GetCurrentSeasonId();
    AdventureSeasonAsset? GetCurrentSeasonAsset();

    /// <summary>Adds what a play brought.</summary>
    AdventureSeasonAsset? UpdateCurrentSeasonAsset(int addStarCount, int addRivalKillCount, int addLegendKillCount);

    /// <summary>Where the player stands.</summary>
    int GetUserPositionStage();
    void UpdateUserPosition(int stageId);

    /// <summary>The boss who stands on a place; -1 for none. The legend comes out once all rivals are beaten.</summary>
    int GetBossFromStageId(int stageId);
    bool IsAliveBoss(int bossId);

    /// <summary>The places of all who are not beaten, the legend's first.</summary>
    IReadOnlyList<int> GetAliveBossStageList();

    bool CheckCurrentSeasonStageAllClear();
    int GetCurrentSeasonStageClearCount();

    /// <param name="stageType"><see cref="AdventureStageType.MaxStageType"/> for all.</param>
    int GetCurrentSeasonTotalStarCount(AdventureStageType stageType);

    AdventureStageType GetStageType(int stageId);

    /// <summary>A play of the stage has begun.</summary>
    void IncreaseStagePlayCount(int stageId);
}
