namespace Velmora.Content.Charts;

/// <summary>A note of a draft before it is assigned to a hand and a lane.</summary>
/// <param name="Onset">The moment of the song at which the note is played.</param>
/// <param name="Kind">The best kind of note. It becomes a tap if no hand is free for that.</param>
/// <param name="IsPair">Whether both hands should play the note.</param>
sealed record PlannedNote(Onset Onset, ChartNoteKind Kind, bool IsPair = false)
{
    public int Step => Onset.Step;

    /// <summary>
    /// Times in sixteenths for which keys are held: one for each lane of a slide, one for other notes.
    /// </summary>
    public IReadOnlyList<int> Lengths { get; init; } = [0];
}
