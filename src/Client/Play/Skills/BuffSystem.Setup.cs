using Velmora.Data;

namespace Velmora;

// Takes the skills of the deck, and passes their state to the display.
partial class BuffSystem
{
    public void EnableSlot(int idxInDeck, bool enabled) => m_EnabledFlags[idxInDeck] = enabled;

    public void AddCharacterData(int indexInDeck, IVLCharacter character) =>
        m_BuffList.Add(
            new()
            {
                Character = character,
                m_CharacterImageBase = character.DotImgBase,
                m_IndexInDeck = indexInDeck,
            }
        );

    public void AddSkillData(int indexInDeck, SkillData? skillData, int skillLevel)
    {
        if (skillData == null || m_BuffList.Find(buff => buff.m_IndexInDeck == indexInDeck) is not { } buff)
            return;
        buff.Skill = skillData;
        buff.SkillLevel = skillLevel;
        buff.m_TimeOutputSecond = skillData.GetInvokeSecond(skillLevel);
        buff.m_TimeOutputCount = skillData.GetInvokeCount(skillLevel);
        if (skillData.InvokeConditionType != SkillInvokeConditionType.Second || scoreTime == null)
            return;
        buff.m_TimerGameStarted = new(scoreTime);
        buff.m_TimerGameStarted.Reset(skillData.GetInvokeConditionValue(skillLevel), buff.m_TimeOutputSecond);
    }

    public void SetLeaderCharacterData(int idx, IVLCharacter? leaderCharacter)
    {
        LeaderSkillBuff.m_IndexInDeck = idx;
        if (leaderCharacter == null)
            return;
        LeaderSkillBuff.Character = leaderCharacter;
        LeaderSkillBuff.m_CharacterImageBase = leaderCharacter.DotImgBase;
    }

    public void SetLeaderSkillData(IVLCharacter? leaderCharacter, StageModeType ingameMode)
    {
        if (leaderCharacter == null)
            return;
        int level = leaderCharacter.SkillLevel;
        LeaderSkillBuff.Skill = leaderCharacter.Skill;
        LeaderSkillBuff.SkillLevel = level;
        LeaderSkillBuff.Reset();
        if (leaderCharacter.Skill is not { } skill)
            return;
        var (seconds, notes) = skill.GetLeaderDuration(ingameMode, level);
        LeaderSkillBuff.m_TimeOutputSecond = seconds;
        LeaderSkillBuff.m_TimeOutputCount = notes;
    }

    public void InitializeSkillUI(ISkillSystemUI? ui)
    {
        m_SkillSystemUI = ui;
        if (ui == null)
            return;
        int leader = LeaderSkillBuff.m_IndexInDeck;
        ui.SetLeaderIdx(leader);
        foreach (var buff in m_BuffList)
            ui.SetSkillType(
                buff.m_IndexInDeck,
                buff.Skill,
                buff.m_CharacterImageBase,
                isOneTime: buff.m_TimeOutputSecond == 0
            );
        ui.SetSkillType(leader, LeaderSkillBuff.Skill, LeaderSkillBuff.m_CharacterImageBase, isOneTime: true);
        for (int slot = 0; slot < m_EnabledFlags.Length; slot++)
            if (!m_EnabledFlags[slot])
                ui.Hide(slot);
    }

    public void UpdateBuffIcon(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType, int count) =>
        m_SkillSystemUI?.UpdateBuffIcon(objectType, effectType, count);

    public void UpdateBuffEffect(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType, int count) =>
        m_SkillSystemUI?.UpdateBuffEffect(objectType, effectType, count);

    public void OnInactiveBuffIcon_Force(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType) =>
        m_SkillSystemUI?.InactiveBuffIcon_Force(objectType, effectType);

    /// <summary>Shows the progress that a tutorial sets. In tutorials, skills don't start by themselves.</summary>
    public void SetSkillGaugeForTutorial(int indexInDeck, float value) =>
        m_SkillSystemUI?.SetSkillGauge(indexInDeck, value);
}
