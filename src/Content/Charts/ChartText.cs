using System.Globalization;
using System.Text;
using Velmora.Data;

namespace Velmora.Content.Charts;

/// <summary>Reads and writes charts as people edit them. content/charts/README.md tells how.</summary>
static class ChartText
{
    /// <summary>What stands behind a key, in the order of <see cref="StrokeKind"/>.</summary>
    static readonly string[] signs = ["", "=", "~", "=", "<", "^", ">", "<<", ">>"];

    const int LastLesson = 7;

    /// <summary>What a hand can show on a circle, by the number that the game has for it.</summary>
    static readonly string[] guides =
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

    public static Chart Read(string path) =>
        Parse(
            Path.GetFileName(Path.GetDirectoryName(path))!,
            $"{Path.GetFileName(Path.GetDirectoryName(path))}/{Path.GetFileName(path)}",
            File.ReadAllText(path)
        );

    /// <param name="song">What is played when the text doesn't say it.</param>
    /// <param name="name">What errors call the text.</param>
    public static Chart Parse(string song, string name, string text)
    {
        int lines = 0;
        int number = 0;
        int? bars = null;
        var strokes = new List<Stroke>();
        var cues = new List<Cue>();
        foreach (string raw in text.Split('\n'))
        {
            number++;
            string[] words = raw.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#'))
                continue;
            switch (words)
            {
                case ["lines", var value]:
                    lines = value is "2" or "4" or "6"
                        ? value[0] - '0'
                        : throw Wrong(value, "number of lines: 2, 4 or 6");
                    break;
                case ["song", var value]:
                    song = value;
                    break;
                case ["bars", var value]:
                    bars =
                        int.TryParse(value, CultureInfo.InvariantCulture, out int count) && count is > 0 and < 1000
                            ? count
                            : throw Wrong(value, "number of bars");
                    break;
                default:
                    int step = StepOf(words[0]) ?? throw Wrong(words[0], "place in the song, such as 9.2 or 9.2.3");
                    foreach (string word in words[1..])
                    {
                        if (ReadCue(step, word) is { } cue)
                            cues.Add(cue);
                        else
                            strokes.Add(ReadStroke(step, word) ?? throw Wrong(word, "note, star or effect"));
                    }
                    break;
            }
        }
        if (lines == 0)
            throw new InvalidDataException($"{name}: it doesn't say with how many lines it begins, such as 'lines 4'.");
        return new(
            song,
            lines,
            bars,
            [.. strokes.OrderBy(static stroke => stroke.Step)],
            [.. cues.OrderBy(static cue => cue.Step)]
        );

        InvalidDataException Wrong(string word, string what) => new($"{name}, line {number}: '{word}' is no {what}.");
    }

    /// <param name="headings">What is said above some places, such as the names of the song's sections.</param>
    public static string Write(Chart chart, IReadOnlyDictionary<int, string> headings)
    {
        var text = new StringBuilder($"lines {chart.Lines}\n");
        var words = chart
            .Strokes.Select(static stroke => (stroke.Step, Rank: stroke.Pieces[0].Key, Word: WordOf(stroke)))
            .Concat(chart.Cues.Select(static cue => (cue.Step, Rank: Chart.Keys.Length, Word: WordOf(cue))));
        int heading = -1;
        foreach (var moment in words.GroupBy(static word => word.Step).OrderBy(static moment => moment.Key))
        {
            int above = headings.Keys.Where(step => step <= moment.Key).DefaultIfEmpty(-1).Max();
            if (above != heading)
                text.Append($"\n# {headings[heading = above]}\n");
            text.Append(
                $"{PlaceOf(moment.Key), -7} {string.Join(' ', moment.OrderBy(static word => word.Rank).Select(static word => word.Word))}\n"
            );
        }
        return text.ToString();
    }

    /// <summary>"9.2.3" is the third sixteenth of the second beat of the ninth bar.</summary>
    public static string PlaceOf(int step)
    {
        int bar = step / Chart.BarSteps + 1;
        int beat = step % Chart.BarSteps / Chart.BeatSteps + 1;
        int sixteenth = step % Chart.BeatSteps + 1;
        return sixteenth == 1 ? $"{bar}.{beat}" : $"{bar}.{beat}.{sixteenth}";
    }

