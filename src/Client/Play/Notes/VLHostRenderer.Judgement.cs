using Orrik.Foundation;
using Orrik.Host;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

// Shows the effects of judged notes, and lights up the lanes that are touched.
partial class VLHostRenderer
{
    public void OnUpdateJudgement(VLScorePlayer scorePlayer, VLScoreEvent noteEvent)
    {
        if (!m_Gear.CheckTrack_AndGearStatus(noteEvent))
            return;
        bool isBreak = noteEvent.Judgement == ENUM_JUDGEMENT_BREAK;
        bool isHit = !isBreak && noteEvent.Judgement != ENUM_JUDGEMENT_NONE;
        if (isHit)
            PlayHitEffects(noteEvent);
        if (isHit || isBreak)
            m_InGameHostScene.PlayJudgementAndCombo(
                noteEvent.Judgement,
                scorePlayer.m_CurCombo,
                program.m_ComboMultiple,
                program.GetGoldStrike()
            );
        if (isBreak)
        {
            m_TouchDebug?.SetBreakData(scorePlayer.m_JudgeDebug);
            m_InGameHostScene.OnVibrate(VibrateReason.NoteBreak);
        }
        else if (isHit)
        {
            UpdateCalibrationInfo(noteEvent);
            m_TouchDebug?.SetSyncData(noteEvent.SyncTime);
            if (GetHaptic(noteEvent) is { } haptic)
                m_InGameHostScene.OnHapticFeedback(haptic);
            if (noteEvent.NoteType == eNoteType.Single)
                ChangeLines(noteEvent);
        }
        m_InGameHostScene.SetHP(program.GetHP(), program.GetHPMax());
        for (int slot = 0; slot < CharacterSystemFeature.CharacterCount; slot++)
            m_InGameHostScene.SetPerformance(slot, program.GetJustHitCharacterScore(slot));
        m_InGameHostScene.SetScore(program.GetScore());
    }

    /// <summary>
    /// Changes the lanes of the gear if the note is a super flick. For a pair that leads to the center lanes or back,
    /// this happens when its second note is judged.
    /// </summary>
    public void UpdateLineChange(VLScoreEvent noteEvent)
    {
        switch (noteEvent.NoteDirection)
        {
            case eNoteDirection.LeftSuper1:
                Debug.Log("LeftSuper1");
                m_Gear.SuperFlick_LToggle(noteEvent.Tick);
                break;
            case eNoteDirection.RightSuper1:
                Debug.Log("RightSuper1");
                m_Gear.SuperFlick_RToggle(noteEvent.Tick);
                break;
            case eNoteDirection.RightSuper2 when noteEvent.IsLeftSide:
            case eNoteDirection.LeftSuper2 when noteEvent.IsRightSide:
                SetCenterMode(noteEvent, isIn: true);
                break;
            case eNoteDirection.RightSuper2 when noteEvent.IsCenterRight:
            case eNoteDirection.LeftSuper2 when noteEvent.IsCenterLeft:
                SetCenterMode(noteEvent, isIn: false);
                break;
        }
    }

    /// <param name="pressPosInScreen">Position on the virtual screen, with y down.</param>
    public bool GetTrackIdx(int touchInputIndex, VLPoint pressPosInScreen, out int trackIndex)
    {
        trackIndex = m_TouchUnit.GetTrack(
            touchInputIndex,
            new(pressPosInScreen.x - Screen.Width / 2f, Screen.Height / 2f - pressPosInScreen.y)
        );
        return trackIndex != -1;
    }

    public void SetHitBombActive(uint trackIndex) => m_Gear.m_HitBombAll.ActiveHitBombSmall_ByTrack(trackIndex);

    public void SetHitBombNeutral(uint trackIndex) => m_Gear.m_HitBombAll.InactiveHitBombSmall_ByTrack(trackIndex);

