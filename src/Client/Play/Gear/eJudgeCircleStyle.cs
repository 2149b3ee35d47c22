namespace Velmora;

/// <summary>The styles of judge circles. The style shows which type of skill is active.</summary>
public enum eJudgeCircleStyle
{
    Normal,
    GoldStrike,
    PerformanceUp,
    JudgementChange,
    Shield,

    // Number of styles.
    Max,
}
