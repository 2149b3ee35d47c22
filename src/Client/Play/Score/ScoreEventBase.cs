using Velmora.Data.Charts;

namespace Velmora;

/// <summary>An event of an opened chart.</summary>
public abstract class ScoreEventBase
{
    static readonly Event emptyEvent = new();

    uint chartTrack; // The track of the event in the chart file.

    public Event RawEvent { get; private set; } = emptyEvent;

    /// <summary>
    /// Track of the event. <see cref="ChangeTrack"/> can replace the one of the chart until the next reset.
    /// </summary>
    public uint TrackIdx { get; private set; }

    /// <summary>Index of the event within its track.</summary>
    public uint EventIdx { get; private set; }

    public uint Tick { get; private set; }

    /// <summary>Time of the event in milliseconds from the start of the chart.</summary>
    public uint MsTime { get; internal set; }

    /// <summary>Length of a note in ticks; 0 for other events.</summary>
    public ushort Duration { get; private set; }

    public EventType Type => RawEvent.Type;
    public EventData EventData => RawEvent.Data;
    public ushort InsNo => Type == EventType.Note ? EventData.Ins : (ushort)0;
    public byte Velocity => Type == EventType.Note ? EventData.Vel : (byte)0;
    public byte Pan => Type == EventType.Note ? EventData.Pan : (byte)0;
    public byte Attribute => Type == EventType.Note ? EventData.Attr : (byte)0;
    public float Tempo => Type == EventType.Tempo ? EventData.Tempo : 0;
    public byte Volume => Type == EventType.Volume ? EventData.Volume : (byte)0;

    public float Velocityf => Velocity / (float)ScoreDefine.VOLUME_MAX_NUM;
    public float Volumef => Volume / (float)ScoreDefine.VOLUME_MAX_NUM;

    /// <summary>
    /// Stereo position, from -1 (left) to 1 (right). <see cref="Pan"/> has 64 steps to the left of the center, and 63
    /// to the right.
    /// </summary>
    public float Panf => (Pan - ScoreDefine.PAN_CENTER_NUM) / (Pan > ScoreDefine.PAN_CENTER_NUM ? 63f : 64f);

    public bool IsLongNote => Duration > ScoreDefine.DUR_DEF_NUM;
    public uint EndTick => Tick + Duration - 1;

    /// <summary>Moves the event to another track until the next reset.</summary>
    public void ChangeTrack(uint trackIndex) => TrackIdx = trackIndex;

    internal bool Open(ScoreBase score, uint trackIdx, uint eventIdx, Event eventRawData)
    {
        RawEvent = eventRawData;
        Tick = (uint)eventRawData.Tick;
        Duration = Type == EventType.Note ? EventData.Dur : (ushort)0;
        TrackIdx = chartTrack = trackIdx;
        EventIdx = eventIdx;
        return OnOpen(score, trackIdx, eventIdx, eventRawData);
    }

    internal void Reset(ScoreBase score)
    {
        TrackIdx = chartTrack;
        OnReset(score);
    }

    internal void Close(ScoreBase score)
    {
        OnClose(score);
        RawEvent = emptyEvent;
    }

    /// <summary>Called when the event is read from the chart. If it returns false, the chart does not open.</summary>
    protected abstract bool OnOpen(ScoreBase score, uint trackIdx, uint eventIdx, Event eventRawData);
    protected abstract void OnReset(ScoreBase score);
    protected abstract void OnClose(ScoreBase score);
}
