/*
 * Builds the stage once and drives its characters, backdrops and effects while a chart plays.
 * BuildStage has to run before the first Open, because AddStageFeatures passes on effects that it
 * creates. OpenStage then makes a new effector controller for each chart, which OnSetTempo,
 * ResetStage and RenderStage need. PlayNotifyEvent sends chart events to the scene or the
 * characters, or stores them in nextEffector, from where RenderStage starts them in its next call.
 */
using Orrik.Host;
using Velmora.Data;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

// The stage with its stars and effects, and the events of the chart that control them.
partial class VLHostRenderer
{
    const uint EffectorTrack = 31;

    readonly EffectorManager effectorManager = new();
    readonly StageBackdrop nightBackdrop = new(StageBackdrop.Variant.Night);
    readonly StageBackdrop goldenBackdrop = new(StageBackdrop.Variant.Golden);
    readonly StageBackdrop leaderSkillBackdrop = new(StageBackdrop.Variant.Leader);
    readonly IngameCameraFX CameraFX = new();
    readonly IngameMissFX MissFX = new();
    readonly IngameRankupFX RankupFX = new();
    readonly IngameHighscoreFX HighscoreFX = new();
    readonly IngameAllComboFX AllComboFX = new();
    readonly IngameBlackScreenFX BlackScreenFX = new();
    /// <summary>
    /// AudienceFX and BackgroundFX stay null until BuildStage, because they need the crowd, lights
    /// and backdrops that are put on the screen there.
    /// </summary>
    IngameAudienceFX AudienceFX = null!;
    IngameBackgroundFX BackgroundFX = null!;
    EffectorController effectorController = null!;
    /// <summary>
    /// Holds one event between PlayNotifyEvent and RenderStage. A later event replaces one that is
    /// still waiting.
    /// </summary>
    EffectorContext? nextEffector;

    public VLInGameBG StageBackground { get; private set; } = null!;
    public CharacterSystem7 m_CharacterSystem { get; } = new();

    /// <summary>The effect of the leader skill. <see cref="SkillSystemRendererFeature"/> starts it.</summary>
    public IngameLeaderSkillFX LeaderSkillFX { get; } = new();

    public void SetEffectorSet(IReadOnlyList<EffectorSet>? effectorSetList)
    {
        // Null keeps the list that was set before, while an empty list replaces it.
        if (effectorSetList != null)
            effectorManager.SetEffectorTypeList([.. effectorSetList.Select(static effector => effector.type)]);
    }

    public void OnSetTempo(VLScorePlayer scorePlayer, float tempo) =>
        effectorController.NotifyTempoChange(tempo, scorePlayer.CurMsTime);

    public void Pause(VLScorePlayer scorePlayer) => m_CharacterSystem.OnPause();

    public void Resume(VLScorePlayer scorePlayer) => m_CharacterSystem.OnResume();

    /// <summary>Resets the positions of the stars.</summary>
    public void ResetRenderer() => m_CharacterSystem.InitializePanels();

    public void PlayNotifyEvent(VLScoreEvent note)
    {
        // The mode decides first: some modes ignore or consume every event. In a quest or
        // tutorial, a track that matches no guard leaves the switch and is handled below like in
        // the other modes.
        switch (m_InGameHostScene.GetInGameMode())
        {
            case eInGameMode.None or eInGameMode.LivePvp_Normal:
                return;
            case eInGameMode.Calibration:
                m_InGameHostScene.ExecuteCalibration(note.Attribute);
                return;
            case eInGameMode.MainQuest or eInGameMode.Tutorial when note.TrackIdx == ENUM_TRACK_EVENTINFO_TUTORIAL1:
                m_InGameHostScene.ExecuteTutorial(ENUM_TRACK_EVENTINFO_TUTORIAL1, note.Attribute);
                return;
            // The subtraction gives 0 for ENUM_TRACK_EVENTINFO_TUTORIAL2, which
            // PlayTutorialAnimation takes as the left side. Another result means the right side.
            case eInGameMode.MainQuest
            or eInGameMode.Tutorial
                when note.TrackIdx is ENUM_TRACK_EVENTINFO_TUTORIAL2 or ENUM_TRACK_EVENTINFO_TUTORIAL3:
                PlayTutorialAnimation((int)note.TrackIdx - ENUM_TRACK_EVENTINFO_TUTORIAL2, note.Attribute);
                return;
        }
        // Panel actions are counted from the start of the range, so its first track is 0. This
        // range is tested before EffectorTrack.
        if (note.TrackIdx is >= ENUM_TRACK_EVENTINFO_START and <= ENUM_TRACK_EVENTINFO_END)
            m_CharacterSystem.PlayPanelActions((int)note.TrackIdx - ENUM_TRACK_EVENTINFO_START, note.Attribute);
        else if (note.TrackIdx == EffectorTrack)
            nextEffector = new(note.Attribute, note.Tick, note.Duration);
    }

    partial void BuildStage()
    {
        // The crowd and the lights are shared: the same objects go to the screen, to
        // StageBackground and to AudienceFX, so that the effects change what is visible.
        var crowd = new Crowd();
        var lights = new StageLights();
        ScreenRoot.With(
            nightBackdrop,
            goldenBackdrop,
            leaderSkillBackdrop,
            lights,
            crowd,
            BlackScreenFX,
            m_CharacterSystem,
            MissFX,
            RankupFX,
            HighscoreFX,
            LeaderSkillFX,
            AllComboFX
        );
        StageBackground = new(leaderSkillBackdrop, lights);
        Object.With(CameraFX, StageBackground);
        CameraFX.Initialize(m_InGameCamera.Object);
        AudienceFX = new(crowd, lights);
        BackgroundFX = new(nightBackdrop, goldenBackdrop);
        // The delegate binds to the current m_Coolbombs3D, so that object has to exist by now and
        // must not be replaced later.
        BlackScreenFX.LitUp = LeaderSkillFX.LitUp = m_Coolbombs3D.PauseLargeBursts;
    }

