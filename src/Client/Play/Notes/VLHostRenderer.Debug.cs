namespace Velmora;

// Debug commands and views.
partial class VLHostRenderer
{
    /// <summary>A debug view of the touches on each track, or null if it has not been created.</summary>
    public KDTouchDebug? m_TouchDebug
    {
        get => m_Gear.m_TouchDebugData;
        set => m_Gear.m_TouchDebugData = value;
    }

    // These methods change the lanes of the gear as super flicks do.
    public void Debug_SuperFlick_LToggle() => m_Gear.SuperFlick_LToggle(0);

    public void Debug_SuperFlick_RToggle() => m_Gear.SuperFlick_RToggle(0);

    public void Debug_SuperFlick_CenterMode() => m_Gear.SuperFlick_CenterMode(true, 0);

    public void Debug_SuperFlick_CenterModeOff() => m_Gear.SuperFlick_CenterMode(false, 0);

    /// <summary>Hides all debug views at the start of a song. The parameter has no effect.</summary>
    public void UseDebugSystem(bool isEnable)
    {
        m_TouchUnit.ShowDebugState(false);
        m_TouchDebug?.UseDebugSystem(false);
        m_Gear.ShowMarker(false);
    }

    public void ReportNotes(VLNotePoolMonitor monitor) => notePool.Report(monitor);

    void ReportTouches(VLScorePlayer player)
    {
        if (m_TouchDebug is not { m_IsEnable: true } overlay)
            return;
        ReportTouches(overlay, player.m_Input, player.PlayTrackCnt, isSub: false);
        ReportTouches(overlay, player.m_InputSub, VLDefine.ENUM_TRACK_SUBTRACKNUM, isSub: true);
    }

    static void ReportTouches(KDTouchDebug overlay, IVLInputBase input, uint tracks, bool isSub)
    {
        for (uint track = 0; track < tracks; track++)
        {
            var direction = input.GetLastDirectionByTrack_LR(track, out float length);
            overlay.SetTrackData(
                new(
                    (int)track,
                    isSub,
                    input.IsEnabled(track),
                    GetTouchKey(TouchPressState.PressStart),
                    GetTouchKey(TouchPressState.PressIn),
                    GetTouchKey(TouchPressState.Pressing),
                    GetTouchKey(TouchPressState.PressEnd),
                    direction.ToString(),
                    length,
                    input.GetLastMoveScalarByTrack(track)
                )
            );

            int GetTouchKey(TouchPressState state) => input.GetTouchKeyLast(track, state);
        }
    }
}
