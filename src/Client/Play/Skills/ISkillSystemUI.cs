using Velmora.Data;

namespace Velmora;

/// <summary>What a play shows of the skills of its stars.</summary>
public interface ISkillSystemUI
{
    void SetLeaderIdx(int leaderIdx);
    void SetSkillType(int characterIndexInDeck, SkillData? skill, CharacterImageBase? thumbnailBase, bool isOneTime);
    void Hide(int indexInUI);

    /// <summary>Forgets the play: the same song begins again.</summary>
    void OnReset();

    /// <summary>How far the skill has charged, and how much of its time has passed: 0 to 1.</summary>
    void SetSkillGauge(int indexInUI, float value);
    void SetSkillIntervalGauge(int indexInUI, float value);

    void OnActiveNormalSkill(int indexInUI, string skillName, string skillDesc, CharacterImageBase? thumbnail);
    void DeactiveNormalSkillEffect(int indexInDeck, float delay, Action<int>? onDismissCallback);
    void OnActiveLeaderSkill(
        SkillInvokeObjectType objectType,
        SkillInvokeEffectType effectType,
        string skillDesc,
        CharacterImageBase? thumbnailBase
    );
    void OnInactiveLeaderSkill(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType);

    void ActiveBuffIcon(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType);
    void InactiveBuffIcon_TimeOut(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType);
    void InactiveBuffIcon_Force(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType);
    void UpdateBuffIcon(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType, int count);
    void UpdateBuffEffect(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType, int count);
}