    /// <summary>
    /// Each access creates a new array, but with the same three backdrops.
    /// </summary>
    StageBackdrop[] StageBackdrops => [nightBackdrop, goldenBackdrop, leaderSkillBackdrop];

    partial void AddStageFeatures()
    {
        AddFeature(new IngameCameraFXRendererFeature(CameraFX));
        AddFeature(new IngameAudienceFXRendererFeature(AudienceFX));
        AddFeature(new IngameMissFXRendererFeature(MissFX));
        AddFeature(new IngameRankupFXRendererFeature(RankupFX));
        AddFeature(new IngameHighscoreFXRendererFeature(HighscoreFX));
        AddFeature(new IngameAllComboFXRendererFeature(AllComboFX));
        AddFeature(new IngameBackgroundFXRendererFeature(BackgroundFX));
        AddFeature(new IngameBlackScreenFXRendererFeature(BlackScreenFX));
    }

    partial void OpenStage(VLScorePlayer scorePlayer)
    {
        // The controller receives the shared shader, scale and material controllers, so Created
        // has to run before this.
        effectorController = new(this, noteShaderController, noteScaleController, m_Gear, noteMaterialController);
        // Gives the new controller the starting tempo, since OnSetTempo only reports later
        // changes.
        effectorController.NotifyTempoChange(scorePlayer.CurTempo, scorePlayer.CurMsTime);
        // The manager outlives the chart, so it has to be pointed at the new controller. Otherwise
        // it would keep driving the one of the previous chart.
        effectorManager.SetEffectorController(effectorController);
        // A tutorial plays without the characters, so they are switched off and their setup is
        // skipped.
        if (m_InGameHostScene.GetInGameMode() == eInGameMode.Tutorial)
        {
            m_CharacterSystem.SetActive(false);
            return;
        }
        m_CharacterSystem.SetUpCharacters(program.m_EquippedCharacters, program.m_LeaderIndex);
        m_CharacterSystem.InitializeCharacterImage();
    }

    partial void ResetStage(VLScorePlayer scorePlayer)
    {
        // Drops an event that is still waiting, so that an effect from before the reset doesn't
        // start after it.
        nextEffector = null;
        effectorController.ResetEffector(scorePlayer.CurMsTime, immediate: true);
        StageBackground.OnResetRenderer();
    }

    /// <summary>Ends all effects, so that the lanes are neither locked nor mirrored in the next song.</summary>
    partial void CloseStage() => effectorManager.EndAllEffector();

    partial void RenderStage(VLScorePlayer scorePlayer)
    {
        // A waiting effector begins before the two updates below, so it already takes part in them
        // in this frame. The slot is emptied first, so that each event starts once.
        if (nextEffector is { } next)
        {
            nextEffector = null;
            effectorManager.BeginEffector(next, scorePlayer.CurMsTime);
        }
        // The controller is updated with the time in milliseconds, the manager with the position
        // in ticks.
        effectorController.Update(scorePlayer.CurMsTime);
        effectorManager.UpdateTick(scorePlayer.CurTick);
    }

    partial void PlayStageIntro() => m_CharacterSystem.PlayIntro();

    partial void PlayStageOutro() => m_CharacterSystem.PlayOutro();

    /// <summary>Shows an instruction at a judge circle in a tutorial.</summary>
    /// <param name="lr">0 for the left side, 1 for the right side.</param>
    /// <param name="attribute">The last digit is the lane, the digits before it are the type of note.</param>
    void PlayTutorialAnimation(int lr, int attribute)
    {
        // For example, attribute 32 gives lane 2 here and note type 3 in the call below.
        int lane = attribute % 10;
        // Both sides are read from the gear at the time of the event, because the circles depend
        // on its current state. The center side only matters if the outer side is neither forward
        // nor backward.
        var side = lr == 0 ? m_Gear.m_LeftGearState : m_Gear.m_RightGearState;
        var centerSide = lr == 0 ? m_Gear.m_CenterLeftGearState : m_Gear.m_CenterRightGearState;
        // Converts the lane to the index of its judge circle. A forward side has a single circle, for lane 1. The
        // circles of center lanes count backwards.
        var (visibleSide, circleIndex) = side switch
        {
            eNoteSide.LeftForward or eNoteSide.RightForward => (side, lane - 1),
            eNoteSide.LeftBackward or eNoteSide.RightBackward => (side, lane),
            _ when centerSide != eNoteSide.Disable => (centerSide, 1 - lane),
            _ => (eNoteSide.None, lane),
        };
        // A negative index means that the lane has no circle, so nothing is shown. Lane 0 on a
        // forward side gives 0 - 1 = -1, and lane 2 on a center side gives 1 - 2 = -1.
        if (circleIndex < 0)
            return;
        // Projects the circle from the world to the screen. The call below then moves the origin
        // to the middle of the screen: with a width of 1920, x = 960 becomes 0.
        var position = m_InGameCamera.ToScreen(m_Gear.GetJudgeLineWorldPosition(visibleSide, circleIndex));
        m_InGameHostScene.PlayTutorialAnimation(
            lr,
            new(position.X - Screen.Width / 2, position.Y - Screen.Height / 2),
            attribute / 10
        );
    }
}
