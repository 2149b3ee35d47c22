using System.Collections;
using Velmora.Data;

namespace Velmora;

/// <summary>A deck as it was when it was asked for; an empty slot is null.</summary>
public sealed class StarDeckData(IReadOnlyList<DeckListItem?> deck, StatType leaderType = StatType.None)
    : IReadOnlyList<DeckListItem?>
{
    public StatType LeaderType => leaderType;

    /// <summary>The first slot when nobody leads.</summary>
    public int LeaderIndex => leaderType.GetSlotIndex() ?? 0;

    public bool IsEmpty => deck.All(static slot => slot?.CharacterData == null);
    public bool IsFull => deck.All(static slot => slot?.CharacterData != null);
    public int Count => deck.Count;
    public DeckListItem? this[int slot] => deck[slot];

    /// <summary>As requests carry it: for each slot the star's owner and her number, or 0 and 0.</summary>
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
