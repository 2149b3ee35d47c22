using System.Collections;

namespace Velmora;

/// <summary>A deck as it was when it was asked for; an empty slot is null.</summary>
public sealed partial class StarDeckData(IReadOnlyList<DeckListItem?> deck) : IReadOnlyList<DeckListItem?>
{
    public int Count => deck.Count;
    public DeckListItem? this[int slot] => deck[slot];

    /// <summary>As requests carry it: for each slot the star's owner and her number, or 0 and 0.</summary>
    public List<int[]> OwnersAndStars() =>
        [.. deck.Select(static slot => slot is { CharacterData.CharacterBase: not null, InvenId: not 0 } ? new[] { slot.Guid, slot.InvenId } : [0, 0])];

    public IEnumerator<DeckListItem?> GetEnumerator() => deck.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
