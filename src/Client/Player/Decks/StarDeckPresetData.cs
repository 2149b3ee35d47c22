using Velmora.Data;

namespace Velmora;

/// <summary>A deck that can be changed: the current one, or one that the player has put aside under a name.</summary>
public sealed class StarDeckPresetData
{
    public const int Slots = 4;

    /// <summary>From 1; 0 for the current deck.</summary>
    public int PresetId { get; init; }
    public string PresetName { get; set; } = "";
    public DeckListItem?[] Deck { get; set; } = new DeckListItem?[Slots];
    public StatType LeaderType { get; set; }

    /// <summary>Its page has something to save.</summary>
    public bool saveButtonEnable { get; set; } = true;
}

/// <summary>Each slot of a deck plays one kind of notes.</summary>
public static class DeckSlots
{
    /// <summary>Null for a kind without a slot.</summary>
    public static int? GetSlotIndex(this StatType statType) =>
        statType is > StatType.None and < StatType.MaxStatType ? (int)statType - 1 : null;

    /// <summary>The kind for a number from outside; any other number is nobody.</summary>
    public static StatType ToLeaderType(this int leader) =>
        ((StatType)leader).GetSlotIndex() == null ? StatType.None : (StatType)leader;
}
