namespace Velmora;

/// <summary>The kinds of notes whose score skills can raise separately.</summary>
public enum NotePerformanceType
{
    Tap,
    Long,
    Slide,
    Flick,
    Vibrato,
    MAX,
}
