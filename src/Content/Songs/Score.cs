using System.Globalization;

namespace Velmora.Content.Songs;

/// <summary>
/// The contents of a score's text file: settings, parts, and the rows of each section. <see cref="Arranger"/> creates
/// the notes. content/songs/README.md describes the format.
/// </summary>
public sealed class Score
{
    /// <summary>The options of a part.</summary>
    static readonly string[] partOptions = ["octave", "level", "pan", "room", "echo", "duck", "chorus", "low"];
    readonly string sourceName;

    internal sealed record PartEntry(Part Part, IReadOnlyDictionary<string, double> Options);

    /// <summary>A section with all its rows, including those that it repeats from another section.</summary>
    /// <param name="Bars">Length in bars.</param>
    /// <param name="Transposition">Semitones by which the section is transposed.</param>
    /// <param name="Level">Difference in loudness in dB.</param>
    /// <param name="Rows">The rows by the names of their parts, and the row "chords".</param>
    /// <param name="Filters">Low-pass filters by the names of their parts: the frequencies in Hz at both ends.</param>
    internal sealed record SectionEntry(
        string Name,
        int Bars,
        Key Key,
        int Transposition,
        double Level,
        Dictionary<string, Row> Rows,
        Dictionary<string, (double From, double To)> Filters
    );

    public string Title { get; private set; } = "";

    /// <summary>Beats per minute.</summary>
    public double Tempo { get; private set; } = 120;

    /// <summary>Position of the second of two sixteenths within an eighth, in percent; 50 is no swing.</summary>
    public double Swing { get; private set; } = 50;

    /// <summary>Reverberation time in seconds.</summary>
    public double ReverbSeconds { get; private set; } = 2;

    /// <summary>Delay of the echo in sixteenths.</summary>
    public double EchoSteps { get; private set; } = 3;

    (string Section, int Bars)? preview;

    internal List<PartEntry> Parts { get; } = [];
    internal List<SectionEntry> Sections { get; } = [];

    Score(string name) => sourceName = name;

    public static Score Read(string path) => Parse(Path.GetFileName(path), File.ReadAllText(path));

    /// <summary>Parses a score.</summary>
    /// <param name="name">Name of the text in error messages.</param>
    /// <exception cref="InvalidDataException">The text is invalid. The message names the line.</exception>
    public static Score Parse(string name, string text)
    {
        var score = new Score(name);
        var key = new Key(0, Key.Major);
        var ownRows = new HashSet<string>();
        int line = 0;
        foreach (var raw in text.Split('\n'))
        {
            line++;
            var content = raw.Trim();
            if (content == "" || content.StartsWith("# ", StringComparison.Ordinal) || content == "#")
                continue;
            var words = content.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var rest = content[words[0].Length..].Trim();
            switch (words[0])
            {
                case "title":
                    score.Title = rest;
                    break;
                case "tempo":
                    score.Tempo = score.ParseNumber(line, rest);
                    break;
                case "swing":
                    score.Swing = score.ParseNumber(line, rest);
                    break;
                case "room":
                    score.ReverbSeconds = score.ParseNumber(line, rest);
                    break;
                case "echo":
                    score.EchoSteps = score.ParseNumber(line, rest);
                    break;
                case "key":
                    key = Key.Parse(rest) ?? throw score.CreateError(line, rest, "key");
                    break;
                case "preview":
                    if (words.Length < 3)
                        throw score.CreateError(line, content, "preview. It needs a section and a number of bars");
                    score.preview = (words[^2], (int)score.ParseNumber(line, words[^1]));
                    break;
                case "section":
                    ownRows.Clear();
                    score.Sections.Add(score.ParseSection(line, words, ref key));
                    break;
                case var word when score.Sections.Count == 0 && Enum.TryParse<PartRole>(word, true, out var role):
                    if (words.Length < 3)
                        throw score.CreateError(line, content, "part. It needs a name and an instrument");
                    var part = new Part(words[1], role, words[2]);
                    score.Parts.Add(new(part, score.ParsePartOptions(line, words[3..])));
                    break;
                case var word:
                    if (score.Sections.Count == 0)
                        throw score.CreateError(line, word, "setting or kind of part");
                    score.AddRow(line, score.Sections[^1], word, rest, ownRows);
                    break;
            }
        }
        if (score.Sections.Count == 0)
            throw new InvalidDataException($"{name}: There is no section.");
        return score;
    }

    /// <summary>
    /// Whether the music is played in a loop. That is so for the music of screens, whose scores have no preview.
    /// </summary>
    public bool IsLoop => preview is null;

    /// <summary>
    /// Returns a score with only the bars that players hear in a loop while they select a song.
    /// </summary>
    /// <exception cref="InvalidDataException">The score has no preview, or its section is missing.</exception>
    public Score CreatePreview()
    {
        var (section, bars) =
            preview
            ?? throw new InvalidDataException(
                $"{sourceName}: The preview is missing. Add a line such as 'preview chorus 8'."
            );
        var line =
            Sections.Find(other => other.Name == section)
            ?? throw new InvalidDataException($"{sourceName}: The section '{section}' of the preview is missing.");
        var score = new Score(sourceName)
        {
            Title = Title,
            Tempo = Tempo,
            Swing = Swing,
            ReverbSeconds = ReverbSeconds,
            EchoSteps = EchoSteps,
        };
        score.Parts.AddRange(Parts);
        score.Sections.Add(line with { Bars = bars });
        return score;
    }

