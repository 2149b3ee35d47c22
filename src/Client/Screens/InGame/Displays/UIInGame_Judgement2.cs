using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shows the judgement of the last note, and the combo. They never hide the heads of the notes.</summary>
public sealed partial class UIInGame_Judgement2 : Component
{
    const int MaxCombo = 999_999;
    const double JudgementSeconds = 1;

    double hideAt;

    /// <summary>Whether judgements and combos are shown.</summary>
    public bool m_IsActive { get; set; }

    public void SetJudgement(int judgement, int multiple)
    {
        if (!m_IsActive)
            return;
        var style = judgementStyles.GetValueOrDefault(judgement, judgementStyles[VLDefine.ENUM_JUDGEMENT_BREAK]);
        ApplyStyle(judgementLabel, style);
        hideAt = Clock.Time + JudgementSeconds;
        bool isBreak = judgement == VLDefine.ENUM_JUDGEMENT_BREAK;
        bool isValid = multiple is >= 1 and <= 4;
        if (!isValid)
            Debug.LogError($"Wrong combo multiple\n{multiple}");
        ShowComboMultiple(isValid && !isBreak ? multiple : 1);
        judgementAni.Play(isBreak ? BreakClip : HitClip);
    }

    public void SetCombo(int judgement, int combo)
    {
        if (!m_IsActive)
            return;
        if (combo < 0)
            Debug.LogError("combo < 0\n");
        if (combo > MaxCombo)
            Debug.LogError("999999 < combo\n");
        comboObject.Active = judgementStyles.ContainsKey(judgement) && judgement != VLDefine.ENUM_JUDGEMENT_BREAK;
        if (!comboObject.Active)
            return;
        comboLabel.Text = Math.Clamp(combo, 0, MaxCombo).ToString();
        comboAni.Play(HitClip);
        comboFx.OnCombo();
    }

    /// <summary>Fades out the combo of the last note.</summary>
    public void FadeOut()
    {
        if (comboObject.ActiveInHierarchy)
            comboAni.Play(FadeOutClip);
    }

    public void OnReset()
    {
        judgementLabel.Object.Active = false;
        comboObject.Active = false;
        comboFx.OnReset();
        ShowComboMultiple(1);
    }

    /// <summary>Hides the judgement after a while. The combo stays visible.</summary>
    protected override void Frame()
    {
        if (Clock.Time > hideAt)
            judgementLabel.Object.Active = false;
    }
}
