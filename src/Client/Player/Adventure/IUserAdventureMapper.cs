namespace Velmora;

/// <summary>What screens and other managers ask about the adventures.</summary>
public partial interface IUserAdventureMapper
{
    int GetCurrentSeasonId();

    /// <summary>Null for an unknown one.</summary>
    IAdventureSeasonInfo? GetSeasonInfo(int seasonId);

    bool CheckCurrentSeasonStageAllClear();

    /// <summary>A play of the stage has begun.</summary>
    void IncreaseStagePlayCount(int stageId);
}
