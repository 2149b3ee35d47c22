using Velmora.Data.Charts;

namespace Velmora;

// The tracks of a chart, whose events are told as the song reaches them.
partial class ScorePlayerBase
{
    readonly TrackInfomation[] trackInfo = new TrackInfomation[ScoreDefine.TRACK_MAX_NUM];
    int curEventIdx; // the next event that nobody has to hit

    /// <summary>How a track is played.</summary>
    public sealed class TrackInfomation(uint trackIdx)
    {
        public uint TrackIdx => trackIdx;

        /// <summary>Its notes are for the player to hit.</summary>
        public bool IsPlayTrack { get; internal set; }

        /// <summary>Its events are reported.</summary>
        public bool IsNotify { get; internal set; }

        /// <summary>1 is the usual volume.</summary>
        public float Volume { get; internal set; } = 1;
        public bool IsMute { get; internal set; }

        /// <summary>How many milliseconds earlier its events are played.</summary>
        public int OffsetMs { get; internal set; }

        internal ScoreSoundBase? LastSound { get; set; }
        internal ScoreEventBase? LastEvent { get; set; }

        public float GetVolumeOutput()
        {
            float factor = IsMute ? 0 : Volume * (LastEvent?.Velocityf ?? 1);
            return factor * factor;
        }

        internal void Reset()
        {
            (Volume, IsMute) = (1, false);
            (LastSound, LastEvent) = (null, null);
        }
    }

    /// <summary>Without effect; sounds only log it.</summary>
    public long PlusSyncTimeMs { get; protected set; }

    /// <summary>Notes that nobody has to hit make no sound.</summary>
    public bool DisableKeySounds { get; set; }

    /// <summary>How many tracks hold notes to hit.</summary>
    public uint PlayTrackCnt { get; private set; }

    public void SetPlayTrackNum(uint startTrackIdx, uint trackCnt)
    {
        for (uint i = 0; i < trackCnt; i++)
            SetPlayTrack(startTrackIdx + i, true);
    }

    public void SetPlayTrack(uint trackIdx, bool isOn)
    {
        GetTrack(trackIdx).IsPlayTrack = isOn;
        PlayTrackCnt = (uint)trackInfo.Count(static track => track.IsPlayTrack);
    }

    public bool IsPlayTrack(uint trackIdx) => GetTrack(trackIdx).IsPlayTrack;

    public void SetPlayEventNotify(uint trackIdx, bool isNotify) => GetTrack(trackIdx).IsNotify = isNotify;

    public int GetTrackLatency(uint trackIdx) => GetTrack(trackIdx).OffsetMs;

    /// <summary>Plays the events of a track so many milliseconds earlier.</summary>
    public void SetTrackLatency(uint trackIdx, int latency)
    {
        var track = GetTrack(trackIdx);
        track.OffsetMs = latency;
        if (track.LastSound is { } sound)
            sound.CurrentTrackLatency = latency;
    }

    public float GetTrackVolume(uint trackIdx) => GetTrack(trackIdx).Volume;

    /// <param name="isOverwrite">False only tells the running sound again how loud it is.</param>
    public void SetTrackVolume(uint trackIdx, float volume, bool isOverwrite)
    {
        var track = GetTrack(trackIdx);
        if (isOverwrite)
            track.Volume = Math.Clamp(volume, 0, ScoreDefine.VOLUME_MAX_NUM);
        track.LastSound?.SetVolume(track.GetVolumeOutput());
    }

    public void SetTrackMute(uint trackIdx, bool isMute)
    {
        var track = GetTrack(trackIdx);
        track.IsMute = isMute;
        SetTrackVolume(trackIdx, track.Volume, isOverwrite: false);
    }

    public void StopSoundAll()
    {
        foreach (var sound in Score.Sounds)
            sound?.Stop();
        foreach (var track in trackInfo)
            (track.LastSound, track.LastEvent) = (null, null);
    }

    /// <param name="delay">By how many milliseconds the event is late.</param>
    protected abstract void OnNotifyPlayEvent(TrackInfomation track, ScoreEventBase scoreEvent, long delay);

    TrackInfomation GetTrack(uint trackIdx) =>
        trackIdx < trackInfo.Length
            ? trackInfo[trackIdx]
            : throw new ArgumentOutOfRangeException(nameof(trackIdx), $"ERROR: bad track idx = {trackIdx}");

    /// <summary>Plays all events that are due. One that isn't holds up those behind it.</summary>
    void UpdateAutoPlayEvents(bool seek)
    {
        for (; curEventIdx < Score.Events.Count; curEventIdx++)
        {
            var scoreEvent = Score.Events[curEventIdx];
            var track = trackInfo[scoreEvent.TrackIdx];
            if (scoreEvent.Type == EventType.Note && track.IsPlayTrack)
                continue;
            long delay = CurMsTime - scoreEvent.MsTime + (scoreEvent.Type == EventType.Tempo ? 0 : track.OffsetMs);
            if (delay < 0)
                return;
            PlayEvent(track, scoreEvent, delay, seek);
        }
    }

    /// <param name="seek">The play starts later: only the music still matters, and how loud it is.</param>
    void PlayEvent(TrackInfomation track, ScoreEventBase scoreEvent, long delay, bool seek)
    {
        if (track.IsNotify)
            OnNotifyPlayEvent(track, scoreEvent, delay);
        switch (scoreEvent.Type)
        {
            case EventType.Tempo when !seek:
                SetTempo(scoreEvent.Tempo);
                break;
            case EventType.Volume:
                SetTrackVolume(track.TrackIdx, scoreEvent.Volumef, isOverwrite: true);
                break;
            case EventType.Note when !seek || scoreEvent.InsNo == ScoreSound.BGM_INS_ID:
                PlaySound(track, scoreEvent, delay);
                break;
        }
    }

    void PlaySound(TrackInfomation track, ScoreEventBase note, long delay)
    {
        if (DisableKeySounds || Score.GetSound(note.InsNo) is not { } sound)
            return;
        (track.LastSound, track.LastEvent) = (sound, note);
        sound.CurrentTrackLatency = track.OffsetMs;
        sound.Play(track.GetVolumeOutput(), note.Panf, delay, CurMsTime + track.OffsetMs - delay, PlusSyncTimeMs);
    }
}
