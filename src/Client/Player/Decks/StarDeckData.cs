using System.Collections;
using Velmora.Data;

namespace Velmora;

/// <summary>An immutable copy of a deck. Empty slots are null.</summary>
public sealed class StarDeckData(IReadOnlyList<DeckListItem?> deck, StatType leaderType = StatType.None)
    : IReadOnlyList<DeckListItem?>
{
    public StatType LeaderType => leaderType;

    /// <summary>Slot of the leader. Without a leader it is the first slot.</summary>
    public int LeaderIndex => leaderType.GetSlotIndex() ?? 0;

    public bool IsEmpty => deck.All(static slot => slot?.CharacterData == null);
    public bool IsFull => deck.All(static slot => slot?.CharacterData != null);
    public int Count => deck.Count;
    public DeckListItem? this[int slot] => deck[slot];

    /// <summary>
    /// Converts the deck to the format of requests: for each slot the account ID of the owner and the inventory ID of
    /// the star. Both are 0 for an empty slot.
    /// </summary>
    public List<int[]> ToOwnerStarPairs() =>
        [
            .. deck.Select(static slot =>
                slot is { CharacterData.CharacterBase: not null, InvenId: not 0 }
                    ? new[] { slot.Guid, slot.InvenId }
                    : [0, 0]
            ),
        ];

    public IEnumerator<DeckListItem?> GetEnumerator() => deck.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