    /// <summary>Parses the first line of a section.</summary>
    /// <param name="key">
    /// The key of the section. If the line sets another one, it also applies to later sections.
    /// </param>
    SectionEntry ParseSection(int line, string[] words, ref Key key)
    {
        if (words.Length < 3)
            throw CreateError(line, string.Join(' ', words), "section. It needs a name and its number of bars");
        SectionEntry? template = null;
        int transposition = 0;
        double level = 0;
        for (int i = 3; i + 1 < words.Length; i += 2)
        {
            string value = words[i + 1];
            switch (words[i])
            {
                case "like":
                    template =
                        Sections.Find(other => other.Name == value)
                        ?? throw CreateError(line, value, "section. It must be defined above");
                    break;
                case "up":
                    transposition = (int)ParseNumber(line, value);
                    break;
                case "level":
                    level = ParseNumber(line, value);
                    break;
                case "key":
                    // A key consists of two words.
                    key =
                        Key.Parse(string.Join(' ', words.Skip(i + 1).Take(2))) ?? throw CreateError(line, value, "key");
                    i++;
                    break;
                default:
                    throw CreateError(line, words[i], "option of a section. Use like, up, level or key");
            }
        }
        return new(
            words[1],
            (int)ParseNumber(line, words[2]),
            template?.Key ?? key,
            transposition,
            level,
            template is null ? [] : new(template.Rows),
            template is null ? [] : new(template.Filters)
        );
    }

    /// <summary>Adds a row or a filter to a section.</summary>
    /// <param name="word">First word of the line: the name of a part, "chords" or "filter".</param>
    /// <param name="rest">The line without its first word.</param>
    /// <param name="ownRows">Rows that the section has itself, and not from the section that it repeats.</param>
    void AddRow(int line, SectionEntry section, string word, string rest, HashSet<string> ownRows)
    {
        var words = rest.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (word == "filter" && words.Length == 3)
        {
            var filtered = FindPart(line, words[0]);
            section.Filters[filtered.Name] = (ParseNumber(line, words[1]), ParseNumber(line, words[2]));
            return;
        }
        bool hasWords =
            word == "chords" || FindPart(line, word).Role is PartRole.Melody or PartRole.Answer or PartRole.Double;
        var row = Row.Parse(line, rest, hasWords);
        if (row.Bars.Count == 0)
            throw CreateError(line, word, "row. It has no bars");
        // A second row of the same part continues the first one.
        section.Rows[word] = ownRows.Add(word) ? row : section.Rows[word].Append(row);
    }

    /// <exception cref="InvalidDataException">There is no part of that name.</exception>
    Part FindPart(int line, string name) =>
        Parts.Find(entry => entry.Part.Name == name)?.Part
        ?? throw CreateError(line, name, "part. It must be defined above");

    Dictionary<string, double> ParsePartOptions(int line, string[] words)
    {
        var options = new Dictionary<string, double>();
        for (int i = 0; i < words.Length; i += 2)
        {
            if (!partOptions.Contains(words[i]))
                throw CreateError(line, words[i], "option. Use one of these: " + string.Join(", ", partOptions));
            if (i + 1 == words.Length)
                throw CreateError(line, words[i], "option. It needs a value");
            options[words[i]] = ParseNumber(line, words[i + 1]);
        }
        return options;
    }

    double ParseNumber(int line, string text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out double value)
            ? value
            : throw CreateError(line, text, "number");

    /// <summary>Creates an exception that names the place of an error.</summary>
    /// <param name="expected">What the text should have been. Can be followed by another sentence.</param>
    internal InvalidDataException CreateError(int line, string text, string expected) =>
        new($"{sourceName}, line {line}: '{text}' is not a valid {expected}.");
}

/// <summary>A musical key.</summary>
/// <param name="Root">First note of the scale, in semitones above C.</param>
/// <param name="Scale">The seven degrees of the scale, in semitones above the root.</param>
public sealed record Key(int Root, IReadOnlyList<int> Scale)
{
    public static readonly IReadOnlyList<int> Major = [0, 2, 4, 5, 7, 9, 11];
    public static readonly IReadOnlyList<int> Minor = [0, 2, 3, 5, 7, 8, 10];
    public static readonly IReadOnlyList<int> Dorian = [0, 2, 3, 5, 7, 9, 10];

    /// <summary>Parses a key such as "F major" or "C# minor". Returns null if the text is invalid.</summary>
    public static Key? Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length != 2 || Chord.ParseNote(words[0], out int length) is not { } root || length != words[0].Length)
            return null;
        return words[1] switch
        {
            "major" => new(root, Major),
            "minor" => new(root, Minor),
            "dorian" => new(root, Dorian),
            _ => null,
        };
    }

    /// <summary>
    /// Returns the distance of a degree from the root in semitones. 1 is the root, 8 the root an octave higher, and 0
    /// the degree below the root.
    /// </summary>
    public int GetSemitones(int degree)
    {
        int octave = (int)Math.Floor((degree - 1) / 7.0);
        return octave * 12 + Scale[degree - 1 - octave * 7];
    }
}