    static int? StepOf(string place)
    {
        int[] parts =
        [
            .. place
                .Split('.')
                .Select(static part =>
                    int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out int value) ? value - 1 : -1
                ),
        ];
        return
            parts is [>= 0 and < 1000, >= 0 and < 4, ..]
            && parts.Length <= 3
            && parts.ElementAtOrDefault(2) is >= 0 and < Chart.BeatSteps and var sixteenth
            ? parts[0] * Chart.BarSteps + parts[1] * Chart.BeatSteps + sixteenth
            : null;
    }

    static Cue? ReadCue(int step, string word)
    {
        if (word.Split('=') is not [var name, var value])
            return null;
        if (name.StartsWith(Cue.Star, StringComparison.Ordinal))
            return
                name.Length == Cue.Star.Length + 1
                && name[^1] is >= '1' and <= '4'
                && int.TryParse(value, CultureInfo.InvariantCulture, out int move)
                && move is >= 1 and <= 8
                ? new(step, name, move)
                : null;
        if (name == Cue.Lesson)
            return
                int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out int lesson)
                && lesson <= LastLesson
                ? new(step, name, lesson)
                : null;
        if (name.StartsWith(Cue.Guide, StringComparison.Ordinal))
            return
                name.Length == Cue.Guide.Length + 1
                && Chart.Keys.Contains(name[^1])
                && Array.IndexOf(guides, value) is >= 0 and var move
                ? new(step, name, move)
                : null;
        return Enum.TryParse<EffectorType>(name, out _) && StepsOf(value) is { } steps ? new(step, name, steps) : null;
    }

    static Stroke? ReadStroke(int step, string word)
    {
        if (word.Contains('-'))
        {
            var pieces = word.Split('-').Select(static part => ReadStroke(0, part)).ToList();
            return
                pieces.TrueForAll(static piece => piece is { Kind: StrokeKind.Tap or StrokeKind.Hold })
                && pieces[..^1].TrueForAll(static piece => piece!.Kind == StrokeKind.Hold)
                ? new(step, StrokeKind.Slide, [.. pieces.Select(static piece => piece!.Pieces[0])])
                : null;
        }
        int key = word == "" ? -1 : Chart.Keys.IndexOf(word[0]);
        if (key < 0)
            return null;
        string sign = word[1..].TrimEnd("0123456789.".ToCharArray());
        string length = word[(1 + sign.Length)..];
        var kind = (StrokeKind)Array.IndexOf(signs, sign);
        if (kind < 0)
            return null;
        if (kind is not (StrokeKind.Hold or StrokeKind.Vibrato))
            return length == "" ? new(step, kind, key) : null;
        return StepsOf(length) is { } steps ? new(step, kind, key, steps) : null;
    }

    /// <summary>Lengths are told in beats: "0.5" are two sixteenths.</summary>
    static int? StepsOf(string beats) =>
        decimal.TryParse(beats, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out decimal value)
        && value is > 0 and < 1000
        && value * Chart.BeatSteps % 1 == 0
            ? (int)(value * Chart.BeatSteps)
            : null;

    static string WordOf(Stroke stroke) =>
        string.Join(
            '-',
            stroke.Pieces.Select(piece =>
                Chart.Keys[piece.Key]
                + (
                    piece.Steps > 0 ? signs[(int)stroke.Kind] + Beats(piece.Steps)
                    : stroke.Kind == StrokeKind.Slide ? ""
                    : signs[(int)stroke.Kind]
                )
            )
        );

    static string WordOf(Cue cue) =>
        $"{cue.Name}={(cue.IsGuide ? guides[cue.Value] : cue.IsEffect ? Beats(cue.Value) : cue.Value.ToString(CultureInfo.InvariantCulture))}";

    static string Beats(int steps) => ((decimal)steps / Chart.BeatSteps).ToString("0.##", CultureInfo.InvariantCulture);
}
