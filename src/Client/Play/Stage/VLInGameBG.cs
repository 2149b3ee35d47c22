using Orrik.Host;

namespace Velmora;

/// <summary>
/// The stage behind the field: another one as long as the leader's skill runs, and a quiet one in lessons.
/// </summary>
/// <param name="leaderSkill">Lies over the usual one.</param>
/// <param name="effects">What distracts.</param>
public sealed class VLInGameBG(StageBackdrop leaderSkill, params Component[] effects) : Component
{
    const string ShowClip = "Come";
    const string HideClip = "Go";

    readonly AnimationPlayer m_BGLSAni = new();

    public void SetBG(eInGameMode mode)
    {
        foreach (var effect in effects)
            effect.Object.Active = mode is not (eInGameMode.Tutorial or eInGameMode.Calibration);
    }

    public void OnLeaderSkillExecute() => m_BGLSAni.Play(ShowClip);

    public void OnLeaderSkillRelease() => m_BGLSAni.Play(HideClip);

    /// <summary>At once, before a play.</summary>
    public void OnResetRenderer()
    {
        m_BGLSAni.Stop();
        leaderSkill.Alpha = 0;
    }

    protected override void Build()
    {
        Object.With(m_BGLSAni);
        m_BGLSAni.Add(new Clip(ShowClip, 0.35).Fade(leaderSkill, 0, 1));
        m_BGLSAni.Add(new Clip(HideClip, 0.6).Fade(leaderSkill, 1, 0));
        leaderSkill.Alpha = 0;
    }
}
