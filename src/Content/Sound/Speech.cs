using System.Text.RegularExpressions;

namespace Velmora.Content.Sound;

/// <summary>
/// Speaks a line in the mountain's own tongue: a syllable for each vowel of the text, high or low by speaker, and every
/// phrase with its tune.
/// </summary>
static partial class Speech
{
    const double Loudness = -16;
    const double Syllable = 0.1;
    const double Last = 0.17;
    const double Breath = 0.13;
    const double Tail = 0.4;

    // The steps of C major pentatonic: talk, music and buttons go together.
    static readonly int[] scale = [0, 2, 4, 7, 9];
    static readonly Envelope level = new(0.012, 0.15, 0.75, 0.05);

    public static Stereo Say(string text, int speaker)
    {
        var dice = new Dice(1 + speaker);
        int voice = 5 * scale.Length - 1 + speaker * 3 % 5;
        double time = 0;
        var strokes = new List<(Singer Singer, Stroke Stroke)>();
        foreach (Match phrase in Phrases().Matches(text))
        {
            var vowels = Vowels().Matches(phrase.Groups["words"].Value.ToLowerInvariant());
            char end = phrase.Groups["end"].Value.LastOrDefault('.');
            foreach (var (i, vowel) in vowels.Index())
            {
                bool isLast = i == vowels.Count - 1;
                int step =
                    voice
                    + (
                        isLast
                            ? end switch
                            {
                                '?' => 2,
                                '!' => 1,
                                ',' => 0,
                                _ => -1,
                            }
                            : (int)Math.Round(dice.Between(-1, 1.5))
                    );
                double pitch = 12 * (step / scale.Length) + scale[step % scale.Length];
                double length = isLast ? Last : Syllable * dice.Between(0.85, 1.15);
                strokes.Add(
                    (
                        Mouth(vowel.Value),
                        new(
                            Frames(time),
                            Frames(length * 0.8),
                            pitch,
                            end == '!' ? 0.95 : 0.75,
                            pitch,
                            strokes.Count + 1
                        )
                    )
                );
                time += length;
            }
            time += Breath;
        }

        var sound = new Stereo(Frames(time + Tail));
        foreach (var (singer, stroke) in strokes)
            singer.Play(stroke, sound);
        Space.Around(sound, 0.1f, 0.5);
        Master.Level(sound, Loudness);
        return sound;
    }

    /// <summary>Opens from the first to the last letter, or out of a closed mouth when there is but one.</summary>
    static Singer Mouth(string vowels)
    {
        char first = vowels[0];
        char then = vowels[^1];
        if (first == then)
            first = then == 'u' ? 'o' : 'u';
        return new($"{first}{then}") { Level = level };
    }

    static int Frames(double seconds) => (int)(seconds * Stereo.Rate);

    [GeneratedRegex(@"(?<words>[^.,!?]+)(?<end>[.,!?]*)")]
    private static partial Regex Phrases();

    [GeneratedRegex("[aeiou]+")]
    private static partial Regex Vowels();
}
