/*
 * Runs the gameplay display for a score player, from opening a chart to closing it. Open rebuilds
 * the list of features, pairs them with the features of the rules and prepares the gear and stage;
 * Reset brings all of them to the start of a run. In each frame, PreRenderer hands the state of
 * the gear to the score player, and Render draws the notes, runs the features and updates the
 * stage. The features share one list, so each phase reaches them in the order in which they were
 * added.
 */
using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data.Charts;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>Draws the gameplay: the gear, the notes, the effects of hits, and the stage.</summary>
public sealed partial class VLHostRenderer : Component, IVLRenderer
{
    readonly List<IVLUIFeature> rendererFeatures = [];
    /// <summary>
    /// Null until Open, which takes it from the score player. Reset reads the scores and HP from
    /// it.
    /// </summary>
    VLProgram program = null!;
    NoteSpeedRamp noteSpeedRamp = null!;
    GlobalNoteScaleController noteScaleController = null!;
    GlobalNoteShaderController noteShaderController = null!;
    GlobalNoteMaterialController noteMaterialController = null!;
    bool gearLock;

    /// <summary>The gameplay scene. Has to be set before the first chart is opened.</summary>
    public IIngameScene m_InGameHostScene { get; set; } = null!;

    public InGameTouchUnit m_TouchUnit => m_Gear.m_TouchUnit;

    protected override void Created()
    {
        // The ramp receives this renderer. The controllers are components of the same object, and
        // GetOrAdd reuses one that already exists.
        noteSpeedRamp = new(this);
        noteScaleController = Object.GetOrAdd<GlobalNoteScaleController>();
        noteShaderController = Object.GetOrAdd<GlobalNoteShaderController>();
        noteMaterialController = Object.GetOrAdd<GlobalNoteMaterialController>();
    }

    public void Open(VLScorePlayer scorePlayer)
    {
        program = scorePlayer.m_Program;
        // Without this, features of the previous chart would stay in the list and be called along
        // with the new ones.
        rendererFeatures.Clear();
        AddRulesFeatures();
        AddStageFeatures();
        m_Gear.SetOuterLineTransparency(m_InGameHostScene.GetGearOuterLineTransparency());
        // Removes a factor that an effect of the previous chart may have left, so that speedFactor
        // starts as the speed that the player selected.
        rendererSpeed = 1;
        SetNoteSpeed(m_InGameHostScene.GetNoteSpeed());
        OpenStage(scorePlayer);
        // Has to follow both Add calls, since it only pairs features already in the list, and
        // precede OnOpen, so that features are attached when they open.
        InitFeatures(program);
        Debug.Log($"Set BeatGuide\n Tempo : {scorePlayer.Score.Tempo}");
        m_Gear.OnOpen(scorePlayer.StartLineNum);
        m_Gear.m_IntroAnimationEndCallBack = m_InGameHostScene.GetOnIntroAnimationEndCallBack();
        foreach (var feature in rendererFeatures)
            feature.OnOpen();
    }

    public void Reset(VLScorePlayer scorePlayer)
    {
        UVWAnimation.Reset();
        notePool.Reset();
        twinLinks.Clear();
        // Features receive OnStop before the stage and the gear are reset, and OnReset only at the
        // end, when the scene already shows the new scores.
        Stop(scorePlayer);
        ResetStage(scorePlayer);
        m_InGameHostScene.SetHP(program.GetHP(), program.GetHPMax());
        // Only the ghost modes set a maximum for the rival's score.
        if (m_InGameHostScene.GetInGameMode() is eInGameMode.GhostPvp_Normal or eInGameMode.GhostPvp_Revenge)
            m_InGameHostScene.SetRivalScoreMax(program.GetPVPRivalScoreMax());
        m_InGameHostScene.SetBestScore(program.GetBestScore());
        m_InGameHostScene.InitScoreData(program.GetScorePointArray(), program.GetScoreMax());
        m_InGameHostScene.SetScore(program.GetScore());
        // Derived from the chart in each reset, before the gear is reset.
        m_Gear.HasOuterLanes = HasOuterLanes(scorePlayer);
        m_Gear.OnReset(scorePlayer.StartLineNum);
        foreach (var feature in rendererFeatures)
            feature.OnReset();
    }

    public void Close(VLScorePlayer scorePlayer)
    {
        // Ends the effects while the gear is still open, because the effector controller works on
        // it.
        CloseStage();
        m_Gear.OnClose();
        foreach (var feature in rendererFeatures)
            feature.OnClose();
    }

    public void Stop(VLScorePlayer scorePlayer)
    {
        Debug.Log("STOP THE BEAT");
        foreach (var feature in rendererFeatures)
            feature.OnStop();
    }

    /// <summary>The renderer never delays the score player.</summary>
    public bool Waiting(VLScorePlayer scorePlayer, ScorePlayerBase.WAIT_STATE waitState) => false;

