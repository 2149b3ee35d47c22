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

/// <summary>An event of a chart, such as a note or a change of the tempo.</summary>
public sealed class Event
{
    public int Tick { get; set; }
    public EventType Type { get; set; }
    public EventData Data { get; set; } = new();
}

/// <summary>The data of an event. Each <see cref="EventType"/> uses only some of the fields.</summary>
public sealed record EventData
{
    /// <summary>Number of the <see cref="Instrument"/> that a note plays.</summary>
    public ushort Ins { get; set; }

    /// <summary>Velocity of a note, up to 127.</summary>
    public byte Vel { get; set; }

    /// <summary>Stereo position of a note: 64 is the center.</summary>
    public byte Pan { get; set; }

    /// <summary>
    /// Attribute of a note, which defines its role in the game: a tap, a flick, a part of a slide, a swing, or a move
    /// of a star.
    /// </summary>
    public byte Attr { get; set; }

    /// <summary>Duration of a note in ticks.</summary>
    public ushort Dur { get; set; }

    public byte Volume { get; set; }

    /// <summary>Beats per minute.</summary>
    public float Tempo { get; set; }
    public byte Beat { get; set; }
}
