using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>How the last note was hit, and the combo. Both lie on the field, below the heads of notes.</summary>
public sealed partial class UIInGame_Judgement2 : Component
{
    const int HighestCombo = 999_999;
    const double JudgementSeconds = 1;

    double hideAt;

    /// <summary>Without it nothing is shown.</summary>
    public bool m_IsActive { get; set; }

    public void SetJudgement(int judgement, int multiple)
    {
        if (!m_IsActive)
            return;
        var look = judgementLooks.GetValueOrDefault(judgement, judgementLooks[VLDefine.ENUM_JUDGEMENT_BREAK]);
        Wear(judgementLabel, look);
        hideAt = Clock.Time + JudgementSeconds;
        bool isBreak = judgement == VLDefine.ENUM_JUDGEMENT_BREAK;
        if (multiple is < 1 or > 4)
            Debug.LogError($"Wrong combo multiple\n{multiple}");
        ShowMultiple(isBreak || multiple is < 1 or > 4 ? 1 : multiple);
        judgementAni.Play(isBreak ? Break : Hit);
    }

    public void SetCombo(int judgement, int combo)
    {
        if (!m_IsActive)
            return;
        if (combo < 0)
            Debug.LogError("combo < 0\n");
        if (combo > HighestCombo)
            Debug.LogError("999999 < combo\n");
        comboObject.Active = judgementLooks.ContainsKey(judgement) && judgement != VLDefine.ENUM_JUDGEMENT_BREAK;
        if (!comboObject.Active)
            return;
        comboLabel.Text = Math.Clamp(combo, 0, HighestCombo).ToString();
        comboAni.Play(Hit);
        comboFx.OnCombo();
    }

    public void OnReset()
    {
        judgementLabel.Object.Active = comboObject.Active = false;
        comboFx.OnReset();
        ShowMultiple(1);
    }

    /// <summary>The judgement goes after a while; the combo stays.</summary>
    protected override void Frame()
    {
        if (Clock.Time > hideAt)
            judgementLabel.Object.Active = false;
    }
}
