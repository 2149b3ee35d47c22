/*
 * Translates the start and end of skills into animations, texts and effects on the judgement line.
 * SkillSystemFeature calls the OnBuff and OnLeaderBuff methods after it has changed the state of
 * the play, since the score, HP and active boosts are read from the program here and not passed
 * in. The leader's show takes a second path: OnAttachFeature registers callbacks with the booster,
 * which reports when the gauge is full and when it is released. The judgement line has a single
 * style at a time, so the latest skill to set it wins.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the effects of skills on the panels of the stars, on the lanes, and in the displays of score and HP.
/// </summary>
public sealed class SkillSystemRendererFeature(
    VLProgram program,
    IIngameScene ingameScene,
    VLGear m_Gear,
    CharacterSystem7 m_CharacterSystem,
    IngameLeaderSkillFX leaderSkillFX,
    VLInGameBG background
) : VLUIFeatureBase<SkillSystemFeature>
{
    SkillSystemFeature? skills;

    public override void OnAttachFeature(IVLProgramFeature feature)
    {
        // The cast fails with an exception for another kind of feature, so this display can only
        // be attached to a SkillSystemFeature.
        skills = (SkillSystemFeature)feature;
        skills.SetBoosterCallBack(OnLeaderSkillBoostCharged, OnLeaderSkillBoostRelease);
    }

    /// <summary>
    /// A scene that is not an IRulesScene has no skill UI, and the buff system then receives null.
    /// </summary>
    public override void OnOpen() =>
        skills?.m_BuffSystem.InitializeSkillUI((ingameScene as IRulesScene)?.m_SkillSystemUI);

    public override void OnStop()
    {
        // A play can stop while the leader's skill is running. Her animation and the background
        // are then ended here instead of by the booster.
        if (m_CharacterSystem.isLeaderSkillActive)
            OnLeaderSkillBoostRelease();
    }

    public override void OnReset() => m_CharacterSystem.OnReset();

    public void OnBuffExecute(SkillData info, int invokeEffectValue, int level, int indexOnUI)
    {
        m_CharacterSystem.PlaySkillAnimation(indexOnUI);
        // Types without a case, such as Combo or Boost, show nothing but the animation of the
        // star.
        switch (info.InvokeObjectType)
        {
            case SkillInvokeObjectType.Judgement:
                SetJudgementLineEffectBySkill(eJudgeCircleStyle.JudgementChange);
                break;
            case SkillInvokeObjectType.Score:
                // The score already contains the points, so the display is refreshed along with
                // the text. With English number formatting, 12000 appears as "+12,000".
                Execute_ScoreBonus(boostMode: true, $"+{invokeEffectValue:N0}");
                break;
            case SkillInvokeObjectType.Hp:
                // The maximum is passed as well, because an HP skill with the Increase effect
                // raises it.
                ingameScene.SetHP(program.GetHP(), program.GetHPMax());
                break;
            // The range relies on the order of the enum: a member inserted between these two would
            // be treated as a performance skill, here and in OnBuffDismiss.
            case >= SkillInvokeObjectType.PerformanceTap and <= SkillInvokeObjectType.PerformanceAll:
                Execute_PerformanceUp(true, info.InvokeObjectType);
                SetJudgementLineEffectBySkill(eJudgeCircleStyle.PerformanceUp);
                break;
            case SkillInvokeObjectType.ElementBonus:
                Execute_PerformanceUpAll(true);
                break;
            case SkillInvokeObjectType.Shield or SkillInvokeObjectType.GoodShield:
                SetJudgementLineEffectBySkill(eJudgeCircleStyle.Shield);
                break;
        }
    }

    public void OnBuffDismiss(SkillData info, int indexOnUI)
    {
        // Comes before the check below, because the star's own highlight ends with her skill even
        // if another skill keeps the shared effect going.
        StopBuffAnimation(indexOnUI);
        if (IsEffectStillActive(info.InvokeObjectType))
            return;
        switch (info.InvokeObjectType)
        {
            case SkillInvokeObjectType.Judgement or SkillInvokeObjectType.Shield or SkillInvokeObjectType.GoodShield:
                ResetJudgementLineEffect();
                break;
            case SkillInvokeObjectType.Score:
                // The end of a skill changes no points, so only the text is cleared and the score
                // is left alone.
                Execute_ScoreBonus(boostMode: false, "");
                break;
            case >= SkillInvokeObjectType.PerformanceTap and <= SkillInvokeObjectType.PerformanceAll:
                Execute_PerformanceUp(false, info.InvokeObjectType);
                ResetJudgementLineEffect();
                break;
            case SkillInvokeObjectType.ElementBonus:
                Execute_PerformanceUpAll(false);
                break;
        }
    }

    public void OnLeaderBuffExecute(SkillData info)
    {
        switch (info.InvokeObjectType)
        {
            case SkillInvokeObjectType.Score:
                // The score is refreshed but the text stays empty, so the amount is not shown for
                // a leader's skill.
                Execute_ScoreBonus(boostMode: true, "");
                // Returning here, as for Combo, leaves the style of the judgement line as it is.
                // PerformanceAll goes on instead, as it has both a scene effect and a style.
                return;
            case SkillInvokeObjectType.Combo:
                Execute_ComboBonus(true);
                return;
            case SkillInvokeObjectType.PerformanceAll:
                Execute_PerformanceUpAll(true);
                break;
        }
        // Types without a style of their own set the line back to Normal, even if another skill
        // had changed it.
        SetJudgementLineEffectByLeaderSkill(
            info.InvokeObjectType switch
            {
                SkillInvokeObjectType.Judgement => eJudgeCircleStyle.JudgementChange,
                SkillInvokeObjectType.PerformanceAll => eJudgeCircleStyle.PerformanceUp,
                SkillInvokeObjectType.Gold => eJudgeCircleStyle.GoldStrike,
                SkillInvokeObjectType.Shield or SkillInvokeObjectType.GoodShield => eJudgeCircleStyle.Shield,
                _ => eJudgeCircleStyle.Normal,
            }
        );
    }

    public void OnLeaderBuffDismiss(SkillData info)
    {
        // Relies on DismissLeaderSkillBuff having undone the effect already; otherwise the skill
        // would count itself as still active.
        if (IsEffectStillActive(info.InvokeObjectType))
            return;
        switch (info.InvokeObjectType)
        {
            case SkillInvokeObjectType.Combo:
                Execute_ComboBonus(false);
                return;
            case SkillInvokeObjectType.Score:
                Execute_ScoreBonus(boostMode: false, "");
                break;
            case SkillInvokeObjectType.PerformanceAll:
                Execute_PerformanceUpAll(false);
                break;
        }
        ResetJudgementLineEffect();
    }

    /// <param name="boostMode">Whether the score itself has changed, so that its display has to be updated.</param>
    public void Execute_ScoreBonus(bool boostMode, string bonusScoreText)
    {
        // Skipped when a bonus merely ends, since the text is then the only thing to change.
        if (boostMode)
            ingameScene.SetScore(program.GetScore());
        ingameScene.OnScoreBonus(bonusScoreText);
    }

    // The scene displays these effects in the same way.
    public void Execute_PerformanceUp(bool flag, SkillInvokeObjectType type) => ingameScene.OnPerformanceUp(flag);

    public void Execute_PerformanceUpAll(bool flag) => ingameScene.OnPerformanceUp(flag);

    public void Execute_ComboBonus(bool flag) => ingameScene.OnPerformanceUp(flag);

    public void SetJudgementLineEffectBySkill(eJudgeCircleStyle style) => m_Gear.SetJudgementLineEffect(style);

    public void SetJudgementLineEffectByLeaderSkill(eJudgeCircleStyle style) => m_Gear.SetJudgementLineEffect(style);

    public void ResetJudgementLineEffect() => m_Gear.SetJudgementLineEffect(eJudgeCircleStyle.Normal);

    /// <summary>
    /// Stops highlighting a star. Called when her skill ends, and again when its display has faded out.
    /// </summary>
    public void StopBuffAnimation(int indexOnUI) => m_CharacterSystem.StopSkillAnimation(indexOnUI);

    /// <summary>Returns whether another skill still has the effect of one that has ended.</summary>
    bool IsEffectStillActive(SkillInvokeObjectType type) =>
        type switch
        {
            SkillInvokeObjectType.Judgement => program.GetJudgementBoostCount() != 0,
            SkillInvokeObjectType.Shield or SkillInvokeObjectType.GoodShield => program.CheckShieldBreak()
                || program.CheckGoodShieldBreak(),
            _ => false,
        };

    /// <summary>
    /// The booster calls this through m_OnLSBCharged. The skill's effect is started by a separate
    /// callback, so this one handles only the show.
    /// </summary>
    void OnLeaderSkillBoostCharged()
    {
        m_CharacterSystem.PlayLeaderSkillAnimation();
        leaderSkillFX.PlayAnimation();
        background.OnLeaderSkillExecute();
    }

    /// <summary>
    /// Called by the booster when the gauge is released, and by OnStop if the show is still running
    /// at that point.
    /// </summary>
    void OnLeaderSkillBoostRelease()
    {
        m_CharacterSystem.StopLeaderSkillAnimation();
        background.OnLeaderSkillRelease();
    }
}
