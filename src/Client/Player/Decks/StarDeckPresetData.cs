using Velmora.Data;

namespace Velmora;

/// <summary>
/// A deck that can be edited: either the current one or a preset that the player has saved under a name.
/// </summary>
public sealed class StarDeckPresetData
{
    public const int Slots = 4;

    /// <summary>Number of the preset, starting at 1, or 0 for the current deck.</summary>
    public int PresetId { get; init; }
    public string PresetName { get; set; } = "";
    public DeckListItem?[] Deck { get; set; } = new DeckListItem?[Slots];
    public StatType LeaderType { get; set; }

    /// <summary>
    /// Whether the player can save the current deck in this preset. False if the current deck is empty.
    /// </summary>
    public bool saveButtonEnable { get; set; } = true;
}

/// <summary>Converts between note types and the slots of a deck. Each slot plays one type of notes.</summary>
public static class DeckSlots
{
    /// <summary>Returns the slot for a type of notes, or null if there is none.</summary>
    public static int? GetSlotIndex(this StatType statType) =>
        statType is > StatType.None and < StatType.MaxStatType ? (int)statType - 1 : null;

    // PropertyType has the same order as StatType, but begins with 'Tap' instead of 'None'.

    /// <summary>Returns the specialty of the stars for a type of notes, which must not be None.</summary>
    public static PropertyType ToProperty(this StatType noteType) => (PropertyType)(noteType - 1);

    /// <summary>Returns the type of notes for a specialty, which must be a single type of notes.</summary>
    public static StatType ToNoteType(this PropertyType specialty) => (StatType)(specialty + 1);

    /// <summary>
    /// Converts a leader's number from a reply of the server. An invalid number means that there is no leader.
    /// </summary>
    public static StatType ToLeaderType(this int leader) =>
        ((StatType)leader).GetSlotIndex() == null ? StatType.None : (StatType)leader;
}
