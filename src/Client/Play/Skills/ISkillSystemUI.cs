using Velmora.Data;

namespace Velmora;

/// <summary>Displays the skills of the stars during a play.</summary>
public interface ISkillSystemUI
{
    void SetLeaderIdx(int leaderIdx);
    void SetSkillType(int characterIndexInDeck, SkillData? skill, CharacterImageBase? thumbnailBase, bool isOneTime);
    void Hide(int indexInUI);

    /// <summary>Resets the display before the song starts again.</summary>
    void OnReset();

    /// <summary>Shows the progress towards the start of a skill, from 0 to 1.</summary>
    void SetSkillGauge(int indexInUI, float value);

    /// <summary>Shows how much of the duration of a skill has passed, from 0 to 1.</summary>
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
