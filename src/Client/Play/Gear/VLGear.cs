using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

public enum eJudgeCircleStyle { Normal, GoldStrike, PerformanceUp, JudgementChange, Shield, Max }

/// <summary>The field on which notes run: two sides that each turn one of their sets of lanes to the player, or both to the centre.</summary>
public sealed class VLGear : Component
{
    public Camera? m_InGameCamera { get; set; }

    public eNoteSide m_LeftGearState { get; private set; } = eNoteSide.LeftForward;
    public eNoteSide m_RightGearState { get; private set; } = eNoteSide.RightForward;
    public eNoteSide m_CenterLeftGearState { get; private set; } = eNoteSide.Disable;
    public eNoteSide m_CenterRightGearState { get; private set; } = eNoteSide.Disable;

    /// <summary>The tick at which a side last changed its lines.</summary>
    public uint LeftGearLineChangeTick { get; private set; }
    public uint RightGearLineChangeTick { get; private set; }

    /// <summary>Runs when the gear has unfolded.</summary>
    public Action? m_IntroAnimationEndCallBack { get; set; }

    public eJudgeCircleStyle m_JudgementLineStyle { get; private set; }

    public void OnOpen(uint StartLineNum) { }
    public void OnReset(uint StartLineNum) { }
    public void OnStart() { }
    public void OnClose() { }
    public void PlayIntroAnimation() { }
    public void PlayOutroAnimation() { }
    public void OnIntroAnimationEnd() => m_IntroAnimationEndCallBack?.Invoke();

    public void InitializeGear(uint startLineNum) { }

    /// <summary>Shows 2, 4 or 6 lines.</summary>
    public void SetArbitaryLine(int lineCount, uint tick) { }
    public void SuperFlick_LLF(uint tick) { }
    public void SuperFlick_LLB(uint tick) { }
    public void SuperFlick_RRF(uint tick) { }
    public void SuperFlick_RRB(uint tick) { }
    public void SuperFlick_LToggle(uint tick) { }
    public void SuperFlick_RToggle(uint tick) { }
    public void SuperFlick_CenterMode(bool isCenterMode, uint tick) { }
    public void SuperFlick_CenterToBack(uint tick) { }
    public void DisableCenterMode() { }
    public void RepeatCurrentAnimation() { }

    /// <summary>Mirrors the lanes of every set.</summary>
    public void SetFlip(bool value) { }

    public void SetJudgementLineEffect(eJudgeCircleStyle style) { }
    public void RefreshJudgementLineEffect() => SetJudgementLineEffect(m_JudgementLineStyle);
    public void PrePlay() { }
    public void OnShieldBreak(eNoteSide noteSide, uint trackIndex) { }

    public KDCoordConverter? GetCoordConverter_ByTrackIndex(uint trackIndex) => null;

    /// <summary>Whether the note lies on lanes that the gear shows.</summary>
    public bool CheckTrack_AndGearStatus(VLScoreEvent note) => false;

    /// <summary>Whether a note has a twin, as the two sides stand now.</summary>
    public bool CheckTwinNote(bool isTwinNote, bool isTwinNoteAnothor) => IsSplitGearState() ? isTwinNoteAnothor : isTwinNote;
    public bool IsSplitGearState() => false;

    public void SetOuterLineTransparency(float a) { }
    public void ShowMarker(bool flag) { }
}
