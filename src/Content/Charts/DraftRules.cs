namespace Velmora.Content.Charts;

/// <summary>What a difficulty asks of the player.</summary>
/// <param name="Rate">Notes a second.</param>
/// <param name="Grid">No finer than so many sixteenths.</param>
/// <param name="Gap">Seconds between two moments, at least.</param>
/// <param name="HandGap">Seconds between two notes of one hand, at least.</param>
/// <param name="Longs">
/// How many notes of two bars are held, slid or shaken. With more of them fewer others fit in.
/// </param>
sealed record DraftRules(string Name, double Rate, int Grid, double Gap, double HandGap, int Longs)
{
    // csharpier-ignore
    public static readonly DraftRules[] All =
    [
        new("easy", 1.25, 4, 0.4, 0.4, 3) { Rates = (1, 1.5), Tune = 0.6, OneAtATime = true },
        new("normal", 2.2, 2, 0.23, 0.34, 3) { Rates = (2, 2.5), Tune = 0.6, Flicks = 0.08, Slides = true },
        new("hard", 3.4, 2, 0.16, 0.2, 2) { Rates = (2.9, 4), Tune = 0.5, Flicks = 0.1, Slides = true, Vibratos = true, Pairs = 0.11, Swings = true },
        new("expert", 5.5, 1, 0.1, 0.17, 1) { Rates = (4, 6.5), Tune = 0.3, Flicks = 0.12, Slides = true, Vibratos = true, Pairs = 0.18, Swings = true, Centre = true },
        new("sc", 6.8, 1, 0.09, 0.15, 1) { Rates = (5.5, 8), Tune = 0.3, Flicks = 0.14, Slides = true, Vibratos = true, Pairs = 0.25, Swings = true, Centre = true },
    ];

    /// <summary>The fewest and the most notes a second of a finished chart.</summary>
    public (double Least, double Most) Rates { get; init; }

    /// <summary>The part of a finished chart that is the tune, at least.</summary>
    public double Tune { get; init; }

    /// <summary>While one hand holds, the other one rests.</summary>
    public bool OneAtATime { get; init; }

    /// <summary>The part of the notes that are flicked.</summary>
    public double Flicks { get; init; }
    public bool Slides { get; init; }
    public bool Vibratos { get; init; }

    /// <summary>The part that is played with both hands: accents.</summary>
    public double Pairs { get; init; }

    /// <summary>New sections turn the gear; with <see cref="Centre"/> also into the centre.</summary>
    public bool Swings { get; init; }
    public bool Centre { get; init; }

    /// <summary>The lines of a chart whose gear never turns.</summary>
    public int Lines =>
        Swings ? 2
        : Slides ? 4
        : 2;

    /// <summary>
    /// The lines of each bar. Between four and six the gear has to pass two: it stays there for four bars, or for a
    /// short section.
    /// </summary>
    public int[] LinesOf(Songs.Song song)
    {
        int[] lines = new int[song.Bars];
        foreach (var section in song.Sections)
        {
            int wanted =
                !Swings ? Lines
                : IsLoud(section) ? 6
                : Centre && section.Name is "verse" or "verse2" or "break" ? 4
                : 2;
            int before = section.Bar > 0 ? lines[section.Bar - 1] : wanted;
            int passing =
                before + wanted != 10 ? 0
                : section.Bars < 8 ? section.Bars
                : 4;
            for (int bar = 0; bar < section.Bars; bar++)
                lines[section.Bar + bar] = bar < passing ? 2 : wanted;
        }
        return lines;
    }

    /// <summary>The sections that all others lead to.</summary>
    public static bool IsLoud(Songs.Section section) => section.Name is "chorus" or "last" or "tag";
}
