using Velmora.Data;

namespace Velmora;

// The slots of the decks and their leaders.
partial class VLUDeckManager
{
    /// <summary>Stars who had to leave the current deck, with their slots, which are still empty.</summary>
    readonly Dictionary<StatType, DeckListItem> awayStars = [];

    /// <summary>Slot of the leader who had to leave the current deck.</summary>
    StatType awayLeader;

    /// <summary>
    /// Whether the current leader took over when another one had to leave. Otherwise, the player has chosen the leader.
    /// </summary>
    bool IsLeaderSubstitute =>
        awayStars.ContainsKey(awayLeader) && GetLeaderType() == FindNextLeader(CurrentDeck, awayLeader);

    public DeckListItem? GetDeckCharacter(StatType statType) => GetDeckCharacter(CurrentDeck, statType);

    public DeckListItem? GetDeckCharacter(StarDeckPresetData preset, StatType statType) =>
        statType.GetSlotIndex() is { } slot ? preset.Deck[slot] : null;

    public void SetDeckCharacter(StatType statType, DeckListItem? item)
    {
        if (item != null)
            awayStars.Remove(statType); // The player has given the slot to another star.
        SetDeckCharacter(CurrentDeck, statType, item);
    }

    /// <summary>
    /// Puts a star into a slot, or empties it. The first star in a deck becomes its leader. If the leader is removed,
    /// the next star takes over.
    /// </summary>
    public void SetDeckCharacter(StarDeckPresetData preset, StatType statType, DeckListItem? item)
    {
        if (statType.GetSlotIndex() is not { } slot)
            return;
        if (item == null && preset.LeaderType == statType)
            preset.LeaderType = FindNextLeader(preset, statType);
        else if (item != null && preset.LeaderType == StatType.None)
            preset.LeaderType = statType;
        preset.Deck[slot] = item;
    }

    /// <summary>
    /// Remembers that the star in a slot has to leave the deck, because she is taking lessons or is on tour.
    /// </summary>
    public void RememberAwayStar(StatType statType)
    {
        if (GetDeckCharacter(statType) is not { } item)
            return;
        if (!IsLeaderSubstitute)
            awayLeader = GetLeaderType() == statType ? statType : StatType.None;
        awayStars[statType] = item;
    }

    /// <summary>
    /// Returns stars who are back to their slots in the deck. The former leader leads again, unless the player has
    /// chosen another one.
    /// </summary>
    public void ReturnStars(Func<CharacterData, bool> isAway)
    {
        var formerLeader = IsLeaderSubstitute ? awayLeader : StatType.None;
        foreach (var (statType, item) in awayStars.ToList())
        {
            var star = userCharacterMapper.GetCharacterDataByInvenId(item.InvenId);
            if (star != null && isAway(star))
                continue;
            awayStars.Remove(statType);
            if (star != null && GetDeckStatType(item) == StatType.None)
                SetDeckCharacter(statType, item);
        }
        if (formerLeader != StatType.None)
            SetLeader(
                GetDeckCharacter(formerLeader) != null ? formerLeader : FindNextLeader(CurrentDeck, formerLeader)
            );
    }

    public void SetLeader(StatType statType) => CurrentDeck.LeaderType = statType;

    public StatType GetLeaderType() => CurrentDeck.LeaderType;

    public bool IsLeader(DeckListItem? item) =>
        GetDeckCharacter(CurrentDeck.LeaderType) is { } leader && EquealDeckData(leader, item);

    public StatType GetDeckStatType(DeckListItem? item)
    {
        for (var type = StatType.TapNote; type < StatType.MaxStatType; type++)
            if (EquealDeckData(GetDeckCharacter(type), item))
                return type;
        return StatType.None;
    }

    /// <summary>
    /// Returns whether two items refer to the same star. Items without a star are equal to each other.
    /// </summary>
    public bool EquealDeckData(DeckListItem? a, DeckListItem? b)
    {
        if (a?.CharacterData == null || b?.CharacterData == null)
            return a?.CharacterData == b?.CharacterData;
        return a.Guid == b.Guid && a.InvenId == b.InvenId;
    }

    public void RemoveDeckCharacterIfExist(int invenId)
    {
        foreach (var deck in presets.Values.Append(loadedDeck))
        {
            int slot = Array.FindIndex(deck.Deck, item => item?.CharacterData != null && item.InvenId == invenId);
            if (slot >= 0)
                SetDeckCharacter(deck, (StatType)(slot + 1), null);
        }
    }

    static StatType FindNextLeader(StarDeckPresetData preset, StatType statType)
    {
        for (var next = GetNextLeaderType(statType); next != statType; next = GetNextLeaderType(next))
            if (preset.Deck[next.GetSlotIndex()!.Value]?.CharacterData != null)
                return next;
        return StatType.None;
    }

    static StatType GetNextLeaderType(StatType statType) =>
        statType == StatType.FlickNote ? StatType.TapNote : statType + 1;
}
