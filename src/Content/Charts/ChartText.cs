using System.Globalization;
using System.Text;
using Velmora.Data;

namespace Velmora.Content.Charts;

/// <summary>Reads and writes the text files of charts. content/charts/README.md describes the format.</summary>
static class ChartText
{
    /// <summary>
    /// The symbols that follow the key of a note, in the order of <see cref="ChartNoteKind"/>. Each part of a slide is
    /// written as a hold.
    /// </summary>
    static readonly string[] symbols = ["", "=", "~", "=", "<", "^", ">", "<<", ">>"];

    const int LastLesson = 7;

    /// <summary>Gestures that a hand can demonstrate on a key. The game's chart files store their indexes.</summary>
    public static readonly string[] Gestures =
    [
        "tap",
        "hold",
        "right",
        "slide",
        "step",
        "left",
        "swingright",
        "shake",
        "swingleft",
        "stepback",
        "off",
    ];

    /// <summary>Reads a chart from a file. The folder has the name of the song.</summary>
    public static Chart Read(string path)
    {
        string folder = Path.GetFileName(Path.GetDirectoryName(path))!;
        return Parse(folder, $"{folder}/{Path.GetFileName(path)}", File.ReadAllText(path));
    }

    /// <param name="song">Name of the song, unless the text names another one.</param>
    /// <param name="name">Name of the text in error messages.</param>
    /// <exception cref="InvalidDataException">The text is invalid. The message names the line.</exception>
    public static Chart Parse(string song, string name, string text)
    {
        int laneCount = 0;
        int lineNumber = 0;
        int? bars = null;
        var notes = new List<ChartNote>();
        var cues = new List<Cue>();
        foreach (string line in text.Split('\n'))
        {
            lineNumber++;
            string[] words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#'))
                continue;
            switch (words)
            {
                case ["lines", var value]:
                    laneCount = value is "2" or "4" or "6"
                        ? value[0] - '0'
                        : throw CreateError(value, "number of lanes. Use 2, 4 or 6");
                    break;
                case ["song", var value]:
                    song = value;
                    break;
                case ["bars", var value]:
                    bars =
                        int.TryParse(value, CultureInfo.InvariantCulture, out int count) && count is > 0 and < 1000
                            ? count
                            : throw CreateError(value, "number of bars");
                    break;
                default:
                    int step =
                        ParsePosition(words[0])
                        ?? throw CreateError(words[0], "position. Write it as in '9.2' or '9.2.3'");
                    foreach (string word in words[1..])
                    {
                        if (ParseCue(step, word) is { } cue)
                            cues.Add(cue);
                        else
                            notes.Add(ParseNote(step, word) ?? throw CreateError(word, "note or event"));
                    }
                    break;
            }
        }
        if (laneCount == 0)
            throw new InvalidDataException(
                $"{name}: The number of lanes at the start is missing. Add a line such as 'lines 4'."
            );
        return new(
            song,
            laneCount,
            bars,
            [.. notes.OrderBy(static note => note.Step)],
            [.. cues.OrderBy(static cue => cue.Step)]
        );

        InvalidDataException CreateError(string word, string expected) =>
            new($"{name}, line {lineNumber}: '{word}' is not a valid {expected}.");
    }

    /// <param name="headings">
    /// Comments to write above the first note from a step on, such as the names of the song's sections.
    /// </param>
    public static string Write(Chart chart, IReadOnlyDictionary<int, string> headings)
    {
        var text = new StringBuilder($"lines {chart.LaneCount}\n");
        var words = chart
            .Notes.Select(static note => (note.Step, Rank: note.Segments[0].Key, Word: Format(note)))
            .Concat(chart.Cues.Select(static cue => (cue.Step, Rank: Chart.Keys.Length, Word: Format(cue))));
        int lastHeading = -1;
        foreach (var group in words.GroupBy(static word => word.Step).OrderBy(static group => group.Key))
        {
            int heading = headings.Keys.Where(step => step <= group.Key).DefaultIfEmpty(-1).Max();
            if (heading != lastHeading)
            {
                lastHeading = heading;
                text.Append($"\n# {headings[heading]}\n");
            }
            var sorted = group.OrderBy(static word => word.Rank).Select(static word => word.Word);
            text.Append($"{FormatPosition(group.Key), -7} {string.Join(' ', sorted)}\n");
        }
        return text.ToString();
    }

    /// <summary>
    /// Formats a position as bar, beat and sixteenth, counted from 1: "9.2.3". The first sixteenth is omitted: "9.2".
    /// </summary>
    public static string FormatPosition(int step)
    {
        int bar = step / Chart.BarSteps + 1;
        int beat = step % Chart.BarSteps / Chart.BeatSteps + 1;
        int sixteenth = step % Chart.BeatSteps + 1;
        return sixteenth == 1 ? $"{bar}.{beat}" : $"{bar}.{beat}.{sixteenth}";
    }

