using Velmora.Data;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>Draws the gameplay, and finds the track below a touch.</summary>
public interface IVLRenderer
{
    void Open(VLScorePlayer scorePlayer);
    void Reset(VLScorePlayer scorePlayer);
    void Close(VLScorePlayer scorePlayer);

    /// <summary>
    /// Returns whether the score player has to wait for the renderer before it opens, resets or closes the chart.
    /// </summary>
    bool Waiting(VLScorePlayer scorePlayer, ScorePlayerBase.WAIT_STATE waitState);

    /// <summary>
    /// Passes the visible lanes of the gear to the score player. Called in each frame before notes are judged.
    /// </summary>
    void PreRenderer(VLScorePlayer scorePlayer);
    void Render(VLScorePlayer scorePlayer);
    void Pause(VLScorePlayer scorePlayer);
    void Resume(VLScorePlayer scorePlayer);
    void Stop(VLScorePlayer scorePlayer);

    void OnUpdateJudgement(VLScorePlayer scorePlayer, VLScoreEvent noteEvent);

    /// <summary>Changes the lanes of the gear if the hit note is a super flick.</summary>
    void UpdateLineChange(VLScoreEvent noteEvent);

    /// <summary>
    /// Finds the enabled track below a position on the virtual screen (y down). Returns false if there is none.
    /// </summary>
    /// <param name="touchInputIndex">
    /// 0 for the lanes, 1 for the tracks on which flicks and vibratos are measured.
    /// </param>
    bool GetTrackIdx(int touchInputIndex, VLPoint pressPosInScreen, out int trackIndex);

    /// <summary>Lights up a lane because it is touched in this frame.</summary>
    void SetHitBombActive(uint trackIndex);

    void SetEffectorSet(IReadOnlyList<EffectorSet>? effectorSetList);
    void SetNoteSpeed(float speed);
    float GetNoteSpeed();
    void SetRendererSpeed(float speed);
    float GetRendererSpeed();
    void StartNoteSpeedRamp(float targetSpeed);

    /// <summary>Locks or unlocks the gear. A locked gear keeps its lanes when a super flick is hit.</summary>
    void SetGearLock(bool value);

    void UpdateBooster(float chargeValue, float boostValue, float valueMax);
    void EnableLeaderSkillGauge(bool isEnable);
    void OnShieldBreak(bool enableShield, eNoteSide noteSide, uint trackIndex);

    /// <summary>
    /// Returns the tick of the last lane change of the left side. Notes up to this tick are not judged.
    /// </summary>
    uint GetLeftGearLineChangeTick();

    /// <summary>
    /// Returns the tick of the last lane change of the right side. Notes up to this tick are not judged.
    /// </summary>
    uint GetRightGearLineChangeTick();

    /// <summary>
    /// Handles an event that is not a note, for example a movement of a star or the start of an effect.
    /// </summary>
    void PlayNotifyEvent(VLScoreEvent note);
    void SetupIngame(eInGameMode mode);
    void OnStartSong();
    void OnEndSong();
    void OnSetTempo(VLScorePlayer scorePlayer, float tempo);
}
