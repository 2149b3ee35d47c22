using System.Globalization;
using Velmora.Content.Songs;

namespace Velmora.Content.Sound;

/// <summary>
/// The short sounds of buttons, notes and rewards, as their text says them: "glass c5@0+60" is a C that begins at 0 ms
/// and lasts for 60.
/// </summary>
sealed class SoundEffects
{
    const double MaxSeconds = 5;
    const double StandardLoudness = -19;

    /// <param name="Loop">Its length in ms when it is played round and round, else 0.</param>
    /// <param name="Length">Its length in ms, or 0 for as long as it rings.</param>
    sealed record Effect(
        string Name,
        double Level,
        double Room,
        double Loop,
        double Length,
        List<(IInstrument Instrument, PlayedNote Stroke)> Notes
    );

    readonly List<Effect> effects = [];

    public IEnumerable<string> Names => effects.Select(effect => effect.Name);

    public static SoundEffects Read(string path) => Parse(Path.GetFileName(path), File.ReadAllText(path));

    public static SoundEffects Parse(string file, string text)
    {
        var result = new SoundEffects();
        foreach (var (lineIndex, line) in text.Split('\n').Index())
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length == 0 || words[0] == "#")
                continue;
            try
            {
                if (!char.IsWhiteSpace(line[0]))
                    result.effects.Add(ParseEffect(words));
                else
                    result
                        .effects[^1]
                        .Notes.AddRange(
                            words
                                .Skip(1)
                                .Select(
                                    (word, noteIndex) =>
                                        (Instruments.Find(words[0]), ParseNote(word, lineIndex * 100 + noteIndex))
                                )
                        );
            }
            catch (Exception error)
                when (error is FormatException or ArgumentOutOfRangeException or InvalidDataException)
            {
                throw new InvalidDataException($"{file}, line {lineIndex + 1}: {error.Message}", error);
            }
        }
        return result;
    }

    static Effect ParseEffect(string[] words)
    {
        double GetOption(string name) =>
            Array.IndexOf(words, name) is > 0 and var index ? ParseNumber(words[index + 1]) : 0;
        return new(words[0], GetOption("level"), GetOption("room"), GetOption("loop"), GetOption("length"), []);
    }

    /// <summary>Reads "g5@120+80!": pitch, start and length in ms, and "!" for loud or "?" for soft.</summary>
    static PlayedNote ParseNote(string word, int seed)
    {
        var parts = word.TrimEnd('!', '?').Split('@', '+');
        if (parts.Length != 3 || Chord.ParseNote(parts[0], out int length) is not { } note)
            throw new FormatException($"'{word}' is no stroke such as c5@0+60.");
        double pitch = 12 * (ParseNumber(parts[0][length..]) + 1) + note;
        double strength = word[^1] switch
        {
            '!' => 0.95,
            '?' => 0.45,
            _ => 0.72,
        };
        return new(
            ToFrames(ParseNumber(parts[1])),
            ToFrames(ParseNumber(parts[2])),
            pitch,
            strength,
            pitch,
            seed * 7919L + 17
        );
    }

    static double ParseNumber(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    static int ToFrames(double milliseconds) => (int)(milliseconds * StereoSound.FrameRate / 1000);

    public StereoSound Play(string name)
    {
        var effect =
            effects.Find(effect => effect.Name == name)
            ?? throw new InvalidDataException($"There is no effect '{name}'.");
        var dry = new StereoSound((int)(MaxSeconds * StereoSound.FrameRate));
        foreach (var (instrument, note) in effect.Notes)
            instrument.Play(note, dry);
        if (effect.Room > 0)
            SpatialEffects.AddReverb(dry, (float)effect.Room / 100, 1.1);
        var sound = effect.Loop > 0 ? dry.ToLoop(ToFrames(effect.Loop)) : TrimEnd(dry, ToFrames(effect.Length));
        Master.Normalize(sound, StandardLoudness + effect.Level);
        return sound;
    }

    /// <summary>Ends where nothing more is heard, or at a given length, without a step.</summary>
    static StereoSound TrimEnd(StereoSound sound, int length)
    {
        float silence = sound.Peak * 0.0015f;
        int end = sound.Length;
        while (end > 1 && Math.Abs(sound.Left[end - 1]) < silence && Math.Abs(sound.Right[end - 1]) < silence)
            end--;
        if (length > 0)
            end = Math.Min(end, length);
        var trimmed = new StereoSound(end);
        int fade = Math.Min(end / 4, 2400);
        for (int i = 0; i < end; i++)
        {
            float level = Math.Min(1, (end - i - 1) / (float)fade);
            trimmed.Left[i] = sound.Left[i] * level;
            trimmed.Right[i] = sound.Right[i] * level;
        }
        return trimmed;
    }
}
