using Orrik.Host;
using static Velmora.GearAnimator;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// The gear: the playing field on which the notes move. It has two sides, each of which turns one of its sets of lanes
/// to the player. The center lanes are always shown on both sides at once.
/// </summary>
public sealed partial class VLGear : Component
{
    GearAnimator m_GearAnimator = null!;

    public eNoteSide m_LeftGearState { get; private set; } = eNoteSide.LeftForward;
    public eNoteSide m_RightGearState { get; private set; } = eNoteSide.RightForward;
    public eNoteSide m_CenterLeftGearState { get; private set; } = eNoteSide.Disable;
    public eNoteSide m_CenterRightGearState { get; private set; } = eNoteSide.Disable;

    /// <summary>Tick of the last lane change of the left side.</summary>
    public uint LeftGearLineChangeTick { get; private set; }

    /// <summary>Tick of the last lane change of the right side.</summary>
    public uint RightGearLineChangeTick { get; private set; }

    /// <summary>Called when the gear has unfolded.</summary>
    public Action? m_IntroAnimationEndCallBack { get; set; }

    public void OnOpen(uint StartLineNum) => m_GearAnimator.ResetAnimation();

    public void OnReset(uint StartLineNum) => InitializeGear(StartLineNum);

    public void OnStart() => SetTouchPos(m_CenterLeftGearState);

    public void OnClose()
    {
        SetLeftGearState(eNoteSide.LeftForward);
        SetRightGearState(eNoteSide.RightForward);
        DisableCenterMode();
        m_GearAnimator.ResetAnimation();
        SetTouchPos_WhenAnimationIsEnd();
        OffCenterLight_WhenAnimationIsEnd();
        // All notes lie before this tick, so none of them can be hit until the next reset.
        SuperFlick_CenterMode(false, 999999999);
        SetJudgementLineEffect(eJudgeCircleStyle.Normal);
    }

    public void PlayIntroAnimation() => m_GearAnimator.ExecuteGearAnimation(eGearAnimation.Intro);

    public void PlayOutroAnimation() => m_GearAnimator.ExecuteGearAnimation(eGearAnimation.Outro);

    public void OnIntroAnimationEnd() => m_IntroAnimationEndCallBack?.Invoke();

    public void InitializeGear(uint startLineNum)
    {
        SetLeftGearState(eNoteSide.LeftForward);
        SetRightGearState(eNoteSide.RightForward);
        SuperFlick_CenterMode(false, 0);
        SetJudgementLineEffect(eJudgeCircleStyle.Normal);
        SetArbitaryLine((int)startLineNum, 0);
    }

    /// <summary>Shows 2, 4 or 6 lanes. Other numbers are ignored.</summary>
    public void SetArbitaryLine(int lineCount, uint tick)
    {
        switch (lineCount)
        {
            case 2:
                SuperFlick_CenterMode(false, tick);
                break;
            case 4:
                SuperFlick_CenterMode(true, tick);
                break;
            case 6:
                SuperFlick_CenterToBack(tick);
                break;
        }
    }

    // LL is the left side and RR the right side. F turns it to its forward lanes, B to its backward lanes.
    public void SuperFlick_LLF(uint tick) =>
        TurnLeft(eNoteSide.LeftForward, eGearAnimation.SuperFlickLLtoForward, tick);

    public void SuperFlick_LLB(uint tick) =>
        TurnLeft(eNoteSide.LeftBackward, eGearAnimation.SuperFlickLLtoBackward, tick);

    public void SuperFlick_RRF(uint tick) =>
        TurnRight(eNoteSide.RightForward, eGearAnimation.SuperFlickRRtoForward, tick);

    public void SuperFlick_RRB(uint tick) =>
        TurnRight(eNoteSide.RightBackward, eGearAnimation.SuperFlickRRtoBackward, tick);

    public void SuperFlick_LToggle(uint tick)
    {
        if (m_LeftGearState == eNoteSide.LeftBackward)
            SuperFlick_LLF(tick);
        else if (m_LeftGearState == eNoteSide.LeftForward)
            SuperFlick_LLB(tick);
    }

    public void SuperFlick_RToggle(uint tick)
    {
        if (m_RightGearState == eNoteSide.RightBackward)
            SuperFlick_RRF(tick);
        else if (m_RightGearState == eNoteSide.RightForward)
            SuperFlick_RRB(tick);
    }

    /// <summary>Shows the center lanes, or else the forward lanes of both sides.</summary>
    public void SuperFlick_CenterMode(bool isCenterMode, uint tick)
    {
        if (!isCenterMode)
        {
            DisableCenterMode();
            SuperFlick_LLF(tick);
            SuperFlick_RRF(tick);
            return;
        }
        SetCenterLights(true);
        m_CenterLeftGearState = eNoteSide.CenterLeft;
        m_CenterRightGearState = eNoteSide.CenterRight;
        m_GearAnimator.ExecuteGearAnimation(eGearAnimation.superflick_CL_to_Forward);
        m_GearAnimator.ExecuteGearAnimation(eGearAnimation.superflick_CR_to_Forward);
        SetLeftGearState(eNoteSide.Disable);
        SetRightGearState(eNoteSide.Disable);
        RefreshJudgementLineEffect();
        LeftGearLineChangeTick = RightGearLineChangeTick = tick;
    }