    public void PreRenderer(VLScorePlayer scorePlayer)
    {
        // The gear is the source of these states. The score player only gets copies, so a change
        // of the gear reaches it with the next call.
        scorePlayer.m_LeftGearState = m_Gear.m_LeftGearState;
        scorePlayer.m_RightGearState = m_Gear.m_RightGearState;
        scorePlayer.m_CenterLeftGearState = m_Gear.m_CenterLeftGearState;
        scorePlayer.m_CenterRightGearState = m_Gear.m_CenterRightGearState;
    }

    public void Render(VLScorePlayer scorePlayer)
    {
        // Has to come first, because the next line reads the intensity that this sets.
        BeatPulse.Set(scorePlayer.CurPrecTick, scorePlayer.Score.TPB);
        // An intensity of 1 enlarges the object by 5 percent in width and height, to 1.05. Its
        // depth doesn't change.
        pulsingObject.Scale = new Vector3(1 + 0.05f * BeatPulse.Intensity, 1 + 0.05f * BeatPulse.Intensity, 1);
        // The pool is used in three steps: this starts a new frame, RenderNote takes the notes
        // that it needs, and HideOthers hides the rest. A note therefore has to be requested again
        // in each frame to stay visible.
        notePool.ResetEveryFrame();
        // RenderNote adds the lines between twins again, so those of the last frame have to go
        // first.
        twinLinks.Clear();
        RenderNote(scorePlayer);
        RenderShadow(scorePlayer);
        notePool.HideOthers();
        UVWAnimation.UpdateTime();
        foreach (var feature in rendererFeatures)
            feature.OnRun();
        // The notes are already placed, so a speed or scale that changes from here on affects them
        // in the next frame.
        RenderStage(scorePlayer);
        // The ramp advances with the time between frames, not with the ticks of the chart.
        noteSpeedRamp.OnUpdate((float)Clock.DeltaTime);
        ReportTouches(scorePlayer);
        ReleaseTouches(scorePlayer);
    }

    public void PlayIntroSequence()
    {
        PlayStageIntro();
        m_Gear.PlayIntroAnimation();
        foreach (var feature in rendererFeatures)
            feature.OnIntro();
    }

    public void PlayOutroSequence()
    {
        PlayStageOutro();
        m_Gear.PlayOutroAnimation();
        foreach (var feature in rendererFeatures)
            feature.OnOutro();
    }

    public void OnStartSong()
    {
        // The touch unit is active from here until OnEndSong.
        m_TouchUnit.Object.Active = true;
        m_Gear.OnStart();
    }

    public void OnEndSong() => m_TouchUnit.Object.Active = false;

    public void SetGearLock(bool value) => gearLock = value;

    public void UpdateBooster(float chargeValue, float boostValue, float valueMax) =>
        m_InGameHostScene.SetBoosterGauge(chargeValue, boostValue, valueMax);

    public void EnableLeaderSkillGauge(bool isEnable) => m_InGameHostScene.EnableLeaderSkillGauge(isEnable);

    public void OnShieldBreak(bool enableShield, eNoteSide noteSide, uint trackIndex) =>
        m_Gear.OnShieldBreak(noteSide, trackIndex);

    public uint GetLeftGearLineChangeTick() => m_Gear.LeftGearLineChangeTick;

    public uint GetRightGearLineChangeTick() => m_Gear.RightGearLineChangeTick;

    /// <summary>
    /// A feature added after Open misses InitFeatures and OnOpen for that chart, and the next Open
    /// removes it.
    /// </summary>
    public void AddFeature(IVLUIFeature feature) => rendererFeatures.Add(feature);

    /// <summary>Connects each feature with the feature of the rules whose state it displays.</summary>
    public void InitFeatures(VLProgram rules)
    {
        foreach (var feature in rendererFeatures)
        {
            // A feature without a partner in the rules is not attached, but it stays in the list
            // and still receives the other calls.
            if (rules.GetFeature(feature.GetPairFeatureType()) is not { } programFeature)
                continue;
            // The link goes both ways: the rules learn which feature displays them, then the
            // feature learns whose state to show.
            programFeature.AttachUIFeature(feature);
            feature.OnAttachFeature(programFeature);
        }
    }

    // Other parts of this class implement the methods below.
    partial void AddRulesFeatures();

    partial void AddStageFeatures();

    partial void OpenStage(VLScorePlayer scorePlayer);

    partial void CloseStage();

    partial void ResetStage(VLScorePlayer scorePlayer);

    partial void RenderStage(VLScorePlayer scorePlayer);

    partial void PlayStageIntro();

    partial void PlayStageOutro();

    /// <summary>Returns whether the chart has notes on the lanes beside the middle one of a forward side.</summary>
    static bool HasOuterLanes(VLScorePlayer scorePlayer)
    {
        // Tracks 1 and 4 are the middle lanes, so a chart whose notes use only those returns
        // false. The first note on track 0, 2, 3 or 5 ends the search.
        foreach (var scoreEvent in scorePlayer.Score.Events)
            if (scoreEvent.Type == EventType.Note && scoreEvent.TrackIdx is 0 or 2 or 3 or 5)
                return true;
        return false;
    }
}
