using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>A moment of a song at which something can be heard, and could be played.</summary>
/// <param name="Step">Time in sixteenths from the start of the song.</param>
/// <param name="Weight">How prominent the moment is. The most prominent moments get notes first.</param>
/// <param name="Height">Pitch relative to the melody of the section, from 0 (lowest) to 1 (highest).</param>
/// <param name="MelodySteps">Length of the melody's note in sixteenths, or 0 if the melody has none here.</param>
sealed record Onset(int Step, Section Section, double Weight, double Height, int MelodySteps, bool IsAccent)
{
    public int Bar => Step / Chart.BarSteps;

    /// <summary>Whether the moment belongs to a drum fill.</summary>
    public bool IsFill { get; init; }

    /// <summary>Whether no note of the melody begins here, but an earlier one still sounds.</summary>
    public bool IsDuringMelodyNote { get; init; }

    /// <summary>
    /// Lengths in sixteenths of the melody notes that begin here and follow each other without a pause, all upwards or
    /// all downwards. Empty if there are fewer than two.
    /// </summary>
    public IReadOnlyList<int> Run { get; init; } = [];

    /// <summary>Whether the notes of <see cref="Run"/> go upwards.</summary>
    public bool IsRising { get; init; }
}
