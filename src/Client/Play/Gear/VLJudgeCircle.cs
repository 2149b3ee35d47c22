using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>A judge circle in one style. It stays upright while the gear turns.</summary>
[TemplatePath("Prefabs/Judgement_3D/Judge_Normal_body", (int)eJudgeCircleStyle.Normal)]
[TemplatePath("Prefabs/Judgement_3D/Judge_GoldStrike_body", (int)eJudgeCircleStyle.GoldStrike)]
[TemplatePath("Prefabs/Judgement_3D/Judge_PerfUp_body", (int)eJudgeCircleStyle.PerformanceUp)]
[TemplatePath("Prefabs/Judgement_3D/Judge_JudgeChange_body", (int)eJudgeCircleStyle.JudgementChange)]
[TemplatePath("Prefabs/Judgement_3D/Judge_Shield_body", (int)eJudgeCircleStyle.Shield)]
public sealed class VLJudgeCircle : Component
{
    const string GuardClip = "Ani_Judge_Shield_guard";
    const string IdleClip = "Ani_Judge_Shield_Idle";

    AnimationPlayer? m_Ani;

    public void Play() => m_Ani?.Play();

    public void Stop() => m_Ani?.Stop();

    /// <summary>Plays the animation of a shield that absorbs a break.</summary>
    public void ShieldGuard()
    {
        if (m_Ani is not { } player || !Object.ActiveInHierarchy)
            return;
        player.Play(GuardClip);
        player.Queue(IdleClip);
    }

    /// <summary>Creates the outline in the size of the notes on its lanes.</summary>
    public void Initialize(float size)
    {
        var style = (eJudgeCircleStyle)(Object.Template?.Variant ?? 0);
        var outline = new JudgeOutline(style, size);
        Object.With(outline);
        if (style != eJudgeCircleStyle.Shield)
            return;
        m_Ani = Object.Add<AnimationPlayer>();
        m_Ani.Add(new Clip(IdleClip).Animate(strength => outline.ShieldFlash = strength, 0, 0));
        m_Ani.Add(new Clip(GuardClip, 0.4).Animate(strength => outline.ShieldFlash = strength, 1, 0, Ease.OutQuad));
    }

    protected override void Enabled() => LateFrame();

    protected override void LateFrame()
    {
        if (Object.WorldRotation != Quaternion.Identity)
            Object.WorldRotation = Quaternion.Identity;
    }
}
