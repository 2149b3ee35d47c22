namespace Velmora;

/// <summary>Takes a boss's fight back to the map of the adventure, which shows what it changed.</summary>
/// <param name="StageId">Where the player stands.</param>
public sealed record PreviousStageInfo(
    int StageId,
    int BossId,
    int PrvHp,
    int RemainHP,
    int NewLegendId,
    int MaxHp,
    bool ClearLegend
);
