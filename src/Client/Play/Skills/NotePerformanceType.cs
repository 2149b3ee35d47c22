namespace Velmora;

/// <summary>The kinds of notes that skills raise apart.</summary>
public enum NotePerformanceType
{
    Tap,
    Long,
    Slide,
    Flick,
    Vibrato,
    MAX,
}
