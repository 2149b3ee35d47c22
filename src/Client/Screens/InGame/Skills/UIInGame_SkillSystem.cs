using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The rings of the stars' skills, and the captions of those that fire.</summary>
public sealed partial class UIInGame_SkillSystem : Component, ISkillSystemUI
{
    public void SetLeaderIdx(int leaderIdx) { }
    public void SetSkillType(int characterIndexInDeck, SkillData? skill, CharacterImageBase? thumbnailBase, bool isOneTime) { }
    public void Hide(int indexInUI) { }
    public void SetSkillGauge(int indexInUI, float value) { }
    public void SetSkillIntervalGauge(int indexInUI, float value) { }
    public void OnActiveNormalSkill(int indexInUI, string skillName, string skillDesc, CharacterImageBase? thumbnail) { }
    public void DeactiveNormalSkillEffect(int indexInDeck, float delay, Action<int>? onDismissCallback) { }
    public void OnActiveLeaderSkill(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType, string skillDesc, CharacterImageBase? thumbnailBase) { }
    public void OnInactiveLeaderSkill(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType) { }
    public void ActiveBuffIcon(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType) { }
    public void InactiveBuffIcon_TimeOut(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType) { }
    public void InactiveBuffIcon_Force(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType) { }
    public void UpdateBuffIcon(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType, int count) { }
    public void UpdateBuffEffect(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType, int count) { }
    public void OnReset() { }
}
