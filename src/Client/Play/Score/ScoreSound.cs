using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The sound of an instrument. The music follows the clock of the sound device, and the play that of the frames. If
/// they differ slightly, the play adapts its speed, see <see cref="LeadSeconds"/>. If they differ more, the music jumps
/// to the position of the play.
/// </summary>
public sealed class ScoreSound : ScoreSoundBase
{
    /// <summary>Number of the instrument that plays the music.</summary>
    public const int BGM_INS_ID = 1;

    /// <summary>
    /// Delay in milliseconds between the time of a note in the play and the moment at which its beat is heard.
    /// </summary>
    public const int OutputLatencyMs = 33;

    /// <summary>Difference between music and play, in seconds, from which the music has to jump.</summary>
    const float F_LATENCY_CHECK = 0.1f;

    /// <summary>Number of successive frames in which such a difference is tolerated.</summary>
    const int MaxFramesOutOfSync = 10;

    long playStartTimeMs; // Time of the play at which the music begins.
    int bgmTimeSyncCount; // Number of successive frames in which music and play differed too much.
    bool requestSync;

    public IScoreAudio? Audio { get; private set; }

    /// <summary>
    /// How many seconds the music that is heard is ahead of the play. 0 while no music is playing, and while the
    /// difference is so large that the music has to jump.
    /// </summary>
    public float LeadSeconds { get; private set; }

    bool IsMusic => InsNo == BGM_INS_ID;

    public void SetAudio(IScoreAudio audio) => Audio = audio;

    /// <summary>Moves the music to the position of the play in the next frame.</summary>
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
        // Developers can force the correction with the left Control key.
        if (bgmTimeSyncCount > MaxFramesOutOfSync || Keys.IsReleased(Key.LeftControl))
            requestSync = true;
        if (!requestSync)
            return;
        requestSync = false;
        bool isMoved = Audio.Seek(playSeconds);
        Debug.Log(
            isMoved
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
