namespace Velmora.Data.Charts;

/// <summary>A chart: its events track by track, and the sounds they play.</summary>
public sealed class MasterScore(Dictionary<int, Instrument> instruments, Dictionary<int, Track> tracks)
{
    public MasterScore()
        : this([], []) { }

    public ushort TicksPerMeasure { get; set; } = ScoreDefine.TPM_DEF_NUM;

    /// <summary>Beats per minute, until the first tempo event.</summary>
    public float InitialTempo { get; set; }

    /// <summary>The tick at which the chart ends.</summary>
    public uint PlayTick { get; set; }

    /// <summary>Its length in seconds.</summary>
    public float PlayTime { get; set; }

    /// <summary>By number, in the order of the file.</summary>
    public Dictionary<int, Instrument> Instruments => instruments;

    /// <summary>By index, in the order of the file.</summary>
    public Dictionary<int, Track> Tracks => tracks;

    public int TotalEventCount => tracks.Values.Sum(static track => track.Events.Count);
}

/// <summary>The events of one lane, or of one purpose.</summary>
public sealed class Track
{
    public List<Event> Events { get; } = [];

    public void Sort() => Events.Sort(static (a, b) => a.Tick.CompareTo(b.Tick));
}

/// <summary>A sound that notes play, by the name of its file.</summary>
public sealed class Instrument
{
    public ushort InsNo { get; set; }
    public bool Streamed { get; set; }
    public string Name { get; set; } = "";
}
