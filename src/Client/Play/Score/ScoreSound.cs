namespace Velmora;

/// <summary>The sound of an instrument; that of the music keeps in step with the play.</summary>
public sealed class ScoreSound : ScoreSoundBase
{
    /// <summary>The instrument that is the music.</summary>
    public const int BGM_INS_ID = 1;

    public IScoreAudio? Audio { get; private set; }

    public void SetAudio(IScoreAudio audio) => Audio = audio;

    /// <summary>Brings the music into step in the next frame.</summary>
    public void DebugRequestSync() { }

    public override int Play(float vol, float pan, long seekTimeMs, long playStartTimeMs, long plusSyncTimeMs) => -1;
    public override void Update(long currentTimeMs) { }
    public override void Stop() { }
    public override void Pause() { }
    public override void Resume() { }
    public override void SetVolume(float vol) { }
    protected override bool OnOpen(ScoreBase score, bool isStream, bool isForceCreate) => true;
    protected override void OnReset(ScoreBase score) { }
    protected override void OnClose(ScoreBase score) { }
}
