/*
 * Connects the play's events to the buff system, which runs the skills, and to the booster, which
 * manages the leader's gauge. OnOpen registers the deck and hands the buff system its callbacks;
 * OnReset then restores the starting values, and OnStartSong sets the buff system going. During
 * the song, OnRun and OnJudgement let the buff system check which skills start or end, while combo
 * changes fill the gauge. A full gauge calls back into OnLeaderSkillBoosterCharged, which starts
 * the leader's skill. The percentages kept here are changed by the skill effects and read through
 * GetPerformanceMultiplier.
 */
using Velmora.Data;
using static Velmora.LeaderSkillBooster;

namespace Velmora;

/// <summary>Base class of features that run skills.</summary>
public abstract class BuffSystemFeature(VLProgram program) : VLProgramFeatureBase(program)
{
    public BuffSystem m_BuffSystem { get; } = new();
}

/// <summary>
/// Runs the skills of the deck during a play. The leader's skill starts when her gauge is full, those of the other
/// stars when their conditions are met.
/// </summary>
public sealed partial class SkillSystemFeature(VLProgram program) : BuffSystemFeature(program)
{
    /// <summary>
    /// Percentages indexed by kind of note, where 100 means unchanged. They are 0 until OnReset
    /// fills them, so it has to run before points are calculated.
    /// </summary>
    readonly int[] notePerformanceMultipliers = new int[(int)NotePerformanceType.MAX];
    readonly int[] m_skillConditionCount = new int[CharacterSystemFeature.CharacterCount];
    int m_GoldStrikeTotal;
    int m_LeaderSkillCount;
    /// <summary>
    /// The HP after the latest judgement, or the maximum after a recharge.
    /// </summary>
    int prevHP;
    /// <summary>
    /// Set once the final note is judged. From then on OnRun does nothing, so it starts and ends no
    /// more skills and the gauge stands still until OnReset.
    /// </summary>
    bool gameEnd;

    public LeaderSkillBooster m_LeaderSkillBooster { get; } = new();

    /// <summary>Returns the factor that the active skills apply to the points for a kind of note, in percent.</summary>
    public int GetPerformanceMultiplier(NotePerformanceType type) =>
        type < NotePerformanceType.MAX ? notePerformanceMultipliers[(int)type] : 100;

    // No skill changes these counters, so results always report 0.
    public int GetGoldStrike() => m_GoldStrikeTotal;

    public int GetLeaderSkillCount() => m_LeaderSkillCount;

    /// <summary>
    /// The index is the slot of the star. Empty slots are null, and a missing deck counts as an
    /// empty one.
    /// </summary>
    IReadOnlyList<IVLCharacter?> Deck => program.m_EquippedCharacters ?? [];
    bool IsTutorial => program.StageMode == StageModeType.Tutorial;
    /// <summary>
    /// Null if no display is attached. Skills then still take effect, just without being shown.
    /// </summary>
    SkillSystemRendererFeature? SkillRenderer => (SkillSystemRendererFeature?)uiFeature;

    public override void OnOpen(VLScorePlayer scorePlayer)
    {
        m_LeaderSkillBooster.Open();
        Array.Clear(m_skillConditionCount);
        m_BuffSystem.scoreTime = new ScorePlayerTime(scorePlayer);
        // Without a handicap feature, no handicap applies. The SKILL handicap switches off the
        // members' skills and LEADERSKILL the leader's, but the stars themselves are registered
        // either way.
        var handicap = GetFeature<HandicapFeature>()?.HandicapType ?? HandicapType.NONE;
        SetUpMembers(hasSkills: handicap != HandicapType.SKILL);
        SetUpLeader(hasSkill: handicap != HandicapType.LEADERSKILL);
        ConnectBuffSystem();
        // Has to come after SetUpLeader, which may enable the booster that is queried here.
        scorePlayer.m_Renderer.EnableLeaderSkillGauge(
            handicap != HandicapType.LEADERSKILL && m_LeaderSkillBooster.IsLeaderSkillEnabled()
        );
    }

    public override void OnReset(VLScorePlayer scorePlayer)
    {
        Array.Fill(notePerformanceMultipliers, 100);
        Array.Clear(m_skillConditionCount);
        m_GoldStrikeTotal = 0;
        m_LeaderSkillCount = 0;
        m_LeaderSkillBooster.Reset();
        m_BuffSystem.Reset();
        gameEnd = false;
    }

    public override void OnClose(VLScorePlayer scorePlayer) => m_BuffSystem.Close();

    public override void OnPause(VLScorePlayer scorePlayer) => m_BuffSystem.Pause();

    public override void OnResume(VLScorePlayer scorePlayer) => m_BuffSystem.Resume();

    public override void OnStartSong()
    {
        m_BuffSystem.Start();
        // Stars can bring a head start for the gauge, so it need not begin at zero.
        foreach (var star in Deck)
            if (star != null)
                m_LeaderSkillBooster.AddBoostValue(star.AddLeaderSkillGauge());
    }

    public override void OnRun(VLScorePlayer scorePlayer)
    {
        if (gameEnd)
            return;
        // In the tutorial no conditions are checked, but the gauge below is still updated and
        // drawn.
        if (!IsTutorial)
        {
            m_BuffSystem.CheckBuffConditionAllOnRun();
            m_BuffSystem.CheckBuffDismissAllOnRun();
        }
        var booster = m_LeaderSkillBooster;
        booster.UpdateBoosterState();
        scorePlayer.m_Renderer.UpdateBooster(
            booster.GetChargeGaugeValue(),
            booster.GetBoostGaugeValue(),
            booster.m_BoostValueMax
        );
    }

