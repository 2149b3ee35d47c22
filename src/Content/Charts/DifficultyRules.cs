namespace Velmora.Content.Charts;

/// <summary>The rules of a difficulty, by which charts are drafted and reviewed.</summary>
/// <param name="Name">Name of the difficulty in lower case.</param>
/// <param name="NotesPerSecond">Notes per second that a draft should have.</param>
/// <param name="GridSteps">Distance between the positions at which a draft may have notes, in sixteenths.</param>
/// <param name="MinGapSeconds">Minimum time between two notes in seconds.</param>
/// <param name="MinHandGapSeconds">Minimum time between two notes of the same hand in seconds.</param>
/// <param name="LongNotes">
/// Number of holds, slides and vibratos in two bars. They keep a hand busy, so more of them leave room for fewer other
/// notes.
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
        new("easy", 1.25, 4, 0.4, 0.4, 3) { NotesPerSecondRange = (1, 1.75), MinMelodyFraction = 0.6,
            OneHandAtATime = true },
        new("normal", 2.2, 2, 0.2, 0.34, 3) { NotesPerSecondRange = (2, 2.5), MinMelodyFraction = 0.6,
            FlickFraction = 0.08, HasSlides = true },
        new("hard", 3.4, 2, 0.16, 0.2, 2) { NotesPerSecondRange = (2.9, 4), MinMelodyFraction = 0.5,
            FlickFraction = 0.1, HasSlides = true, HasVibratos = true, PairFraction = 0.11, HasSwings = true },
        new("expert", 4.8, 1, 0.1, 0.17, 1) { NotesPerSecondRange = (4, 6.5), MinMelodyFraction = 0.3,
            FlickFraction = 0.12, HasSlides = true, HasVibratos = true, PairFraction = 0.18, HasSwings = true },
        new("sc", 6.8, 1, 0.09, 0.15, 1) { NotesPerSecondRange = (5.5, 8), MinMelodyFraction = 0.3,
            FlickFraction = 0.14, HasSlides = true, HasVibratos = true, PairFraction = 0.25, HasSwings = true },
    ];

    /// <summary>Minimum and maximum number of notes per second in a finished chart.</summary>
    public (double Min, double Max) NotesPerSecondRange { get; init; }

    /// <summary>Minimum fraction of the notes in a finished chart that must follow the melody.</summary>
    public double MinMelodyFraction { get; init; }

    /// <summary>Whether one hand rests while the other one holds a note.</summary>
    public bool OneHandAtATime { get; init; }

    /// <summary>Fraction of the notes that are flicks.</summary>
    public double FlickFraction { get; init; }
    public bool HasSlides { get; init; }
    public bool HasVibratos { get; init; }

    /// <summary>Fraction of the notes that are played with both hands at once.</summary>
    public double PairFraction { get; init; }

    /// <summary>
    /// Whether the number of visible lanes changes with the sections: four in verses and breaks, six in climaxes, and
    /// two in all others.
    /// </summary>
    public bool HasSwings { get; init; }

    /// <summary>
    /// Number of visible lanes with which a finished chart must begin. Without <see cref="HasSwings"/> it never
    /// changes.
    /// </summary>
    public int StartLaneCount => HasSlides && !HasSwings ? 4 : 2;

    /// <summary>
    /// Returns the number of visible lanes in each bar. It can't change directly between four and six: the game shows
    /// two lanes in between, for four bars or for the whole section if that is short.
    /// </summary>
    public int[] GetLaneCounts(Songs.Song song)
    {
        int[] laneCounts = new int[song.Bars];
        foreach (var section in song.Sections)
        {
            int target = GetLaneCount(section);
            int before = section.Bar > 0 ? laneCounts[section.Bar - 1] : target;
            int transitionBars = 0;
            if ((before, target) is (4, 6) or (6, 4))
                transitionBars = section.Bars < 8 ? section.Bars : 4;
            for (int bar = 0; bar < section.Bars; bar++)
                laneCounts[section.Bar + bar] = bar < transitionBars ? 2 : target;
        }
        return laneCounts;
    }

    int GetLaneCount(Songs.Section section)
    {
        if (!HasSwings)
            return StartLaneCount;
        if (IsClimax(section))
            return 6;
        return section.Name is "verse" or "verse2" or "break" ? 4 : 2;
    }

    /// <summary>Whether a section is one of the song's climaxes, which get the most notes.</summary>
    public static bool IsClimax(Songs.Section section) => section.Name is "chorus" or "last" or "tag";
}
