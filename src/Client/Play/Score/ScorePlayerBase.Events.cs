using Velmora.Data.Charts;

namespace Velmora;

// The tracks of the chart, and the events that are played without the player.
partial class ScorePlayerBase
{
    readonly TrackInfomation[] trackInfo = new TrackInfomation[ScoreDefine.TRACK_MAX_NUM];
    int curEventIdx; // Index of the first event that has not been played yet.

    /// <summary>The playback settings of a track.</summary>
    public sealed class TrackInfomation(uint trackIdx)
    {
        public uint TrackIdx => trackIdx;

        /// <summary>Whether the player has to hit the notes of the track.</summary>
        public bool IsPlayTrack { get; internal set; }

        /// <summary>Whether <see cref="OnNotifyPlayEvent"/> is called for the events of the track.</summary>
        public bool IsNotify { get; internal set; }

        /// <summary>Volume of the track; 1 is the normal volume.</summary>
        public float Volume { get; internal set; } = 1;
        public bool IsMute { get; internal set; }

        /// <summary>How many milliseconds before their time the events of the track are played.</summary>
        public int OffsetMs { get; internal set; }

        internal ScoreSoundBase? LastSound { get; set; }
        internal ScoreEventBase? LastEvent { get; set; }

        /// <summary>Returns the volume for the sound of the last note, which includes its velocity.</summary>
        public float GetVolumeOutput()
        {
            float factor = IsMute ? 0 : Volume * (LastEvent?.Velocityf ?? 1);
            return factor * factor;
        }

        internal void Reset()
        {
            Volume = 1;
            IsMute = false;
            LastSound = null;
            LastEvent = null;
        }
    }

    /// <summary>Sound offset of the device in milliseconds. It is only written to the log.</summary>
    public long PlusSyncTimeMs { get; protected set; }

    /// <summary>Whether all notes that are played without the player are silent, including the music.</summary>
    public bool DisableKeySounds { get; set; }

    /// <summary>Number of tracks whose notes the player has to hit.</summary>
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

    /// <summary>Plays the events of a track before their time.</summary>
    /// <param name="latency">How many milliseconds earlier the events are played.</param>
    public void SetTrackLatency(uint trackIdx, int latency)
    {
        var track = GetTrack(trackIdx);
        track.OffsetMs = latency;
        if (track.LastSound is { } sound)
            sound.CurrentTrackLatency = latency;
    }

    public float GetTrackVolume(uint trackIdx) => GetTrack(trackIdx).Volume;

    /// <summary>Sets the volume of a track, and of the sound that it is playing.</summary>
    /// <param name="isOverwrite">If false, the track keeps its volume, and only its sound is updated.</param>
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
        {
            track.LastSound = null;
            track.LastEvent = null;
        }
    }

    /// <summary>
    /// Called when an event is played whose track has <see cref="TrackInfomation.IsNotify"/> set.
    /// </summary>
    /// <param name="delay">How many milliseconds late the event is played.</param>
    protected abstract void OnNotifyPlayEvent(TrackInfomation track, ScoreEventBase scoreEvent, long delay);

    TrackInfomation GetTrack(uint trackIdx) =>
        trackIdx < trackInfo.Length
            ? trackInfo[trackIdx]
            : throw new ArgumentOutOfRangeException(nameof(trackIdx), $"ERROR: bad track idx = {trackIdx}");

    /// <summary>Plays events in their order, up to the first one that is not due yet.</summary>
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

    /// <param name="seek">
    /// Whether the play starts in the middle of the chart. Of the events before that, only the music and changes of the
    /// volume are played.
    /// </param>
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
        track.LastSound = sound;
        track.LastEvent = note;
        sound.CurrentTrackLatency = track.OffsetMs;
        sound.Play(track.GetVolumeOutput(), note.Panf, delay, CurMsTime + track.OffsetMs - delay, PlusSyncTimeMs);
    }
}
