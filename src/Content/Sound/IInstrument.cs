namespace Velmora.Content.Sound;

/// <summary>A note for an instrument.</summary>
/// <param name="Start">Start of the note in frames from the start of the sound.</param>
/// <param name="Length">Time in frames for which the note is held. It may fade out after that.</param>
/// <param name="Pitch">MIDI note number; fractions are allowed.</param>
/// <param name="Strength">Strength from 0 to 1.</param>
/// <param name="GlideFrom">
/// Pitch from which the note glides to its own. The same as its own if it doesn't glide.
/// </param>
/// <param name="Seed">Seed for small random differences between notes. The same seed gives the same sound.</param>
readonly record struct PlayedNote(int Start, int Length, double Pitch, double Strength, double GlideFrom, long Seed)
{
    /// <summary>Returns the frequency of a pitch in Hz.</summary>
    public static double GetFrequency(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);
}

/// <summary>An instrument that can render notes.</summary>
interface IInstrument
{
    /// <summary>Adds a note to a sound.</summary>
    void Play(in PlayedNote note, StereoSound sound);
}
