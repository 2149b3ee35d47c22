using System.Collections;

namespace Velmora;

/// <summary>A deck as it was when it was asked for; an empty slot is null.</summary>
public sealed partial class StarDeckData(IReadOnlyList<DeckListItem?> deck) : IReadOnlyList<DeckListItem?>
{
    public int Count => deck.Count;
    public DeckListItem? this[int slot] => deck[slot];

    public IEnumerator<DeckListItem?> GetEnumerator() => deck.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
