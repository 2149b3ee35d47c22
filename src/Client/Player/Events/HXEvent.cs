namespace Velmora;

/// <summary>An event with all that the server has told of it.</summary>
public sealed partial class HXEvent(EventList eventList)
{
    public int EventId => eventList.EventId;

    // What a piece of a puzzle costs.
    public int GetPuzzleItemId => eventList.PuzzleUseItemId;
    public int GetPuzzleItemCount => eventList.PuzzleUseItemCount;
}
