/*
 * Works out how close a skill is to its start from judged notes or elapsed time, and whether the
 * deck meets a passive condition. The note check lets MatchesCondition decide whether a note
 * counts, and CountNote then advances the slot's entry in m_skillConditionCount and turns it into
 * progress. Time checks only read the SkillTimer, and SkillProcessor decides passive conditions.
 */
using Orrik.Host;
using Velmora.Data;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

// The conditions under which skills start.
partial class SkillSystemFeature
{
    /// <summary>
    /// Returns the progress towards the start of a skill after this note: the skill starts at 1. Returns -1 if the note
    /// does not count for the skill.
    /// </summary>
    float Check_SkillExecuteConditionAll(
        SkillData skill,
        int deckIndex,
        int skillLevel,
        VLScorePlayer scorePlayer,
        VLScoreEvent note
    )
    {
        bool isHit = VLProgram.IsHit(note.Judgement);
        if (skill.InvokeConditionType == SkillInvokeConditionType.ActiveLinechange)
        {
            // A line change starts the skill at once, so this condition bypasses the count.
            bool changesLines = note.NoteType == eNoteType.Single && VLProgram.IsLineChange(note);
            return isHit && changesLines ? 1 : -1;
        }
        if (MatchesCondition(skill.InvokeConditionType, note, isHit, scorePlayer.m_NowJudgement))
            return CountNote(deckIndex, skill.GetInvokeConditionValue(skillLevel));
        if (skill.InvokeConditionType != SkillInvokeConditionType.Combo)
            return -1;
        // Reached only when a combo skill gets a note that is not a hit, which breaks the combo.
        // Under other conditions, a note that does not match leaves the count as it is.
        m_skillConditionCount[deckIndex] = 0;
        return 0;
    }

    /// <summary>
    /// Awesome, Good and Miss depend only on judgement, which comes from the score player and not
    /// from the note. In the note type patterns, "or" joins the two types, so isHit is required for
    /// both.
    /// </summary>
    static bool MatchesCondition(SkillInvokeConditionType condition, VLScoreEvent note, bool isHit, int judgement) =>
        condition switch
        {
            SkillInvokeConditionType.Combo => isHit,
            SkillInvokeConditionType.TapNote => isHit && note is { NoteType: eNoteType.Single, IsDirectionNote: false },
            SkillInvokeConditionType.LongNote => isHit && note.NoteType is eNoteType.SingleLong or eNoteType.Vibrato,
            SkillInvokeConditionType.SlideNote => isHit && note.NoteType is eNoteType.LinkHead or eNoteType.LinkTail,
            SkillInvokeConditionType.FlickNote => isHit
                && note is { NoteType: eNoteType.Single, IsDirectionNote: true },
            SkillInvokeConditionType.VibratoNote => isHit && note.NoteType == eNoteType.Vibrato,
            SkillInvokeConditionType.Awesome => judgement == ENUM_JUDGEMENT_AWESOMEPERFECT
                || judgement == ENUM_JUDGEMENT_AWESOME,
            SkillInvokeConditionType.Good => judgement == ENUM_JUDGEMENT_GOOD,
            SkillInvokeConditionType.Miss => judgement == ENUM_JUDGEMENT_BREAK,
            _ => false,
        };

    /// <summary>Counts a note for a skill and returns the progress. At 1, the count starts again.</summary>
    float CountNote(int deckIndex, int requiredCount)
    {
        // The ref local writes the changes back to the array. With a required count of 3,
        // successive notes return 1/3, 2/3 and 1, then 1/3 again.
        ref int count = ref m_skillConditionCount[deckIndex];
        count++;
        float progress = count / (float)requiredCount;
        if (progress >= 1)
            count = 0;
        return progress;
    }

    /// <summary>
    /// The level is not needed here, but the BuffConditionChecker_ByTime delegate requires the
    /// parameter.
    /// </summary>
    static float Check_SkillExecuteConditionAll_ByTime(SkillData info, int skillLevel, SkillTimer? timer) =>
        info.InvokeConditionType == SkillInvokeConditionType.Second && timer != null ? timer.GetNTimesExecuted() : -1;

    static float Check_SkillIntervalConditionAll_ByTime(SkillData info, int skillLevel, SkillTimer? timer) =>
        info.InvokeConditionType == SkillInvokeConditionType.Second && timer != null ? timer.GetNTimesInterval() : -1;

    bool Check_SkillExecuteCondition_ByPassive(SkillData skill, int deckIndex) =>
        SkillProcessor.CheckPassiveSkillCondition(
            new PassiveSkillInGameData
            {
                StageElementType = program.m_songElement,
                LeaderIdx = program.m_LeaderIndex,
                CharacterList = Deck,
                CharacterIndexInDeck = deckIndex,
                SkillData = skill,
            }
        );

    // The methods below are not used yet.

    public static bool Check_ExecuteProbabilityRate(int percentRate) => GameRandom.NextFloat() <= percentRate * 0.01f;

    /// <summary>
    /// Whether the HP have crossed a percentage of their maximum since the last judgement, up or down.
    /// </summary>
    public bool Check_HPPassThreshold(int HPPercent)
    {
        // The cast rounds down: 50 percent of 1001 HP gives 500. Landing exactly on the threshold
        // does not count as crossing; the next change away from it does, because only the
        // comparisons with prevHP include equality.
        int threshold = (int)(HPPercent * 0.01f * program.GetHPMax());
        int hp = program.GetHP();
        bool hasFallen = hp < threshold && prevHP >= threshold;
        bool hasRisen = hp > threshold && prevHP <= threshold;
        return hasFallen || hasRisen;
    }

    /// <summary>
    /// SOLO covers the main quest here, unlike in SkillData.IsForMode, which pairs it with Quick
    /// alone.
    /// </summary>
    public bool CheckSkillInGameMode(SkillPlayType type) =>
        type switch
        {
            SkillPlayType.COMMON => true,
            SkillPlayType.SOLO => program.StageMode is StageModeType.MainQuest or StageModeType.Quick,
            SkillPlayType.RANK => program.StageMode == StageModeType.Rank,
            SkillPlayType.PVP_SEMI => program.StageMode == StageModeType.GhostPvp,
            _ => false,
        };

    /// <summary>
    /// Returns the raw number of notes counted since the last start, so it is 0 right after the
    /// count has been completed.
    /// </summary>
    public int GetSkillConditionCount(int deckIndex) => m_skillConditionCount[deckIndex];
}
