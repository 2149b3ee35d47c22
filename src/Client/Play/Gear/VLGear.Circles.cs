using System.Numerics;
using static Velmora.VLScoreEvent;

namespace Velmora;

// The judge circles, in which notes have to be hit. Their style shows which skill is active.
partial class VLGear
{
    VLJudgeLineEffect m_JudgeLineEffect = null!;

    public eJudgeCircleStyle m_JudgementLineStyle { get; private set; }

    public void SetJudgementLineEffect(eJudgeCircleStyle style)
    {
        m_JudgementLineStyle = style;
        m_JudgeLineEffect.InActiveJudgeLineAll();
        bool isCenter = m_CenterLeftGearState == eNoteSide.CenterLeft;
        m_JudgeLineEffect.SetJudgeLine(style, isCenter ? eNoteSide.CenterLeft : m_LeftGearState);
        m_JudgeLineEffect.SetJudgeLine(style, isCenter ? eNoteSide.CenterRight : m_RightGearState);
    }

    public void RefreshJudgementLineEffect() => SetJudgementLineEffect(m_JudgementLineStyle);

    public void PrePlay() => m_JudgeLineEffect.PrePlay();

    public void OnShieldBreak(eNoteSide noteSide, uint trackIndex) =>
        m_JudgeLineEffect.OnShieldBreak(noteSide, ConvertTrackIndex_ToJudgeCircleTrackIndex(noteSide, trackIndex));

    /// <summary>Returns the world position of a judge circle.</summary>
    public Vector3 GetJudgeLineWorldPosition(eNoteSide side, int circleIdx) =>
        m_JudgeLineEffect.GetJudgeLineWorldPosition(side, circleIdx);

    /// <summary>Returns the index of the judge circle for a track, counted within its set of lanes.</summary>
    public static int ConvertTrackIndex_ToJudgeCircleTrackIndex(eNoteSide noteSide, uint trackIndex) =>
        (noteSide, trackIndex) switch
        {
            (eNoteSide.LeftBackward, 7) => 1,
            (eNoteSide.LeftBackward, 8) => 2,
            (eNoteSide.RightBackward, 10) => 1,
            (eNoteSide.RightBackward, 11) => 2,
            (eNoteSide.CenterLeft, 12) => 1,
            (eNoteSide.CenterRight, 14) => 1,
            _ => 0,
        };
}
