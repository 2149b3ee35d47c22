using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>Something to hear at a sixteenth, and how much one would miss it.</summary>
/// <param name="Height">Low to high, from 0 to 1, as heard within its section.</param>
/// <param name="MelodySteps">How long the tune's tone lasts; 0 for what isn't the tune.</param>
sealed record Onset(int Step, Section Section, double Weight, double Height, int MelodySteps, bool IsAccent)
{
    public int Bar => Step / Chart.BarSteps;

    /// <summary>It belongs to a run of the drums that leads somewhere.</summary>
    public bool IsFill { get; init; }

    /// <summary>
    /// The lengths of the tones that begin here and go on without a breath, all upwards or all downwards.
    /// </summary>
    public IReadOnlyList<int> Run { get; init; } = [];
    public bool IsRising { get; init; }
}
