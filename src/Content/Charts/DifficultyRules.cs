namespace Velmora.Content.Charts;

/// <summary>What a difficulty asks of the player.</summary>
/// <param name="NotesPerSecond">Notes a second.</param>
/// <param name="GridSteps">No finer than so many sixteenths.</param>
/// <param name="MinGapSeconds">Seconds between two moments, at least.</param>
/// <param name="MinHandGapSeconds">Seconds between two notes of one hand, at least.</param>
/// <param name="LongNotes">
/// How many notes of two bars are held, slid or shaken. With more of them fewer others fit in.
/// </param>
sealed record DifficultyRules(
    string Name,
    double NotesPerSecond,
    int GridSteps,
    double MinGapSeconds,
    double MinHandGapSeconds,
    int LongNotes
)
{
    // csharpier-ignore
    public static readonly DifficultyRules[] All =
    [
        new("easy", 1.25, 4, 0.4, 0.4, 3) { NotesPerSecondRange = (1, 1.5), MinMelodyFraction = 0.6, OneHandAtATime = true },
        new("normal", 2.2, 2, 0.23, 0.34, 3) { NotesPerSecondRange = (2, 2.5), MinMelodyFraction = 0.6, FlickFraction = 0.08, HasSlides = true },
        new("hard", 3.4, 2, 0.16, 0.2, 2) { NotesPerSecondRange = (2.9, 4), MinMelodyFraction = 0.5, FlickFraction = 0.1, HasSlides = true, HasVibratos = true, PairFraction = 0.11, HasSwings = true },
        new("expert", 5.5, 1, 0.1, 0.17, 1) { NotesPerSecondRange = (4, 6.5), MinMelodyFraction = 0.3, FlickFraction = 0.12, HasSlides = true, HasVibratos = true, PairFraction = 0.18, HasSwings = true, UsesCenter = true },
        new("sc", 6.8, 1, 0.09, 0.15, 1) { NotesPerSecondRange = (5.5, 8), MinMelodyFraction = 0.3, FlickFraction = 0.14, HasSlides = true, HasVibratos = true, PairFraction = 0.25, HasSwings = true, UsesCenter = true },
    ];

    /// <summary>The fewest and the most notes a second of a finished chart.</summary>
    public (double Least, double Most) NotesPerSecondRange { get; init; }

    /// <summary>The part of a finished chart that is the tune, at least.</summary>
    public double MinMelodyFraction { get; init; }

    /// <summary>While one hand holds, the other one rests.</summary>
    public bool OneHandAtATime { get; init; }

    /// <summary>The part of the notes that are flicked.</summary>
    public double FlickFraction { get; init; }
    public bool HasSlides { get; init; }
    public bool HasVibratos { get; init; }

    /// <summary>The part that is played with both hands: accents.</summary>
    public double PairFraction { get; init; }

    /// <summary>New sections turn the gear; with <see cref="UsesCenter"/> also into the centre.</summary>
    public bool HasSwings { get; init; }
    public bool UsesCenter { get; init; }

    /// <summary>The lines of a chart whose gear never turns.</summary>
    public int StartLines =>
        HasSwings ? 2
        : HasSlides ? 4
        : 2;

    /// <summary>
    /// The lines of each bar. Between four and six the gear has to pass two: it stays there for four bars, or for a
    /// short section.
    /// </summary>
    public int[] GetLines(Songs.Song song)
    {
        int[] lines = new int[song.Bars];
        foreach (var section in song.Sections)
        {
            int target =
                !HasSwings ? StartLines
                : IsClimax(section) ? 6
                : UsesCenter && section.Name is "verse" or "verse2" or "break" ? 4
                : 2;
            int before = section.Bar > 0 ? lines[section.Bar - 1] : target;
            int transitionBars =
                before + target != 10 ? 0
                : section.Bars < 8 ? section.Bars
                : 4;
            for (int bar = 0; bar < section.Bars; bar++)
                lines[section.Bar + bar] = bar < transitionBars ? 2 : target;
        }
        return lines;
    }

    /// <summary>The sections that all others lead to.</summary>
    public static bool IsClimax(Songs.Section section) => section.Name is "chorus" or "last" or "tag";
}
