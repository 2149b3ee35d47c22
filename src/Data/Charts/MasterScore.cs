namespace Velmora.Data.Charts;

/// <summary>A chart: its tracks of events and the instruments that they play.</summary>
public sealed class MasterScore(Dictionary<int, Instrument> instruments, Dictionary<int, Track> tracks)
{
    public MasterScore()
        : this([], []) { }

    public ushort TicksPerMeasure { get; set; } = ScoreDefine.TPM_DEF_NUM;

    /// <summary>Beats per minute until the first tempo event.</summary>
    public float InitialTempo { get; set; }

    /// <summary>The tick at which the chart ends.</summary>
    public uint PlayTick { get; set; }

    /// <summary>Length of the chart in seconds.</summary>
    public float PlayTime { get; set; }

    /// <summary>The instruments by number, in the order of the file.</summary>
    public Dictionary<int, Instrument> Instruments => instruments;

    /// <summary>The tracks by index, in the order of the file.</summary>
    public Dictionary<int, Track> Tracks => tracks;

    public int TotalEventCount => tracks.Values.Sum(static track => track.Events.Count);
}

/// <summary>The events of one lane of notes, or of one other purpose such as music and tempo.</summary>
public sealed class Track
{
    public List<Event> Events { get; } = [];

    /// <summary>Sorts the events by tick. Events at the same tick may change their order.</summary>
    public void Sort() => Events.Sort(static (a, b) => a.Tick.CompareTo(b.Tick));
}

/// <summary>A sound file that notes play.</summary>
public sealed class Instrument
{
    public ushort InsNo { get; set; }
    public bool Streamed { get; set; }
    public string Name { get; set; } = "";
}
