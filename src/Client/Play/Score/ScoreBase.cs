using Orrik.Foundation;
using Velmora.Data.Charts;

namespace Velmora;

/// <summary>An opened chart: its events in playing order, and the sounds of its instruments.</summary>
public abstract class ScoreBase
{
    // Reuses the events for the next chart. Only broken charts exceed its capacity.
    readonly FixedPool<ScoreEventBase> eventPool;
    readonly List<ScoreEventBase> events = new(ScoreDefine.EVENT_MAX_NUM);
    readonly ScoreSoundBase?[] sounds = new ScoreSoundBase?[ScoreDefine.SOUND_MAX_NUM];
    readonly List<ScoreSoundBase> openSounds = [];

    protected ScoreBase() => eventPool = new(2 * ScoreDefine.EVENT_MAX_NUM, 0, _ => OnAllocEvent());

    public string Name { get; private set; } = "";
    public string PatternPath { get; private set; } = "";
    public string AudioFolderPath { get; private set; } = "";

    /// <summary>All events, sorted by tick, track and position within the track.</summary>
    public IReadOnlyList<ScoreEventBase> Events => events;

    /// <summary>The sounds by instrument number; null for instruments without a sound.</summary>
    public IReadOnlyList<ScoreSoundBase?> Sounds => sounds;

    /// <summary>Tempo at the start of the chart, in beats per minute.</summary>
    public float Tempo { get; private set; } = 120;

    /// <summary>Ticks per measure.</summary>
    public uint TPM { get; private set; } = ScoreDefine.TPM_DEF_NUM;

    /// <summary>Ticks per beat.</summary>
    public uint TPB { get; private set; } = ScoreDefine.TPB_DEF_NUM;

    public uint EndTick { get; private set; }
    public float PlayTimeSec { get; private set; }

    public ScoreSoundBase? GetSound(uint insNo) =>
        insNo < sounds.Length ? sounds[insNo] : throw new ArgumentException($"ERROR: Invalid Sound({insNo})");

    /// <summary>
    /// Returns the first event of a track at exactly this tick that follows another event, or null if there is none.
    /// </summary>
    /// <param name="curEventIdx">Index of the other event in <see cref="Events"/>.</param>
    public ScoreEventBase? FindEvent(int curEventIdx, uint trackIdx, uint tick)
    {
        for (int i = curEventIdx + 1; i < events.Count && events[i].Tick <= tick; i++)
            if (events[i].Tick == tick && events[i].TrackIdx == trackIdx)
                return events[i];
        return null;
    }

    internal void Open(ScoreLoadData loadData)
    {
        Name = loadData.Name;
        PatternPath = loadData.PatternPath;
        AudioFolderPath = loadData.AudioFolderPath;
        Tempo = loadData.Score.InitialTempo;
        TPM = loadData.Score.TicksPerMeasure;
        TPB = TPM / ScoreDefine.BPM_DEF_NUM;
        EndTick = loadData.Score.PlayTick;
        PlayTimeSec = loadData.Score.PlayTime;

        foreach (var instrument in loadData.Instruments.Values)
            if (instrument.Name != "")
                OpenSound(instrument);
        foreach (var (index, track) in loadData.Tracks)
            OpenTrack(index, track);
        events.Sort(static (a, b) => (a.Tick, a.TrackIdx, a.EventIdx).CompareTo((b.Tick, b.TrackIdx, b.EventIdx)));
        OnOpen(loadData);
        Debug.Log(
            $"Opened the chart {Name}: tempo {Tempo}, {TPM} ticks per measure, {PlayTimeSec} s, {loadData.Tracks.Count} tracks."
        );
    }

    internal void Reset()
    {
        foreach (var scoreEvent in events)
            scoreEvent.Reset(this);
        foreach (var sound in openSounds)
            sound.Reset(this);
        OnReset();
    }

    internal void Close()
    {
        foreach (var scoreEvent in events)
            scoreEvent.Close(this);
        events.Clear();
        eventPool.Clear();
        foreach (var sound in openSounds)
            sound.Close(this);
        openSounds.Clear();
        Array.Clear(sounds);
        OnClose();
    }

    internal void Update(long currentTimeMs)
    {
        foreach (var sound in openSounds)
            sound.Update(currentTimeMs);
        OnUpdate(currentTimeMs);
    }

    protected abstract void OnOpen(ScoreLoadData loadData);
    protected abstract void OnReset();
    protected abstract void OnClose();
    protected abstract void OnUpdate(long currentTimeMs);
    protected abstract ScoreEventBase OnAllocEvent();
    protected abstract ScoreSoundBase OnAllocSound();

    /// <summary>Returns whether everything that the chart loads in the background has been loaded.</summary>
    public virtual bool OnLoading() => true;

    void OpenSound(Instrument instrument)
    {
        if (GetSound(instrument.InsNo) is { } existing)
            throw new InvalidDataException(
                $"ERROR: already In Sound({instrument.InsNo}) File({instrument.Name}) Old File({existing.SoundName})"
            );
        var sound = OnAllocSound();
        if (!sound.Open(this, instrument.InsNo, instrument.Name, isStream: false, isForceCreate: false))
            throw new InvalidDataException($"ERROR: Load Failed. Sound({instrument.InsNo}) File({instrument.Name})");
        sounds[instrument.InsNo] = sound;
        openSounds.Add(sound);
    }

    void OpenTrack(int index, Track track)
    {
        if (index >= ScoreDefine.TRACK_MAX_NUM && track.Events.Count > 0)
            throw new InvalidDataException(
                $"The chart {Name} contains events on track {index}. The last valid one is {ScoreDefine.TRACK_MAX_NUM - 1}."
            );
        if (ScoreDefine.GetTrackEventCapacitySize(index) == 0)
            return;
        for (int i = 0; i < track.Events.Count; i++)
        {
            var scoreEvent = eventPool.Alloc();
            if (!scoreEvent.Open(this, (uint)index, (uint)i, track.Events[i]))
                throw new InvalidDataException($"ERROR: Load Failed. Track({index}) Event({events.Count})");
            events.Add(scoreEvent);
        }
    }
}
