namespace Velmora.Data.Charts;

public enum EventType : byte
{
    None,
    Note,
    Volume,
    Tempo,
    Beat,
    User,
}

/// <summary>Something that happens at a tick of a chart.</summary>
public sealed class Event
{
    public int Tick { get; set; }
    public EventType Type { get; set; }
    public EventData Data { get; set; } = new();
}

/// <summary>What happens: each type of event uses its own few of these.</summary>
public sealed record EventData
{
    /// <summary>The instrument of a note.</summary>
    public ushort Ins { get; set; }
    public byte Vel { get; set; }
    public byte Pan { get; set; }

    /// <summary>What the game makes of a note: a flick, a slide, a swing, a move of a star.</summary>
    public byte Attr { get; set; }

    /// <summary>The length of a note in ticks.</summary>
    public ushort Dur { get; set; }

    public byte Volume { get; set; }
    public float Tempo { get; set; }
    public byte Beat { get; set; }
}
