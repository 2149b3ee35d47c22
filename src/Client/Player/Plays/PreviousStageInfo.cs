namespace Velmora;

/// <summary>The result of a fight against a boss. The map of the adventure shows it after the play.</summary>
/// <param name="StageId">The stage at whose position the boss was on the map.</param>
/// <param name="BossId">The stage of the boss.</param>
/// <param name="PrvHp">HP of the boss before the play.</param>
/// <param name="RemainHP">HP of the boss after the play.</param>
/// <param name="NewLegendId">The stage of the current legend, or 0 if there is none.</param>
/// <param name="ClearLegend">Whether the legend leaves the map, because she was defeated or has escaped.</param>
public sealed record PreviousStageInfo(
    int StageId,
    int BossId,
    int PrvHp,
    int RemainHP,
    int NewLegendId,
    int MaxHp,
    bool ClearLegend
);