    public override void OnJudgement(VLScorePlayer scorePlayer, VLScoreEvent scoreEvent)
    {
        if (!IsTutorial)
        {
            m_BuffSystem.CheckBuffConditionAllOnJudgement(scorePlayer, scoreEvent);
            m_BuffSystem.CheckBuffDismissAllOnOnJudgement();
        }
        m_LeaderSkillBooster.UpdateBoosterStateOnJudgement();
        // Stored after the checks, so that during them prevHP still holds the older value and a
        // change of HP can be detected.
        prevHP = program.GetHP();
    }

    public override void OnComboChange(VLScorePlayer scorePlayer, IVLJudgement judgementInfo, uint newCombo)
    {
        // The gain depends on the judgement alone, not on the length of the combo.
        if (!IsTutorial)
            m_LeaderSkillBooster.AddBoostValue(judgementInfo.LeaderSkillGauge);
    }

    public override void OnFinalNoteJudged(bool allCombo) => gameEnd = true;

    public override void OnRechargeHP() => prevHP = program.GetHPMax();

    public override void OnShieldBreak(bool enableShield)
    {
        if (enableShield)
            m_BuffSystem.OnInactiveBuffIcon_Force(SkillInvokeObjectType.Shield, SkillInvokeEffectType.Get);
    }

    /// <summary>Sets the callbacks that show that the leader's gauge is full, and that it is empty again.</summary>
    public void SetBoosterCallBack(Action onBoosterCharged, Action onBoosterRelease)
    {
        m_LeaderSkillBooster.m_OnLSBCharged = onBoosterCharged;
        m_LeaderSkillBooster.m_OnLSBRelease = onBoosterRelease;
        // This links the full gauge to the skill itself, not just to its display, so the method
        // matters for the play as well.
        m_LeaderSkillBooster.m_OnLSBCharged_Program = OnLeaderSkillBoosterCharged;
    }

    void OnLeaderSkillBoosterCharged() => m_BuffSystem.ExecuteLeaderSkillBuff();

    void SetUpMembers(bool hasSkills)
    {
        for (int slot = 0; slot < Deck.Count; slot++)
        {
            m_BuffSystem.EnableSlot(slot, Deck[slot] != null);
            // The leader is left to SetUpLeader. Empty slots and stars without a skill are skipped
            // too, but only after EnableSlot has been told whether the slot is occupied.
            if (slot == program.m_LeaderIndex || Deck[slot] is not { Skill: { } skill } star)
                continue;
            m_BuffSystem.AddCharacterData(slot, star);
            if (hasSkills)
                m_BuffSystem.AddSkillData(slot, skill, star.SkillLevel);
        }
    }

    void SetUpLeader(bool hasSkill)
    {
        int slot = program.m_LeaderIndex;
        // An index outside the deck gives null here instead of an exception, and the play then has
        // no leader.
        if (Deck.ElementAtOrDefault(slot) is not { } leader)
            return;
        m_BuffSystem.SetLeaderCharacterData(slot, leader);
        if (!hasSkill)
            return;
        m_BuffSystem.SetLeaderSkillData(leader, program.StageMode);
        if (leader.Skill is { LeaderSkillPossible: true } skill)
            SetUpBooster(skill, slot, skill.GetLeaderDuration(program.StageMode, leader.SkillLevel));
    }

    void SetUpBooster(SkillData skill, int slot, (int Seconds, int Notes) duration)
    {
        bool isPassive = skill.InvokeType == SkillInvokeType.Passive;
        // A passive skill is decided once, at this point. If its condition is not met, the booster
        // is not enabled.
        if (isPassive && !Check_SkillExecuteCondition_ByPassive(skill, slot))
            return;
        // The first match wins: (8, 0) and (8, 20) run by time, (0, 20) by note count, and (0, 0)
        // by prompt. A passive skill ignores its duration here.
        var mode = duration switch
        {
            _ when isPassive => eBoosterMode.BoosterActivatingByPassive,
            { Seconds: >= 1 } => eBoosterMode.BoosterActivatingByTime,
            { Notes: >= 1 } => eBoosterMode.BoosterActivatingByNoteCount,
            _ => eBoosterMode.BoosterActivatingByPrompt,
        };
        m_LeaderSkillBooster.SetLeaderSkillBoosterActivtingMode(mode);
        // A passive skill does not wait for notes to fill the gauge, so it gets the full 100
        // percent at once.
        if (isPassive)
            m_LeaderSkillBooster.AddBoostValuePercent(100);
        m_LeaderSkillBooster.EnableLeaderSkillBooster(duration.Seconds);
        m_LeaderSkillBooster.EnableLeaderSkillBoosterNoteCount(duration.Notes);
    }

    /// <summary>
    /// The buff system decides when to ask and when to act, while the conditions and effects
    /// themselves stay in this class. A delegate must be set here for each of these steps before
    /// the song starts.
    /// </summary>
    void ConnectBuffSystem()
    {
        m_BuffSystem.m_BuffConditionChecker = Check_SkillExecuteConditionAll;
        m_BuffSystem.m_BuffConditionChecker_ByTime = Check_SkillExecuteConditionAll_ByTime;
        m_BuffSystem.m_BuffIntervalChecker_ByTime = Check_SkillIntervalConditionAll_ByTime;
        m_BuffSystem.m_BuffConditionChecker_ByPassive = Check_SkillExecuteCondition_ByPassive;
        m_BuffSystem.m_BuffExecuter = ExecuteBuff;
        m_BuffSystem.m_BuffDismisser = DismissBuff;
        m_BuffSystem.m_BuffAnimationDismisser = StopBuffAnimation;
        m_BuffSystem.m_LeaderSkillBuffExecuter = ExecuteLeaderSkillBuff;
        m_BuffSystem.m_LeaderSkillBuffDismisser = DismissLeaderSkillBuff;
    }
}
