using System.Text.RegularExpressions;

namespace Velmora.Content.Sound;

/// <summary>
/// Renders lines of dialogue in an invented language: each vowel of the text becomes a syllable. The pitch depends on
/// the speaker and rises or falls at the end of each phrase, depending on its punctuation.
/// </summary>
static partial class Speech
{
    /// <summary>Loudness in LUFS.</summary>
    const double Loudness = -16;

    // Times in seconds: of a syllable, of the last syllable of a phrase, between phrases, and at the end of the line.
    const double SyllableSeconds = 0.1;
    const double LastSyllableSeconds = 0.17;
    const double PauseSeconds = 0.13;
    const double TailSeconds = 0.4;

    /// <summary>
    /// The C major pentatonic scale in semitones above C. The voices use it so that they are in harmony with music and
    /// sound effects.
    /// </summary>
    static readonly int[] scale = [0, 2, 4, 7, 9];
    static readonly Envelope envelope = new(0.012, 0.15, 0.75, 0.05);

    /// <summary>Renders a line of dialogue.</summary>
    /// <param name="speaker">ID of the speaking character, which determines the pitch of the voice.</param>
    public static StereoSound Render(string text, int speaker)
    {
        var random = new SeededRandom(1 + speaker);
        // A step of the scale near the middle C. Neighboring IDs have different voices.
        int baseStep = 5 * scale.Length - 1 + speaker * 3 % 5;
        double time = 0;
        var notes = new List<(Singer Singer, PlayedNote Note)>();
        foreach (Match phrase in Phrases().Matches(text))
        {
            var vowels = Vowels().Matches(phrase.Groups["words"].Value.ToLowerInvariant());
            char punctuation = phrase.Groups["end"].Value.LastOrDefault('.');
            foreach (var (index, vowel) in vowels.Index())
            {
                bool isLast = index == vowels.Count - 1;
                int step =
                    baseStep + (isLast ? GetLastStep(punctuation) : (int)Math.Round(random.NextBetween(-1, 1.5)));
                double pitch = 12 * (step / scale.Length) + scale[step % scale.Length];
                double length = isLast ? LastSyllableSeconds : SyllableSeconds * random.NextBetween(0.85, 1.15);
                double strength = punctuation == '!' ? 0.95 : 0.75;
                int seed = notes.Count + 1;
                var note = new PlayedNote(
                    ToFrames(time),
                    ToFrames(length * 0.8),
                    pitch,
                    strength,
                    GlideFrom: pitch,
                    Seed: seed
                );
                notes.Add((CreateSinger(vowel.Value), note));
                time += length;
            }
            time += PauseSeconds;
        }

        var sound = new StereoSound(ToFrames(time + TailSeconds));
        foreach (var (singer, note) in notes)
            singer.Play(note, sound);
        SpatialEffects.AddReverb(sound, 0.1f, 0.5);
        Master.Normalize(sound, Loudness);
        return sound;
    }

    /// <summary>
    /// Returns by how many steps of the scale a phrase's last syllable is above the usual pitch of the speaker.
    /// </summary>
    /// <param name="punctuation">The last punctuation mark of the phrase.</param>
    static int GetLastStep(char punctuation) =>
        punctuation switch
        {
            '?' => 2,
            '!' => 1,
            ',' => 0,
            _ => -1,
        };

    /// <summary>
    /// Returns a voice that sings from the first to the last of some vowels. A single vowel starts with "u" or "o",
    /// which sounds like an opening mouth.
    /// </summary>
    static Singer CreateSinger(string vowels)
    {
        char first = vowels[0];
        char last = vowels[^1];
        if (first == last)
            first = last == 'u' ? 'o' : 'u';
        return new($"{first}{last}") { Level = envelope };
    }

    static int ToFrames(double seconds) => (int)(seconds * StereoSound.FrameRate);

    [GeneratedRegex(@"(?<words>[^.,!?]+)(?<end>[.,!?]*)")]
    private static partial Regex Phrases();

    [GeneratedRegex("[aeiou]+")]
    private static partial Regex Vowels();
}
