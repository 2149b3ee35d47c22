namespace Velmora.Content.Charts;

/// <summary>What fingers do, as the text of a chart says it: moments by time, in the keys that play them.</summary>
/// <param name="Lines">How many lines the song begins with: 2, 4 or 6.</param>
/// <param name="Song">The song that is played, by the name of its score.</param>
/// <param name="Bars">How many of its bars; null for all.</param>
sealed record Chart(string Song, int Lines, int? Bars, IReadOnlyList<ChartNote> Notes, IReadOnlyList<Cue> Cues)
{
    /// <summary>Charts are written in sixteenths.</summary>
    public const int StepTicks = Songs.Song.BeatTicks / 4;
    public const int BeatSteps = 4;
    public const int BarSteps = 4 * BeatSteps;

    /// <summary>The lanes in the keys that play them, from left to right.</summary>
    public const string Keys = "SDFJKL";
}

enum ChartNoteKind
{
    Tap,
    Hold,
    Vibrato,
    Slide,
    FlickLeft,
    FlickUp,
    FlickRight,

    /// <summary>A flick that turns the lines of its side, or of both.</summary>
    SwingLeft,
    SwingRight,
}

/// <summary>One note. A slide has several pieces, all others one.</summary>
/// <param name="Step">Sixteenths from the start of the song.</param>
sealed record ChartNote(int Step, ChartNoteKind Kind, IReadOnlyList<NoteSegment> Segments)
{
    public ChartNote(int step, ChartNoteKind kind, int key, int steps = 0)
        : this(step, kind, [new(key, steps)]) { }

    public bool IsLeft => Segments[0].Key < 3;
    public bool IsFlick => Kind >= ChartNoteKind.FlickLeft;
    public bool IsSwing => Kind >= ChartNoteKind.SwingLeft;
    public int End => Step + Segments.Sum(static segment => segment.Steps);
}

/// <summary>A key and for how many sixteenths it is held; 0 only touches it.</summary>
readonly record struct NoteSegment(int Key, int Steps);

/// <summary>
/// What isn't played but seen: a move of a star, a lesson, a hand that shows how a key is played, or a change to how
/// notes run.
/// </summary>
/// <param name="Name">"star2", "lesson", "guideD", or the name of an effect.</param>
/// <param name="Value">The number of the move, lesson or gesture, or the length in sixteenths.</param>
readonly record struct Cue(int Step, string Name, int Value)
{
    public const string Star = "star";
    public const string Lesson = "lesson";
    public const string Guide = "guide";

    public bool IsLesson => Name == Lesson;
    public bool IsGuide => Name.StartsWith(Guide, StringComparison.Ordinal);
    public bool IsEffect => !IsLesson && !IsGuide && !Name.StartsWith(Star, StringComparison.Ordinal);
}
