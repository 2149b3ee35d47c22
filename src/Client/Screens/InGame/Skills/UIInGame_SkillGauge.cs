using Orrik.Host;

namespace Velmora;

/// <summary>A ring at the bottom of a star's panel that shows how far her skill has charged.</summary>
public sealed partial class UIInGame_SkillGauge : Component
{
    bool isLeader;
    bool isRunning;

    public void Initialize(SkillData? skill, bool isLeader, bool isOneTime)
    {
        this.isLeader = isLeader;
        leaderIndicator.Object.Active = isLeader;
        icon.ApplySkillIcon(skill);
        skillEffect = isOneTime ? effectOneTime : effectContinuous;
        OnReset();
    }

    /// <summary>
    /// Sets the charge, from 0 to 1. Ignored while the skill is active. The leader's gauge always stays full.
    /// </summary>
    public void SetSkillGauge(float value)
    {
        if (!isRunning && (!isLeader || value == 1))
            charge.Value = value;
    }

    /// <summary>Sets how much of the active skill's duration has passed, from 0 to 1.</summary>
    public void SetSkillIntervalGauge(float value) => interval.Value = value;

    public void OnExecuteSkill()
    {
        ShowEffect(true);
        charge.Value = 1;
    }

    public void OnDismissSkill()
    {
        ShowEffect(false);
        interval.Value = 0;
        if (!isLeader)
            charge.Value = 0;
    }

    public void OnReset()
    {
        SetLeaderPulsing(false);
        ShowEffect(false);
        charge.Value = isLeader ? 1 : 0;
        interval.Value = 0;
    }
}
