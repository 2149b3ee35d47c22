namespace Velmora;

/// <summary>How circles look: each kind of skill that changes judging has its own style.</summary>
public enum eJudgeCircleStyle
{
    Normal,
    GoldStrike,
    PerformanceUp,
    JudgementChange,
    Shield,
    Max,
}
