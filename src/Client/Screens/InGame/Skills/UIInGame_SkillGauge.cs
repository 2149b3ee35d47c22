namespace Velmora;

/// <summary>How far the skill of a star has charged, as a ring at the foot of her panel.</summary>
public sealed partial class UIInGame_SkillGauge
{
    bool isLeader;
    bool isRunning;

    public void Initialize(SkillData? skill, bool isLeader, bool isOneTime)
    {
        this.isLeader = isLeader;
        leaderIndicator.Object.Active = isLeader;
        icon.ApplySkillIcon(skill);
        newSkillEffect = isOneTime ? effectOneTime : effectContinuous;
        OnReset();
    }

    /// <summary>That of the leader stays full; one that runs stands still.</summary>
    public void SetSkillGauge(float value)
    {
        if (!isRunning && (!isLeader || value == 1))
            charge.Value = value;
    }

    /// <summary>How much of its time has passed.</summary>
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
        (charge.Value, interval.Value) = (isLeader ? 1 : 0, 0);
    }
}
