namespace Velmora.Content.Sound;

/// <summary>One note for an instrument. Start and length are frames, the strength goes from 0 to 1.</summary>
/// <param name="GlideFrom">The pitch that a tied note glides from; its own when it is struck.</param>
/// <param name="Seed">Makes this stroke a little different from all others, and the same in every run.</param>
readonly record struct PlayedNote(int Start, int Length, double Pitch, double Strength, double GlideFrom, long Seed)
{
    public static double GetFrequency(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);
}

/// <summary>Adds its notes to a sound.</summary>
interface IInstrument
{
    void Play(in PlayedNote note, StereoSound sound);
}
