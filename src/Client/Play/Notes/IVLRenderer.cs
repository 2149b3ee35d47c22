using Velmora.Data;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>Draws a play, and knows which lane a touch meets.</summary>
public interface IVLRenderer
{
    void Open(VLScorePlayer scorePlayer);
    void Reset(VLScorePlayer scorePlayer);
    void Close(VLScorePlayer scorePlayer);

    /// <summary>Whether the change that is under way must wait for the drawing.</summary>
    bool Waiting(VLScorePlayer scorePlayer, ScorePlayerBase.WAIT_STATE waitState);

    /// <summary>Before judging: tells the player which lanes the gear shows.</summary>
    void PreRenderer(VLScorePlayer scorePlayer);
    void Render(VLScorePlayer scorePlayer);
    void Pause(VLScorePlayer scorePlayer);
    void Resume(VLScorePlayer scorePlayer);
    void Stop(VLScorePlayer scorePlayer);

    void OnUpdateJudgement(VLScorePlayer scorePlayer, VLScoreEvent noteEvent);
    void UpdateLineChange(VLScoreEvent noteEvent);

    /// <summary>The track under a point of the field (y down); false when there is none.</summary>
    /// <param name="touchInputIndex">0 for the lanes, 1 for the tracks of flicks and vibratos.</param>
    bool GetTrackIdx(int touchInputIndex, VLPoint pressPosInScreen, out int trackIndex);

    /// <summary>A touch lies on the track in this frame.</summary>
    void SetHitBombActive(uint trackIndex);

    void SetEffectorSet(IReadOnlyList<EffectorSet>? effectorSetList);
    void SetNoteSpeed(float speed);
    float GetNoteSpeed();
    void SetRendererSpeed(float speed);
    float GetRendererSpeed();
    void StartNoteSpeedRamp(float targetSpeed);

    /// <summary>Locked, the gear keeps its lines whatever is hit.</summary>
    void SetGearLock(bool value);

    void UpdateBooster(float chargeValue, float boostValue, float valueMax);
    void EnableLeaderSkillGauge(bool isEnable);
    void OnShieldBreak(bool enableShield, eNoteSide noteSide, uint trackIndex);

    /// <summary>The tick at which a side last changed its lines: notes up to it are not judged.</summary>
    uint GetLeftGearLineChangeTick();
    uint GetRightGearLineChangeTick();

    /// <summary>An event that is not a note to hit: a star moves, an effect begins.</summary>
    void PlayNotifyEvent(VLScoreEvent note);
    void SetupIngame(eInGameMode mode);
    void OnStartSong();
    void OnEndSong();
    void OnSetTempo(VLScorePlayer scorePlayer, float tempo);
}
