using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Beside the leader's ring: a shield while any protects the combo, and gold while notes bring some.</summary>
public sealed class UIInGame_Buff : Component
{
    const float Beside = 112, Middle = -448;

    readonly UIInGame_SkillIcon shieldIcon = new("icon_shield"), goldStrikeIcon = new("icon_goldstrike");
    int referenceCount; // shields of several stars may overlap

    public void ActiveLeaderSkillIcon(SkillInvokeObjectType type)
    {
        if (IsShield(type)) referenceCount++;
        IconOf(type)?.OnIconActive();
    }

    public void InactiveLeaderSkillIcon(SkillInvokeObjectType type)
    {
        if (IsShield(type)) referenceCount = Math.Max(0, referenceCount - 1);
        if (!IsShield(type) || referenceCount == 0) IconOf(type)?.OnIconInactive();
    }

    public void UpdateBuffIcon(SkillInvokeObjectType type, int count)
    {
        if (type == SkillInvokeObjectType.Shield) shieldIcon.SetRemainCount(count);
    }

    public void UpdateBuffEffect(SkillInvokeObjectType type, int count)
    {
        if (type == SkillInvokeObjectType.Gold) goldStrikeIcon.SetRemainCount(count);
    }

    public void OnReset()
    {
        shieldIcon.OnIconInactive();
        goldStrikeIcon.OnIconInactive();
        referenceCount = 0;
    }

    protected override void Build() => Object.With(shieldIcon.At(-Beside, Middle), goldStrikeIcon.At(Beside, Middle));

    UIInGame_SkillIcon? IconOf(SkillInvokeObjectType type) => IsShield(type) ? shieldIcon : type == SkillInvokeObjectType.Gold ? goldStrikeIcon : null;

    static bool IsShield(SkillInvokeObjectType type) => type is SkillInvokeObjectType.Shield or SkillInvokeObjectType.GoodShield;
}

/// <summary>One of these marks, with how much there is of it.</summary>
public sealed class UIInGame_SkillIcon : Component
{
    readonly ClipPlayer activeAni = new();
    readonly Image buffImage;
    readonly Mark remainCount = Count("");

    public UIInGame_SkillIcon(string sprite) => buffImage = Sprite(sprite, 62, 62);

    public void SetRemainCount(int count)
    {
        remainCount.Text = count.ToString();
        remainCount.Object.Active = count > 0;
        activeAni.Play();
    }

    public void OnIconActive()
    {
        buffImage.Object.Active = true;
        activeAni.Play();
    }

    public void OnIconInactive() => buffImage.Object.Active = remainCount.Object.Active = false;

    protected override void Build()
    {
        Object.With(activeAni, buffImage.With(remainCount.At(26, 24)));
        activeAni.Add(new Clip("Pop", 0.35).Scale(buffImage, 1.7f, 1, Ease.OutBack));
        OnIconInactive();
    }
}
