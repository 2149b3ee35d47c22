using Orrik.Foundation;
using Velmora.Data;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// Plays a chart interactively: reads the touches, judges the notes, counts the combo, and drives the rules and the
/// renderer.
/// </summary>
public sealed partial class VLScorePlayer(
    VLScore score,
    IVLConfig config,
    IVLRenderer renderer,
    VLProgram program,
    IVLInputBase input,
    IVLInputBase inputSub
) : ScorePlayerBase(score)
{
    /// <summary>Tracks whose events are passed to the renderer.</summary>
    static readonly uint[] notifyTracks = [17, 18, 19, 20, 30, 31, 21, 22, 23];

    public IVLConfig m_Config => config;
    public IVLRenderer m_Renderer { get; private set; } = renderer;
    public VLProgram m_Program => program;

    /// <summary>The touches on the lanes.</summary>
    public IVLInputBase m_Input => input;

    /// <summary>The touches on the tracks on which flicks and vibratos are measured.</summary>
    public IVLInputBase m_InputSub => inputSub;

    // The lanes that each side of the gear shows. The renderer updates them in each frame.
    public eNoteSide m_LeftGearState { get; set; }
    public eNoteSide m_RightGearState { get; set; }
    public eNoteSide m_CenterLeftGearState { get; set; }
    public eNoteSide m_CenterRightGearState { get; set; }

    /// <summary>Whether the player has failed. In that case, the scene does not pause the song.</summary>
    public bool Gameover { get; set; }

    /// <summary>Whether the chart has ended.</summary>
    public bool End { get; set; }

    /// <summary>The judgements with their time windows, by the values in <see cref="VLDefine"/>.</summary>
    public IReadOnlyDictionary<int, IVLJudgement> m_JudgementList { get; set; } = new Dictionary<int, IVLJudgement>();

    /// <summary>Counts the reasons for which notes broke.</summary>
    public KDJudgementDebugData m_JudgeDebug { get; } = new();

    public static uint GetPlayNoteFarTick() => ENUM_SCORE_PLAY_FAR_TICK;

    public static uint GetPlayNoteNearTick() => ENUM_SCORE_PLAY_NEAR_TICK;

    public void ReInitialize(IVLRenderer renderer) => m_Renderer = renderer;

    /// <summary>Converts a time in milliseconds of the song to a tick of the chart.</summary>
    public uint Calc_TimeToTick(long ms) => TimeSection.CalcTimeToTick(ms);

    /// <summary>
    /// Adapts the play to the audio device and to the delay that the player has set for it. Wireless devices play no hit
    /// sounds, because they would be heard too late.
    /// </summary>
    /// <param name="latency">Latency of the device in milliseconds.</param>
    public void ApplyAudioDevice(AudioPortType type, int latency)
    {
        bool hasHitSounds = type is not (AudioPortType.Bluetooth or AudioPortType.Streaming);
        config.EnableNoteSound = hasHitSounds;
        program.enableHitSound = hasHitSounds;
        int calibration = GameSettingManager.Instance.AudioCalibration;
        // The track after those of the notes is the music.
        SetTrackLatency(ENUM_SCORE_PLAY_TRACKNUM, calibration + latency);
        Debug.Log($"Audio Device Latency: {latency} / Audio Calibration: {calibration}");
    }

    protected override void OnOpen(ScoreLoadData loadData)
    {
        FlipNoteTrack = false;
        PlusSyncTimeMs = config.PLUS_SYNCTIMEMS;
        ticksPerComboStep = (float)Score.TPB / config.BEAT_PER_COMBO;
        SetPlayTrackNum(ENUM_SCORE_PLAY_TRACK_START, ENUM_SCORE_PLAY_TRACKNUM);
        foreach (uint track in notifyTracks)
            SetPlayEventNotify(track, true);
        config.Open(this);
        input.Open(this);
        inputSub.Open(this);
        program.Open(this);
        m_Renderer.Open(this);
    }

    protected override bool OnWaiting(WAIT_STATE waitState)
    {
        bool isLoading = waitState == WAIT_STATE.OpenLock && !Score.OnLoading();
        bool isProgramWaiting = program.Waiting(this, waitState);
        bool isRendererWaiting = m_Renderer.Waiting(this, waitState);
        return isLoading || isProgramWaiting || isRendererWaiting;
    }

    protected override void OnReset()
    {
        PrepareNotes();
        Gameover = End = false;
        ResetCounts();
        config.Reset(this);
        input.Reset(this);
        inputSub.Reset(this);
        program.Reset(this);
        m_Renderer.Reset(this);
    }

    protected override void OnClose()
    {
        program.Close(this);
        m_Renderer.Close(this);
        input.Close(this);
        inputSub.Close(this);
        config.Close(this);
        // The song may have been left while its lanes were mirrored.
        FlipNoteTrack = false;
    }

    /// <summary>Skips the notes before the start position. They don't count as missed.</summary>
    protected override void OnPlay(uint tick)
    {
        while (playNotes.First is { } node && IsMissed(TimeSection.CalcTickToTime(node.Value.EndTick), CurMsTime))
        {
            BreakSlide(node.Value);
            playNotes.Remove(node);
        }
    }

    protected override void OnStop()
    {
        program.Stop(this);
        m_Renderer.Stop(this);
        input.Stop(this);
        inputSub.Stop(this);
    }

    protected override void OnPause()
    {
        program.Pause(this);
        m_Renderer.Pause(this);
        input.Pause(this);
        inputSub.Pause(this);
    }

    protected override void OnResume()
    {
        program.Resume(this);
        m_Renderer.Resume(this);
        input.Resume(this);
        inputSub.Resume(this);
    }

    protected override void OnSetTempo(float tempo) => m_Renderer.OnSetTempo(this, tempo);

    protected override void OnNotifyPlayEvent(TrackInfomation track, ScoreEventBase scoreEvent, long delay) =>
        m_Renderer.PlayNotifyEvent((VLScoreEvent)scoreEvent);

    protected override void OnUpdate(bool mainLoop)
    {
        if (State == STATE.Paused)
            m_Renderer.Render(this);
        if (State != STATE.Playing)
            return;

        input.Run(this);
        EnableSubTracks();
        inputSub.Run(this);
        m_Renderer.PreRenderer(this);
        RemovePastNotes();
        PrepareViewNotes();
        UpdateJudgement();
        if (mainLoop)
        {
            program.Run(this);
            m_Renderer.Render(this);
        }
        if (CurTick < Score.EndTick && !End)
            return;
        End = true;
        program.OnEndSong();
        StopWithoutMusic(); // The scene fades it out.
    }
}