    /// <summary>Parses a position such as "9.2" or "9.2.3". Returns null if it is invalid.</summary>
    static int? ParsePosition(string position)
    {
        // All parts are counted from 1 in the text and from 0 here. Invalid ones become negative.
        int[] parts = [.. position.Split('.').Select(static part => ParseNumber(part) - 1)];
        if (parts.Length is not (2 or 3))
            return null;
        int bar = parts[0];
        int beat = parts[1];
        int sixteenth = parts.Length == 3 ? parts[2] : 0;
        bool isValid = bar is >= 0 and < 1000 && beat is >= 0 and < 4 && sixteenth is >= 0 and < Chart.BeatSteps;
        return isValid ? bar * Chart.BarSteps + beat * Chart.BeatSteps + sixteenth : null;

        static int ParseNumber(string part) =>
            int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out int value) ? value : 0;
    }

    static Cue? ParseCue(int step, string word)
    {
        if (word.Split('=') is not [var name, var value])
            return null;
        if (name.StartsWith(Cue.Star, StringComparison.Ordinal))
        {
            bool hasStar = name.Length == Cue.Star.Length + 1 && name[^1] is >= '1' and <= '4';
            bool hasMove = int.TryParse(value, CultureInfo.InvariantCulture, out int move) && move is >= 1 and <= 8;
            return hasStar && hasMove ? new(step, name, move) : null;
        }
        if (name == Cue.Lesson)
        {
            bool isNumber = int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out int lesson);
            return isNumber && lesson <= LastLesson ? new(step, name, lesson) : null;
        }
        if (name.StartsWith(Cue.Guide, StringComparison.Ordinal))
        {
            bool hasKey = name.Length == Cue.Guide.Length + 1 && Chart.Keys.Contains(name[^1]);
            int gesture = Array.IndexOf(Gestures, value);
            return hasKey && gesture >= 0 ? new(step, name, gesture) : null;
        }
        return Enum.TryParse<EffectorType>(name, out _) && ParseLength(value) is { } steps
            ? new(step, name, steps)
            : null;
    }

    static ChartNote? ParseNote(int step, string word)
    {
        if (word.Contains('-'))
            return ParseSlide(step, word);
        int key = word == "" ? -1 : Chart.Keys.IndexOf(word[0]);
        if (key < 0)
            return null;
        string symbol = word[1..].TrimEnd("0123456789.".ToCharArray());
        string length = word[(1 + symbol.Length)..];
        var kind = (ChartNoteKind)Array.IndexOf(symbols, symbol);
        if (kind < 0)
            return null;
        if (kind is not (ChartNoteKind.Hold or ChartNoteKind.Vibrato))
            return length == "" ? new(step, kind, key) : null;
        return ParseLength(length) is { } steps ? new(step, kind, key, steps) : null;
    }

    /// <summary>
    /// Parses a slide such as "S=1-D=1-F". All its parts are holds, except for the last one, which can be a tap.
    /// </summary>
    static ChartNote? ParseSlide(int step, string word)
    {
        var parts = word.Split('-').Select(static part => ParseNote(0, part)).ToList();
        bool isValid =
            parts[..^1].TrueForAll(static part => part?.Kind == ChartNoteKind.Hold)
            && parts[^1]?.Kind is ChartNoteKind.Hold or ChartNoteKind.Tap;
        return isValid ? new(step, ChartNoteKind.Slide, [.. parts.Select(static part => part!.Segments[0])]) : null;
    }

    /// <summary>
    /// Converts a length in beats to sixteenths: "0.5" is 2. Returns null if it isn't a positive number of sixteenths.
    /// </summary>
    static int? ParseLength(string beats) =>
        decimal.TryParse(beats, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out decimal value)
        && value is > 0 and < 1000
        && value * Chart.BeatSteps % 1 == 0
            ? (int)(value * Chart.BeatSteps)
            : null;

    static string Format(ChartNote note) =>
        string.Join('-', note.Segments.Select(segment => Format(note.Kind, segment)));

    static string Format(ChartNoteKind kind, NoteSegment segment)
    {
        char key = Chart.Keys[segment.Key];
        string symbol = symbols[(int)kind];
        if (segment.Steps > 0)
            return $"{key}{symbol}{FormatLength(segment.Steps)}";
        return kind == ChartNoteKind.Slide ? $"{key}" : $"{key}{symbol}";
    }

    static string Format(Cue cue)
    {
        string value = cue switch
        {
            { IsGuide: true } => Gestures[cue.Value],
            { IsEffect: true } => FormatLength(cue.Value),
            _ => cue.Value.ToString(CultureInfo.InvariantCulture),
        };
        return $"{cue.Name}={value}";
    }

    static string FormatLength(int steps) =>
        ((decimal)steps / Chart.BeatSteps).ToString("0.##", CultureInfo.InvariantCulture);
}
