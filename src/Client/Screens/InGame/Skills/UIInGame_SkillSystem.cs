using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the charge and the effects of all skills in the deck, and announces those that become active.
/// </summary>
public sealed partial class UIInGame_SkillSystem : Component, ISkillSystemUI
{
    /// <summary>Number of frames after which the images of the leader's banner have loaded.</summary>
    const int FramesBeforePrewarm = 23;

    int leaderIdx;

    /// <summary>
    /// The banner of the leader's skill. It is drawn below the notes, so it belongs to the renderer and is destroyed
    /// together with it.
    /// </summary>
    public UIInGame_LeaderSkillTypo m_LeaderSkillTypo { get; } = new();

    /// <summary>Sets the colors of the gauges and the leader's banner for the stars of a deck.</summary>
    public void ShowDeck(IReadOnlyList<DeckListItem?> deck, int leader)
    {
        for (int slot = 0; slot < Math.Min(deck.Count, m_SkillGauges.Length); slot++)
            if (deck[slot]?.CharacterData?.CharacterBase is { } star)
                m_SkillGauges[slot].Color = star.Element.GetColor();
        if (deck.ElementAtOrDefault(leader)?.CharacterData is { } leaderStar)
            m_LeaderSkillTypo.ShowStar(leaderStar);
    }

    public void SetLeaderIdx(int leaderIdx) => this.leaderIdx = leaderIdx;

    public void SetSkillType(
        int characterIndexInDeck,
        SkillData? skill,
        CharacterImageBase? thumbnailBase,
        bool isOneTime
    )
    {
        m_SkillGauges[characterIndexInDeck].Initialize(skill, characterIndexInDeck == leaderIdx, isOneTime);
        m_SkillTypographies[characterIndexInDeck].Initialize(skill);
        if (characterIndexInDeck == leaderIdx)
            m_LeaderSkillTypo.SetSkill(skill);
    }

    public void Hide(int indexInUI)
    {
        m_SkillGauges[indexInUI].Object.Active = false;
        m_SkillTypographies[indexInUI].Hide();
    }

    public void SetSkillGauge(int indexInUI, float value) => m_SkillGauges[indexInUI].SetSkillGauge(value);

    public void SetSkillIntervalGauge(int indexInUI, float value) =>
        m_SkillGauges[indexInUI].SetSkillIntervalGauge(value);

    public void OnActiveNormalSkill(int indexInUI, string skillName, string skillDesc, CharacterImageBase? thumbnail)
    {
        m_SkillGauges[indexInUI].OnExecuteSkill();
        m_SkillTypographies[indexInUI].OnExecuteSkill();
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Skill);
    }

    public void DeactiveNormalSkillEffect(int indexInDeck, float delay, Action<int>? onDismissCallback) =>
        Run(DeactiveNormalSkillEffectCo(indexInDeck, delay, onDismissCallback));

    public void OnActiveLeaderSkill(
        SkillInvokeObjectType objectType,
        SkillInvokeEffectType effectType,
        string skillDesc,
        CharacterImageBase? thumbnailBase
    )
    {
        m_LeaderSkillTypo.PlayCrossing();
        m_SkillGauges[leaderIdx].SetLeaderPulsing(true);
    }

    public void OnInactiveLeaderSkill(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType)
    {
        m_LeaderSkillTypo.Hide();
        m_SkillGauges[leaderIdx].SetLeaderPulsing(false);
    }

    public void ActiveBuffIcon(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType) =>
        m_Icon_Effect.ActiveLeaderSkillIcon(objectType);

    public void InactiveBuffIcon_Force(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType) =>
        m_Icon_Effect.InactiveLeaderSkillIcon(objectType);

    /// <summary>
    /// Hides the icon of an effect whose time is over. A shield stays visible until it breaks or its skill ends.
    /// </summary>
    public void InactiveBuffIcon_TimeOut(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType)
    {
        if (objectType == SkillInvokeObjectType.Gold)
            m_Icon_Effect.InactiveLeaderSkillIcon(objectType);
    }

    public void UpdateBuffIcon(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType, int count) =>
        m_Icon_Effect.UpdateBuffIcon(objectType, count);

    public void UpdateBuffEffect(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType, int count) =>
        m_Icon_Effect.UpdateBuffEffect(objectType, count);

    public void OnReset()
    {
        foreach (var gauge in m_SkillGauges)
            gauge.OnReset();
        foreach (var typography in m_SkillTypographies)
            typography.OnReset();
        m_LeaderSkillTypo.Hide();
        m_Icon_Effect.OnReset();
    }

    protected override void Started() => Run(Prewarm());

    IEnumerator<object?> DeactiveNormalSkillEffectCo(int slot, float delay, Action<int>? onDismissCallback)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        OnInactiveNormalSkill(slot);
        onDismissCallback?.Invoke(slot);
    }

    void OnInactiveNormalSkill(int slot)
    {
        m_SkillGauges[slot].OnDismissSkill();
        m_SkillTypographies[slot].OnDismissSkill();
    }

    /// <summary>Draws the leader's banner in advance, so that its first appearance does not delay the song.</summary>
    IEnumerator<object?> Prewarm()
    {
        for (int i = 0; i < FramesBeforePrewarm; i++)
            yield return null;
        if (m_LeaderSkillTypo.IsAlive)
            m_LeaderSkillTypo.Prerender();
    }
}
