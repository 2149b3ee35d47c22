using System.Globalization;
using Velmora.Content.Songs;

namespace Velmora.Content.Sound;

/// <summary>
/// The sound effects of buttons, notes and rewards. They are written as notes of instruments: "glass c5@0+60" is a C
/// that starts at 0 ms and lasts for 60 ms.
/// </summary>
sealed class SoundEffects
{
    /// <summary>Maximum length of an effect in seconds.</summary>
    const double MaxSeconds = 5;

    /// <summary>Loudness of an effect with the level 0, in LUFS.</summary>
    const double StandardLoudness = -19;

    /// <summary>A sound effect as its text describes it.</summary>
    /// <param name="Level">Difference to the standard loudness in dB.</param>
    /// <param name="Room">Volume of the reverberation in percent.</param>
    /// <param name="Loop">Length in ms if the effect is played in a loop, otherwise 0.</param>
    /// <param name="Length">Maximum length in ms, or 0 for no limit.</param>
    sealed record Effect(
        string Name,
        double Level,
        double Room,
        double Loop,
        double Length,
        List<(IInstrument Instrument, PlayedNote Note)> Notes
    );

    readonly List<Effect> effects = [];

    public IEnumerable<string> Names => effects.Select(effect => effect.Name);

    public static SoundEffects Read(string path) => Parse(Path.GetFileName(path), File.ReadAllText(path));

    /// <summary>Parses effects.</summary>
    /// <param name="file">Name of the text in error messages.</param>
    /// <exception cref="InvalidDataException">The text is invalid. The message names the line.</exception>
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
                // Lines that are indented have the notes of the effect above them.
                if (!char.IsWhiteSpace(line[0]))
                {
                    result.effects.Add(ParseEffect(words));
                    continue;
                }
                if (result.effects.Count == 0)
                    throw new FormatException("These notes belong to no effect. Write its name in a line above them.");
                var notes = words
                    .Skip(1)
                    .Select(
                        (word, noteIndex) => (Instruments.Find(words[0]), ParseNote(word, lineIndex * 100 + noteIndex))
                    );
                result.effects[^1].Notes.AddRange(notes);
            }
            catch (Exception error) when (error is FormatException or InvalidDataException)
            {
                throw new InvalidDataException($"{file}, line {lineIndex + 1}: {error.Message}", error);
            }
        }
        return result;
    }

    static Effect ParseEffect(string[] words)
    {
        return new(words[0], GetOption("level"), GetOption("room"), GetOption("loop"), GetOption("length"), []);

        double GetOption(string name)
        {
            int index = Array.IndexOf(words, name, 1);
            if (index < 0)
                return 0;
            if (index + 1 == words.Length)
                throw new FormatException($"'{name}' needs a number.");
            return ParseNumber(words[index + 1]);
        }
    }

    /// <summary>
    /// Parses a note such as "g5@120+80!": pitch, start and length in ms, and "!" for a loud or "?" for a soft note.
    /// </summary>
    static PlayedNote ParseNote(string word, int seed)
    {
        var parts = word.TrimEnd('!', '?').Split('@', '+');
        if (parts.Length != 3 || Chord.ParseNote(parts[0], out int length) is not { } note)
            throw new FormatException(
                $"'{word}' is not a valid note. Write its pitch, start and length as in 'c5@0+60'."
            );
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
            GlideFrom: pitch,
            Seed: seed * 7919L + 17
        );
    }

    static double ParseNumber(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    static int ToFrames(double milliseconds) => (int)(milliseconds * StereoSound.FrameRate / 1000);

    /// <summary>Renders an effect.</summary>
    /// <exception cref="InvalidDataException">There is no effect of that name.</exception>
    public StereoSound Render(string name)
    {
        var effect =
            effects.Find(candidate => candidate.Name == name)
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

    /// <summary>Removes the silence at the end and fades the sound out.</summary>
    /// <param name="length">Maximum length in frames, or 0 for no limit.</param>
    static StereoSound TrimEnd(StereoSound sound, int length)
    {
        float silence = sound.Peak * 0.0015f;
        int end = sound.Length;
        while (end > 1 && Math.Abs(sound.Left[end - 1]) < silence && Math.Abs(sound.Right[end - 1]) < silence)
            end--;
        if (length > 0)
            end = Math.Min(end, length);
        var trimmed = new StereoSound(end);
        int fade = Math.Min(end / 4, 2400); // At most 50 ms.
        for (int i = 0; i < end; i++)
        {
            float level = Math.Min(1, (end - i - 1) / (float)fade);
            trimmed.Left[i] = sound.Left[i] * level;
            trimmed.Right[i] = sound.Right[i] * level;
        }
        return trimmed;
    }
}
