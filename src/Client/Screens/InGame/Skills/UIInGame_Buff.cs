using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the effects of skills beside the leader's gauge: a shield that protects the HP or the combo, and the gold that
/// notes have earned.
/// </summary>
public sealed class UIInGame_Buff : Component
{
    const float OffsetX = 112;
    const float OffsetY = -448;

    readonly UIInGame_SkillIcon shieldIcon = new(SkillInvokeObjectType.Shield);
    readonly UIInGame_SkillEffect_Shield shieldEffect = new();
    readonly UIInGame_SkillEffect_GoldStrike goldStrikeEffect = new();

    // Number of active shields, because those of several stars may overlap.
    int referenceCount;

    public void ActiveLeaderSkillIcon(SkillInvokeObjectType type)
    {
        if (!IsShield(type))
            return;
        referenceCount++;
        shieldIcon.OnIconActive();
    }

    public void InactiveLeaderSkillIcon(SkillInvokeObjectType type)
    {
        if (type == SkillInvokeObjectType.Gold)
            goldStrikeEffect.OnGoldStrikeEnd();
        if (!IsShield(type))
            return;
        referenceCount = Math.Max(0, referenceCount - 1);
        if (referenceCount == 0)
            shieldIcon.OnIconInactive();
    }

    /// <summary>Sets the number beside the shield for the HP, or hides it if it is 0. Other effects have none.</summary>
    public void UpdateBuffIcon(SkillInvokeObjectType type, int count)
    {
        if (type != SkillInvokeObjectType.Shield)
            return;
        shieldIcon.SetIconImage(type);
        shieldIcon.SetRemainCount(count);
        shieldIcon.ApplyRemainCount();
    }

    public void UpdateBuffEffect(SkillInvokeObjectType type, int count)
    {
        if (type == SkillInvokeObjectType.Gold)
            goldStrikeEffect.OnGoldGet(count);
    }

    public void OnReset()
    {
        shieldIcon.OnIconInactive();
        shieldEffect.OnReset();
        goldStrikeEffect.OnReset();
        referenceCount = 0;
    }

    protected override void Build() =>
        Object.With(
            new Widget().With(shieldEffect, shieldIcon).At(-OffsetX, OffsetY),
            goldStrikeEffect.At(OffsetX, OffsetY)
        );

    static bool IsShield(SkillInvokeObjectType type) =>
        type is SkillInvokeObjectType.Shield or SkillInvokeObjectType.GoodShield;
}

/// <summary>The icon of a skill's effect with a number, such as the earned gold.</summary>
public sealed class UIInGame_SkillIcon(SkillInvokeObjectType initialType) : Component
{
    readonly AnimationPlayer activeAni = new();
    readonly Image buffImage = Sprite("", 62, 62);
    readonly IconLabel buffRemainCount = CountBadge("");
    int remainCount;

    public void SetIconImage(SkillInvokeObjectType type) =>
        buffImage.SpriteName = type switch
        {
            SkillInvokeObjectType.Shield or SkillInvokeObjectType.GoodShield => "icon_shield",
            SkillInvokeObjectType.Gold => "icon_goldstrike",
            _ => buffImage.SpriteName,
        };

    public void SetRemainCount(int count) => remainCount = count;

    public void ApplyRemainCount()
    {
        buffRemainCount.Text = remainCount.ToString();
        buffRemainCount.Object.Active = remainCount > 0;
        activeAni.Play();
    }

    public void OnIconActive()
    {
        buffRemainCount.Object.Active = false;
        buffImage.Object.Active = true;
        activeAni.Play();
    }

    public void OnIconInactive()
    {
        buffImage.Object.Active = false;
        buffRemainCount.Object.Active = false;
    }

    protected override void Build()
    {
        SetIconImage(initialType);
        Object.With(activeAni, buffImage.With(buffRemainCount.At(26, 24)));
        activeAni.Add(new Clip("Pop", 0.35).Scale(buffImage, 1.7f, 1, Ease.OutBack));
        OnIconInactive();
    }
}
