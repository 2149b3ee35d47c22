using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The sound of an instrument; that of the music is brought back into step when it strays from the play.</summary>
public sealed class ScoreSound : ScoreSoundBase
{
    /// <summary>The instrument that is the music.</summary>
    public const int BGM_INS_ID = 1;

    const float F_LATENCY_CHECK = 0.1f; // seconds
    const int PatientFrames = 10;

    long playStartTimeMs; // of the play, at which the music begins
    int bgmTimeSyncCount; // frames out of step, one after the other
    bool requestSync;

    public IScoreAudio? Audio { get; private set; }

    bool IsMusic => InsNo == BGM_INS_ID;

    public void SetAudio(IScoreAudio audio) => Audio = audio;

    /// <summary>Brings the music into step in the next frame.</summary>
    public void DebugRequestSync() => requestSync = true;

    public override int Play(float vol, float pan, long seekTimeMs, long playStartTimeMs, long plusSyncTimeMs)
    {
        if (!IsMusic)
        {
            Audio?.Play(vol, pan, 0, loop: false);
            return -1;
        }
        this.playStartTimeMs = playStartTimeMs;
        bgmTimeSyncCount = 0;
        Debug.Log($"Play BGM\n seekTimeMs : {seekTimeMs} / seekTimePlusMs : {plusSyncTimeMs}");
        float offset = seekTimeMs * 0.001f;
        if (Audio?.Play(vol, pan, offset, loop: false) == true)
            Debug.Log($"play bgm time = {playStartTimeMs * 0.001f}, seek = {offset}, vol = {vol}, pan = {pan}");
        return -1;
    }

    public override void Update(long currentTimeMs)
    {
        if (!IsMusic || Audio is not { IsValid: true, IsPlaying: true }) return;
        float physical = Audio.PlayTimeInSec, logical = (currentTimeMs - playStartTimeMs + CurrentTrackLatency) * 0.001f;
        float latency = MathF.Abs(physical - logical);
        bgmTimeSyncCount = latency >= F_LATENCY_CHECK ? bgmTimeSyncCount + 1 : 0;
        if (bgmTimeSyncCount > PatientFrames || Keys.IsReleased(Key.LeftControl)) requestSync = true;
        if (!requestSync) return;
        requestSync = false;
        Debug.Log(Audio.Seek(logical)
            ? $"SyncTiming!\n bgm time : physicalPlayTime = {physical}, logicalPlayTime = {logical}, latency = {latency}"
            : "automatic bgm time synchronize : FAILED");
    }

    public override void Stop()
    {
        if (IsMusic) Audio?.Stop();
        playStartTimeMs = 0;
        Audio = null;
    }

    public override void Pause()
    {
        if (IsMusic) Audio?.Pause();
    }

    public override void Resume()
    {
        if (!IsMusic) return;
        Audio?.Resume();
        requestSync = true;
    }

    public override void SetVolume(float vol)
    {
        if (IsMusic) Audio?.SetVolume(vol);
    }

    protected override bool OnOpen(ScoreBase score, bool isStream, bool isForceCreate) => true;
    protected override void OnReset(ScoreBase score) => Audio?.Stop();
    protected override void OnClose(ScoreBase score) => Stop();
}
