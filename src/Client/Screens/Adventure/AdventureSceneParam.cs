namespace Velmora;

/// <summary>What a play has changed on the map of an adventure.</summary>
public sealed class AdventureSceneParam : SceneParam
{
    public PreviousStageInfo? PrvStageInfo { get; init; }
    public StageData? StageData { get; init; }
    public bool IsClearedCurGame { get; init; }
    public bool FirstClear { get; init; }
}
