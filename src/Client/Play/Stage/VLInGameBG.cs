using Orrik.Host;

namespace Velmora;

/// <summary>
/// The background of the stage. Shows another backdrop while the leader's skill is active, and hides distracting
/// effects in tutorials and calibration plays.
/// </summary>
/// <param name="leaderSkill">The backdrop that covers the normal one while the leader's skill is active.</param>
/// <param name="effects">The effects to hide in tutorials and calibration plays.</param>
public sealed class VLInGameBG(StageBackdrop leaderSkill, params Component[] effects) : Component
{
    const string ShowClip = "Show";
    const string HideClip = "Hide";

    readonly AnimationPlayer m_BGLSAni = new();

    public void SetBG(eInGameMode mode)
    {
        foreach (var effect in effects)
            effect.Object.Active = mode is not (eInGameMode.Tutorial or eInGameMode.Calibration);
    }

    public void OnLeaderSkillExecute() => m_BGLSAni.Play(ShowClip);

    public void OnLeaderSkillRelease() => m_BGLSAni.Play(HideClip);

    /// <summary>Shows the normal backdrop without a transition, before a play starts.</summary>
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
