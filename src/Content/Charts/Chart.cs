namespace Velmora.Content.Charts;

/// <summary>The contents of a chart's text file: notes, named by the keys that play them, and cues.</summary>
/// <param name="Song">File name of the song's score, without its extension.</param>
/// <param name="LaneCount">Number of lanes that are visible at the start of the song: 2, 4 or 6.</param>
/// <param name="Bars">Number of bars after which the chart ends, or null if it ends with the song.</param>
sealed record Chart(string Song, int LaneCount, int? Bars, IReadOnlyList<ChartNote> Notes, IReadOnlyList<Cue> Cues)
{
    /// <summary>Length of a step in ticks. A step is a sixteenth, the unit of all positions in a chart.</summary>
    public const int StepTicks = Songs.Song.BeatTicks / 4;

    public const int BeatSteps = 4;
    public const int BarSteps = 4 * BeatSteps;

    /// <summary>
    /// The key of each lane, from left to right. The left hand plays the first three, the right hand the others.
    /// </summary>
    public const string Keys = "SDFJKL";
}

/// <summary>How a note is played.</summary>
enum ChartNoteKind
{
    Tap,
    Hold,
    Vibrato,
    Slide,
    FlickLeft,
    FlickUp,
    FlickRight,

    /// <summary>A flick to the left that also changes the visible lanes of its side, or of both sides.</summary>
    SwingLeft,

    /// <summary>A flick to the right that also changes the visible lanes of its side, or of both sides.</summary>
    SwingRight,
}

/// <summary>A note of a chart.</summary>
/// <param name="Step">Start of the note, in sixteenths from the start of the song.</param>
/// <param name="Segments">The lanes of a slide, in the order in which it visits them. Other notes have one.</param>
sealed record ChartNote(int Step, ChartNoteKind Kind, IReadOnlyList<NoteSegment> Segments)
{
    public ChartNote(int step, ChartNoteKind kind, int key, int steps = 0)
        : this(step, kind, [new(key, steps)]) { }

    public bool IsLeft => Segments[0].Key < 3;
    public bool IsFlick => Kind >= ChartNoteKind.FlickLeft;
    public bool IsSwing => Kind >= ChartNoteKind.SwingLeft;

    /// <summary>The sixteenth at which the note is released.</summary>
    public int End => Step + Segments.Sum(static segment => segment.Steps);
}

/// <summary>A key, and how long it is held.</summary>
/// <param name="Key">Index of the key in <see cref="Chart.Keys"/>.</param>
/// <param name="Steps">Length in sixteenths, or 0 if the key is only tapped.</param>
readonly record struct NoteSegment(int Key, int Steps);

/// <summary>
/// An event that players see but don't play: a dance move of a star, a lesson of the tutorial, a hand that demonstrates
/// a key, or a visual effect on the notes.
/// </summary>
/// <param name="Step">Time of the event, in sixteenths from the start of the song.</param>
/// <param name="Name">"star2", "lesson", "guideD", or the name of an <see cref="Data.EffectorType"/>.</param>
/// <param name="Value">Number of the move, lesson or gesture, or the length of the effect in sixteenths.</param>
readonly record struct Cue(int Step, string Name, int Value)
{
    public const string Star = "star";
    public const string Lesson = "lesson";
    public const string Guide = "guide";

    public bool IsLesson => Name == Lesson;
    public bool IsGuide => Name.StartsWith(Guide, StringComparison.Ordinal);
    public bool IsEffect => !IsLesson && !IsGuide && !Name.StartsWith(Star, StringComparison.Ordinal);
}
