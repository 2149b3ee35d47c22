using System.Globalization;
using Velmora.Content.Songs;

namespace Velmora.Content.Sound;

/// <summary>
/// The short sounds of buttons, notes and rewards, as their text says them: "glass c5@0+60" is a C that begins at 0 ms
/// and lasts for 60.
/// </summary>
sealed class Effects
{
    const double Longest = 5;
    const double StandardLoudness = -19;

    /// <param name="Loop">Its length in ms when it is played round and round, else 0.</param>
    /// <param name="Length">Its length in ms, or 0 for as long as it rings.</param>
    sealed record Effect(
        string Name,
        double Level,
        double Room,
        double Loop,
        double Length,
        List<(IInstrument Instrument, Stroke Stroke)> Strokes
    );

    readonly List<Effect> effects = [];

    public IEnumerable<string> Names => effects.Select(e => e.Name);

    public static Effects Read(string path) => Parse(Path.GetFileName(path), File.ReadAllText(path));

    public static Effects Parse(string file, string text)
    {
        var result = new Effects();
        foreach (var (i, line) in text.Split('\n').Index())
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length == 0 || words[0] == "#")
                continue;
            try
            {
                if (!char.IsWhiteSpace(line[0]))
                    result.effects.Add(ReadEffect(words));
                else
                    result
                        .effects[^1]
                        .Strokes.AddRange(
                            words
                                .Skip(1)
                                .Select((word, nth) => (Instruments.Find(words[0]), ReadStroke(word, i * 100 + nth)))
                        );
            }
            catch (Exception error)
                when (error is FormatException or ArgumentOutOfRangeException or InvalidDataException)
            {
                throw new InvalidDataException($"{file}, line {i + 1}: {error.Message}", error);
            }
        }
        return result;
    }

    static Effect ReadEffect(string[] words)
    {
        double Option(string name) => Array.IndexOf(words, name) is > 0 and var at ? Number(words[at + 1]) : 0;
        return new(words[0], Option("level"), Option("room"), Option("loop"), Option("length"), []);
    }

    /// <summary>Reads "g5@120+80!": pitch, start and length in ms, and "!" for loud or "?" for soft.</summary>
    static Stroke ReadStroke(string word, int seed)
    {
        var parts = word.TrimEnd('!', '?').Split('@', '+');
        if (parts.Length != 3 || Chord.ReadNote(parts[0], out int length) is not { } note)
            throw new FormatException($"'{word}' is no stroke such as c5@0+60.");
        double pitch = 12 * (Number(parts[0][length..]) + 1) + note;
        double strength = word[^1] switch
        {
            '!' => 0.95,
            '?' => 0.45,
            _ => 0.72,
        };
        return new(Frames(Number(parts[1])), Frames(Number(parts[2])), pitch, strength, pitch, seed * 7919L + 17);
    }

    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    static int Frames(double milliseconds) => (int)(milliseconds * Stereo.Rate / 1000);

    public Stereo Play(string name)
    {
        var effect =
            effects.Find(e => e.Name == name) ?? throw new InvalidDataException($"There is no effect '{name}'.");
        var dry = new Stereo((int)(Longest * Stereo.Rate));
        foreach (var (instrument, stroke) in effect.Strokes)
            instrument.Play(stroke, dry);
        if (effect.Room > 0)
            Space.Around(dry, (float)effect.Room / 100, 1.1);
        var sound = effect.Loop > 0 ? dry.Wrap(Frames(effect.Loop)) : Cut(dry, Frames(effect.Length));
        Master.Level(sound, StandardLoudness + effect.Level);
        return sound;
    }

    /// <summary>Ends where nothing more is heard, or at a given length, without a step.</summary>
    static Stereo Cut(Stereo sound, int length)
    {
        float quiet = sound.Peak * 0.0015f;
        int end = sound.Length;
        while (end > 1 && Math.Abs(sound.Left[end - 1]) < quiet && Math.Abs(sound.Right[end - 1]) < quiet)
            end--;
        if (length > 0)
            end = Math.Min(end, length);
        var cut = new Stereo(end);
        int fade = Math.Min(end / 4, 2400);
        for (int i = 0; i < end; i++)
        {
            float level = Math.Min(1, (end - i - 1) / (float)fade);
            cut.Left[i] = sound.Left[i] * level;
            cut.Right[i] = sound.Right[i] * level;
        }
        return cut;
    }
}
