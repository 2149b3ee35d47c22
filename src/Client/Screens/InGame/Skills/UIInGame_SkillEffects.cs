using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows how much gold the notes have earned through a skill.</summary>
public sealed class UIInGame_SkillEffect_GoldStrike : Component
{
    readonly AnimationPlayer endAni = new();
    readonly UIInGame_SkillIcon goldGetting = new(SkillInvokeObjectType.Gold);

    public void OnGoldGet(int gold)
    {
        endAni.SnapToStart();
        goldGetting.OnIconActive();
        goldGetting.SetRemainCount(gold);
        goldGetting.ApplyRemainCount();
    }

    public void OnGoldStrikeEnd() => endAni.Play();

    public void OnReset()
    {
        endAni.Stop();
        goldGetting.OnIconInactive();
    }

    protected override void Build()
    {
        Object.With(endAni, goldGetting);
        endAni.Add(new Clip("End", 0.4).Scale(goldGetting, 1, 0, Ease.InBack).AtEnd(OnReset));
    }
}

/// <summary>
/// A light around the shield, with animations for when the shield appears and when it takes effect. Nothing plays them
/// yet.
/// </summary>
public sealed class UIInGame_SkillEffect_Shield : Component
{
    const string IntroClip = "anim_ingame_LeaderSkill_Shield_intro";
    const string GuardClip = "anim_ingame_LeaderSkill_Shield_on";
    const float Size = 86;

    readonly AnimationPlayer shieldAni = new();
    readonly Shape light = new Shape(Size, Size, null, Shape.Round).WithBorder(new(6, Theme.Gold));

    public void OnShieldActive() => Play(IntroClip);

    public void OnShieldGuard() => Play(GuardClip);

    public void OnReset() => light.Object.Active = false;

    protected override void Build()
    {
        Object.With(shieldAni, light);
        shieldAni.Add(new Clip(IntroClip, 0.4).Scale(light, 0.4f, 1, Ease.OutBack).Fade(light, 0, 1));
        shieldAni.Add(new Clip(GuardClip, 0.5).Scale(light, 1, 1.6f).Fade(light, 1, 0));
        OnReset();
    }

    void Play(string clip)
    {
        light.Object.Active = true;
        shieldAni.Play(clip);
    }
}
