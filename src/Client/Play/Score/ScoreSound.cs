using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The sound of an instrument. The music runs by the clock of the sound device, the play by that of the frames:
/// a little that they stray apart the play makes good, unseen; the music is sent back when it is far away.
/// </summary>
public sealed class ScoreSound : ScoreSoundBase
{
    /// <summary>The instrument that is the music.</summary>
    public const int BGM_INS_ID = 1;

    /// <summary>A beat of the music is heard so many milliseconds after its time in the play.</summary>
    public const int OutputLatencyMs = 33;

    const float F_LATENCY_CHECK = 0.1f; // seconds
    const int MaxFramesOutOfSync = 10;

    long playStartTimeMs; // of the play, at which the music begins
    int bgmTimeSyncCount; // frames out of step, one after the other
    bool requestSync;

    public IScoreAudio? Audio { get; private set; }

    /// <summary>
    /// By how many seconds the music that is heard runs ahead of the play; 0 when that is unknown, or too much.
    /// </summary>
    public float LeadSeconds { get; private set; }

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
        LeadSeconds = 0;
        if (!IsMusic || Audio is not { IsValid: true, IsPlaying: true })
            return;
        float musicSeconds = Audio.PlayTimeInSec;
        float playSeconds = (currentTimeMs - playStartTimeMs + CurrentTrackLatency) * 0.001f;
        float difference = MathF.Abs(musicSeconds - playSeconds);
        if (difference < F_LATENCY_CHECK)
            LeadSeconds = musicSeconds - playSeconds + OutputLatencyMs * 0.001f;
        bgmTimeSyncCount = difference >= F_LATENCY_CHECK ? bgmTimeSyncCount + 1 : 0;
        if (bgmTimeSyncCount > MaxFramesOutOfSync || Keys.IsReleased(Key.LeftControl))
            requestSync = true;
        if (!requestSync)
            return;
        requestSync = false;
        Debug.Log(
            Audio.Seek(playSeconds)
                ? $"SyncTiming!\n bgm time : physicalPlayTime = {musicSeconds}, logicalPlayTime = {playSeconds}, latency = {difference}"
                : "automatic bgm time synchronize : FAILED"
        );
    }

    public override void Stop()
    {
        if (IsMusic)
            Audio?.Stop();
        playStartTimeMs = 0;
        Audio = null;
    }

    public override void Pause()
    {
        if (IsMusic)
            Audio?.Pause();
    }

    public override void Resume()
    {
        if (!IsMusic)
            return;
        Audio?.Resume();
        requestSync = true;
    }

    public override void SetVolume(float vol)
    {
        if (IsMusic)
            Audio?.SetVolume(vol);
    }

    protected override bool OnOpen(ScoreBase score, bool isStream, bool isForceCreate) => true;

    protected override void OnReset(ScoreBase score) => Audio?.Stop();

    protected override void OnClose(ScoreBase score) => Stop();
}
