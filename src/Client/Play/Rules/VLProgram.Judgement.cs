using Velmora.Data;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

// The effects of a judged note: sound, HP and score.
partial class VLProgram
{
    readonly int[] justHitCharacterPerformance = new int[CharacterSystemFeature.CharacterCount];

    /// <summary>Returns the score that the star in a deck slot gained with the last judgement.</summary>
    public int GetJustHitCharacterScore(int idx) => justHitCharacterPerformance[idx];

    public IVLJudgement GetJudgement(int judgement) => m_JudgementList[judgement];

    public void OnUpdateJudgment(VLScorePlayer scorePlayer, VLScoreEvent noteEvent)
    {
        bool isHit = IsHit(noteEvent.Judgement);
        if (isHit)
            PlayHitSound(noteEvent);
        ChangeHP(noteEvent.Judgement);
        foreach (var feature in features)
            feature.OnJudgement(scorePlayer, noteEvent);
        Array.Clear(justHitCharacterPerformance);
        if (isHit)
        {
            ScoreHit(scorePlayer, noteEvent, GetJudgement(noteEvent.Judgement));
            UpdateRivalScore();
        }
        scorePlayer.m_PrevCurCombo = scorePlayer.m_CurCombo;
    }

    /// <summary>
    /// Returns whether a note is hit automatically. This applies to notes that change the lanes while
    /// <see cref="autoPlayLineChange"/> is set.
    /// </summary>
    /// <param name="action">Always null.</param>
    public bool CheckAutoPlayNote(VLScoreEvent noteEvent, out Action? action)
    {
        action = null;
        return autoPlayLineChange && IsLineChange(noteEvent);
    }

    internal static bool IsHit(int judgement) => judgement != ENUM_JUDGEMENT_BREAK && judgement != ENUM_JUDGEMENT_NONE;

    /// <summary>Returns whether a note changes the lanes of the gear when it is hit.</summary>
    internal static bool IsLineChange(VLScoreEvent note) =>
        note.NoteDirection
            is eNoteDirection.LeftSuper1
                or eNoteDirection.RightSuper1
                or eNoteDirection.RightSuper2
                or eNoteDirection.LeftSuper2;

    void ScoreHit(VLScorePlayer scorePlayer, VLScoreEvent note, IVLJudgement judgement)
    {
        uint combo = scorePlayer.m_CurCombo;
        uint before = scorePlayer.m_PrevCurCombo;
        if (combo == 0 || combo == before)
            return;
        foreach (var feature in features)
            feature.OnComboChange(scorePlayer, judgement, combo);
        int step = (int)(combo - before);
        if (step <= 0)
            return;
        AddScore(characterSystemFeature.CalcScoreOnJudgementHit(judgement, note, step));
        for (int slot = 0; slot < justHitCharacterPerformance.Length; slot++)
            justHitCharacterPerformance[slot] = characterSystemFeature.CalcCharacterNoteScoreOnJudgementHit(
                slot,
                judgement,
                note,
                step
            );
    }

    /// <summary>
    /// Plays the sound of a hit. A held note sounds only at its start, and two notes that are hit together sound only
    /// once.
    /// </summary>
    void PlayHitSound(VLScoreEvent note)
    {
        if (note.AlreadySound || note.NoteType == eNoteType.LinkTail)
            return;
        bool isHeld = note.NoteType is eNoteType.SingleLong or eNoteType.LinkHead or eNoteType.Vibrato;
        if (isHeld && !note.IsFirstLongJudgement)
            return;
        if (IsLineChange(note))
        {
            VL2AudioPlayer.Play(eSoundList.SFX_Game_LineChange);
            return;
        }
        if (!enableHitSound)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Note_def_1);
        if (note.TwinNote is { } twin)
            twin.AlreadySound = true;
    }
}
