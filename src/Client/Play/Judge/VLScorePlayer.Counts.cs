using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

// The combo, and the counts for the result.
partial class VLScorePlayer
{
    public uint m_CurCombo { get; private set; }

    /// <summary>The combo at the previous judgement. <see cref="VLProgram"/> updates it.</summary>
    public uint m_PrevCurCombo { get; set; }
    public uint m_MaxCombo { get; private set; }
    public int m_NowJudgement { get; private set; }

    // Combo steps by judgement, including the factor that skills apply to the combo.
    public uint m_TotalHitCount { get; private set; }
    public uint m_AwesomePerfectCount { get; private set; }
    public uint m_AwesomeCount { get; private set; }
    public uint m_GoodCount { get; private set; }
    public uint m_BreakCount { get; private set; }

    // Combo steps by judgement, without that factor.
    public uint m_OriginalTotalHitCount { get; private set; }
    public uint m_OriginalAwesomePerfectCount { get; private set; }
    public uint m_OriginalAwesomeCount { get; private set; }
    public uint m_OriginalGoodCount { get; private set; }
    public uint m_OriginalBreakCount { get; private set; }

    // Hits by type of note. A held note counts once for each combo step. Flicks upwards are not counted.
    public uint m_NormalNoteCount { get; private set; }
    public uint m_LongNoteCount { get; private set; }
    public uint m_FlickNoteCount { get; private set; }
    public uint m_SlideNoteCount { get; private set; }
    public uint m_VibratoNoteCount { get; private set; }

    void ResetCounts()
    {
        m_CurCombo = m_PrevCurCombo = m_MaxCombo = 0;
        m_TotalHitCount = m_AwesomePerfectCount = m_AwesomeCount = m_GoodCount = m_BreakCount = 0;
        m_OriginalTotalHitCount =
            m_OriginalAwesomePerfectCount =
            m_OriginalAwesomeCount =
            m_OriginalGoodCount =
            m_OriginalBreakCount =
                0;
        m_NormalNoteCount = m_LongNoteCount = m_FlickNoteCount = m_SlideNoteCount = m_VibratoNoteCount = 0;
        m_JudgeDebug.Reset();
    }

    void Count(VLScoreEvent note, uint steps)
    {
        if (note.Judgement == ENUM_JUDGEMENT_BREAK)
        {
            m_CurCombo = 0;
            m_BreakCount++;
            m_OriginalBreakCount++;
            return;
        }
        uint multipliedSteps = steps * (uint)program.m_ComboMultiple;
        m_CurCombo += multipliedSteps;
        m_MaxCombo = Math.Max(m_MaxCombo, m_CurCombo);
        m_TotalHitCount += multipliedSteps;
        m_OriginalTotalHitCount += steps;
        if (note.Judgement == ENUM_JUDGEMENT_AWESOMEPERFECT)
        {
            m_AwesomePerfectCount += multipliedSteps;
            m_OriginalAwesomePerfectCount += steps;
        }
        else if (note.Judgement == ENUM_JUDGEMENT_AWESOME)
        {
            m_AwesomeCount += multipliedSteps;
            m_OriginalAwesomeCount += steps;
        }
        else if (note.Judgement == ENUM_JUDGEMENT_GOOD)
        {
            m_GoodCount += multipliedSteps;
            m_OriginalGoodCount += steps;
        }
        // csharpier-ignore
        switch (note.NoteType)
        {
            case eNoteType.Single when note.NoteDirection == eNoteDirection.Normal: m_NormalNoteCount += steps; break;
            case eNoteType.Single when note.NoteDirection != eNoteDirection.Up: m_FlickNoteCount += steps; break;
            case eNoteType.SingleLong: m_LongNoteCount += steps; break;
            case eNoteType.LinkHead or eNoteType.LinkTail: m_SlideNoteCount += steps; break;
            case eNoteType.Vibrato: m_VibratoNoteCount += steps; break;
        }
    }
}