    /// <summary>
    /// Plays the hit effect of a note, and an additional one at the start and the end of a held note.
    /// </summary>
    void PlayHitEffects(VLScoreEvent note)
    {
        if (m_Gear.GetCoordConverter_ByTrackIndex(note.TranslatedTrackIdx) is not { } lanes)
            return;
        PlayHit(note, lanes);
        bool isStart = note.IsFirstLongJudgement && note.NoteType != eNoteType.LinkTail;
        // A slide ends with its last note.
        bool isEnd = note is { IsHitEnd: true, NextNote: null };
        if (note.IsLinkedNote && (isStart || isEnd))
            m_Coolbombs3D.PlayCoolbomb_Default(
                NoteColors.GetColors(note.NoteType, note.NoteDirection),
                note.NoteSide,
                note.TranslatedTrackIdx,
                lanes.GetJustJudgePosInWorld(note)
            );
    }

    void PlayHit(VLScoreEvent note, KDCoordConverter lanes) =>
        m_Coolbombs3D.PlayCoolbomb(
            note.NoteType,
            note.NoteDirection,
            note.IsLeftSide,
            note.NoteSide,
            note.TranslatedTrackIdx,
            lanes.GetJustJudgePosInWorld(note),
            m_Gear.CheckTwinNote(note.TwinNote != null, note.TwinNoteAnother != null)
        );

    void ChangeLines(VLScoreEvent note)
    {
        if (gearLock && VLProgram.IsLineChange(note))
            Debug.Log("SF LOCKED!");
        else
            UpdateLineChange(note);
    }

    void SetCenterMode(VLScoreEvent note, bool isIn)
    {
        Debug.Log($"{(isIn ? "ToCenter" : "FromCenter")} : {note.NoteDirection}/{note.NoteSide}");
        if (note.TwinNote is { JudgementSelf: true })
            m_Gear.SuperFlick_CenterMode(isIn, note.Tick);
    }

    /// <summary>
    /// Returns the haptic feedback for a judged note, or null. Held notes only give feedback at their start and at
    /// their end.
    /// </summary>
    static HapticType? GetHaptic(VLScoreEvent note)
    {
        if (note.NoteType == eNoteType.Single)
            return note.TwinNote != null ? HapticType.MediumImpact : HapticType.LightImpact;
        bool isStart = note.IsFirstLongJudgement && note.NoteType != eNoteType.LinkTail;
        bool isEndOfLongNote = note.IsHitEnd && note.IsLongNote;
        return isStart || isEndOfLongNote ? HapticType.LightImpact : null;
    }

    void UpdateCalibrationInfo(VLScoreEvent note)
    {
        bool isCalibrating = m_InGameHostScene.GetInGameMode() == eInGameMode.Calibration;
        if (!isCalibrating && m_TouchDebug is not { m_IsEnable: true })
            return;
        bool isHeldNote = note.NoteType is eNoteType.SingleLong or eNoteType.LinkHead;
        bool isPress = note.NoteType == eNoteType.Single || isHeldNote && note.IsFirstLongJudgement;
        if (!isPress)
            return;
        m_InGameHostScene.SetSyncData(note.SyncTime);
        m_SyncDataLast = note.SyncTime;
    }

    /// <summary>
    /// Turns off the lights of lanes that are no longer touched, and discards the flicks of touches that have ended.
    /// </summary>
    void ReleaseTouches(VLScorePlayer scorePlayer)
    {
        var input = scorePlayer.m_Input;
        for (uint track = 0; track < scorePlayer.PlayTrackCnt; track++)
        {
            if (input.IsPressEmpty(track))
                SetHitBombNeutral(track);
            DiscardEndedFlick(input, track);
        }
        for (uint track = 0; track < ENUM_TRACK_SUBTRACKNUM; track++)
            DiscardEndedFlick(scorePlayer.m_InputSub, track);
    }

    /// <summary>
    /// Discards the flick of a track if its touch has ended. Another finger that leaves the track doesn't end it.
    /// </summary>
    static void DiscardEndedFlick(IVLInputBase input, uint track)
    {
        int touch = input.GetTouchKeyLast(track, TouchPressState.PressDirVec);
        if (input.IsExistTouchKey(track, touch, TouchPressState.PressEnd))
            input.RemoveVelocityByTrack(track);
    }
}
