namespace Velmora.Content.Charts;

/// <summary>A pulse that is to be played, and how it would be played best.</summary>
/// <param name="IsPair">With both hands.</param>
sealed record PlannedNote(Onset Onset, ChartNoteKind Kind, bool IsPair = false)
{
    public int Step => Onset.Step;

    /// <summary>How long it is held: all pieces of a slide, one of the others.</summary>
    public IReadOnlyList<int> Lengths { get; init; } = [0];
}