    /// <summary>Shows the backward lanes of both sides.</summary>
    public void SuperFlick_CenterToBack(uint tick)
    {
        DisableCenterMode();
        SuperFlick_LLB(tick);
        SuperFlick_RRB(tick);
    }

    public void DisableCenterMode()
    {
        SetCenterLights(false);
        m_CenterLeftGearState = m_CenterRightGearState = eNoteSide.Disable;
    }

    /// <summary>Repeats the animations that have led to the current lanes.</summary>
    public void RepeatCurrentAnimation()
    {
        if (m_LeftGearState == eNoteSide.LeftBackward)
            SuperFlick_LLB(LeftGearLineChangeTick);
        else if (m_LeftGearState == eNoteSide.LeftForward)
            SuperFlick_LLF(LeftGearLineChangeTick);
        if (m_CenterLeftGearState == eNoteSide.CenterLeft)
            m_GearAnimator.ExecuteGearAnimation(eGearAnimation.superflick_CL_to_Forward);
        if (m_RightGearState == eNoteSide.RightBackward)
            SuperFlick_RRB(RightGearLineChangeTick);
        else if (m_RightGearState == eNoteSide.RightForward)
            SuperFlick_RRF(RightGearLineChangeTick);
        if (m_CenterRightGearState == eNoteSide.CenterRight)
            m_GearAnimator.ExecuteGearAnimation(eGearAnimation.superflick_CR_to_Forward);
        RefreshJudgementLineEffect();
    }

    /// <summary>Mirrors the lanes of all sets.</summary>
    public void SetFlip(bool value)
    {
        m_TouchUnit.Flipped = value;
        foreach (var side in (ReadOnlySpan<GearSide>)[left, right])
        {
            side.Flipper.SetFlip(value);
            side.CenterFlipper.SetFlip(value);
        }
        SetTouchPos_WhenAnimationIsEnd();
        RepeatCurrentAnimation();
    }

    public KDCoordConverter? GetCoordConverter_ByTrackIndex(uint trackIndex) =>
        trackIndex switch
        {
            <= 2 => m_CoordConverterForwardLeft,
            <= 5 => m_CoordConverterForwardRight,
            <= 8 => m_CoordConverterBackwardLeft,
            <= 11 => m_CoordConverterBackwardRight,
            <= 13 => m_CoordConverterCenterL,
            <= 15 => m_CoordConverterCenterR,
            _ => null,
        };

    /// <summary>
    /// Whether the gear currently shows the lanes of an event. Tracks without lanes are always accepted.
    /// </summary>
    public bool CheckTrack_AndGearStatus(VLScoreEvent note) =>
        note.TrackIdx is >= VLDefine.ENUM_TRACK_EVENTINFO_START and <= VLDefine.ENUM_TRACK_EVENTINFO_END
        || note.NoteSide == m_LeftGearState
        || note.NoteSide == m_RightGearState
        || note.NoteSide == m_CenterLeftGearState
        || note.NoteSide == m_CenterRightGearState;

    /// <summary>Whether a note currently has a twin, which depends on the lanes that both sides show.</summary>
    public bool CheckTwinNote(bool isTwinNote, bool isTwinNoteAnothor) =>
        IsSplitGearState() ? isTwinNoteAnothor : isTwinNote;

    /// <summary>Whether one side shows its forward lanes and the other one its backward lanes.</summary>
    public bool IsSplitGearState() =>
        m_LeftGearState == eNoteSide.LeftBackward && m_RightGearState == eNoteSide.RightForward
        || m_LeftGearState == eNoteSide.LeftForward && m_RightGearState == eNoteSide.RightBackward;

    /// <summary>Sets the opacity of the edges of the lanes. From 0.5 on, they are fully opaque.</summary>
    public void SetOuterLineTransparency(float a) => LaneSurface.OuterLineAlpha = Math.Clamp(2 * a, 0, 1);

    void TurnLeft(eNoteSide state, eGearAnimation animation, uint tick)
    {
        SetLeftGearState(state);
        m_GearAnimator.ExecuteGearAnimation(animation);
        RefreshJudgementLineEffect();
        LeftGearLineChangeTick = tick;
    }

    void TurnRight(eNoteSide state, eGearAnimation animation, uint tick)
    {
        SetRightGearState(state);
        m_GearAnimator.ExecuteGearAnimation(animation);
        RefreshJudgementLineEffect();
        RightGearLineChangeTick = tick;
    }

    void SetLeftGearState(eNoteSide state)
    {
        m_LeftGearState = state;
        m_CoordConverterForwardLeft.SetActiveLight(state == eNoteSide.LeftForward);
        m_CoordConverterBackwardLeft.SetActiveLight(state == eNoteSide.LeftBackward);
    }

    void SetRightGearState(eNoteSide state)
    {
        m_RightGearState = state;
        m_CoordConverterForwardRight.SetActiveLight(state == eNoteSide.RightForward);
        m_CoordConverterBackwardRight.SetActiveLight(state == eNoteSide.RightBackward);
    }

    void SetCenterLights(bool on)
    {
        m_CoordConverterCenterL.SetActiveLight(on);
        m_CoordConverterCenterR.SetActiveLight(on);
    }
}
