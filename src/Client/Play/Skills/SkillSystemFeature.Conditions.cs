using Orrik.Host;
using Velmora.Data;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

// What skills wait for.
partial class SkillSystemFeature
{
    /// <summary>
    /// How far the skill is after this note, where 1 begins it; -1 when the note doesn't count for it.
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
            return isHit && note.NoteType == eNoteType.Single && VLProgram.IsLineChange(note) ? 1 : -1;
        if (MatchesCondition(skill.InvokeConditionType, note, isHit, scorePlayer.m_NowJudgement))
            return CountNote(deckIndex, skill.GetInvokeConditionValue(skillLevel));
        if (skill.InvokeConditionType != SkillInvokeConditionType.Combo)
            return -1;
        m_skillConditionCount[deckIndex] = 0;
        return 0;
    }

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

    float CountNote(int deckIndex, int requiredCount)
    {
        ref int count = ref m_skillConditionCount[deckIndex];
        float progress = ++count / (float)requiredCount;
        if (progress >= 1)
            count = 0;
        return progress;
    }

    static float Check_SkillExecuteConditionAll_ByTime(SkillData info, int skillLevel, SkillTimer? timer) =>
        info.InvokeConditionType == SkillInvokeConditionType.Second && timer != null ? timer.GetNTimesExecuted() : -1;

    static float Check_SkillIntervalConditionAll_ByTime(SkillData info, int skillLevel, SkillTimer? timer) =>
        info.InvokeConditionType == SkillInvokeConditionType.Second && timer != null ? timer.GetNTimesInterval() : -1;

    bool Check_SkillExecuteCondition_ByPassive(SkillData skill, int CharacterIndexInDeck) =>
        SkillProcessor.CheckPassiveSkillCondition(
            new PassiveSkillInGameData
            {
                StageElementType = program.m_songElement,
                LeaderIdx = program.m_LeaderIndex,
                CharacterList = Deck,
                CharacterIndexInDeck = CharacterIndexInDeck,
                SkillData = skill,
            }
        );

    // Further conditions, which no skill has yet.

    public static bool Check_ExecuteProbabilityRate(int percentRate) => GameRandom.NextFloat() <= percentRate * 0.01f;

    /// <summary>Whether HP has crossed this part of the whole since the last judgement, either way.</summary>
    public bool Check_HPPassThreshold(int HPPercent)
    {
        int threshold = (int)(HPPercent * 0.01f * program.GetHPMax());
        int hp = program.GetHP();
        return hp < threshold && prevHP >= threshold || hp > threshold && prevHP <= threshold;
    }

    public bool CheckSkillInGameMode(SkillPlayType type) =>
        (type, program.StageMode)
            is
                (SkillPlayType.COMMON, _)
                or
                (SkillPlayType.SOLO, StageModeType.MainQuest or StageModeType.Quick)
                or
                (SkillPlayType.RANK, StageModeType.Rank)
                or
                (SkillPlayType.PVP_SEMI, StageModeType.GhostPvp);

    public int GetSkillConditionCount(int deckIndex) => m_skillConditionCount[deckIndex];
}
