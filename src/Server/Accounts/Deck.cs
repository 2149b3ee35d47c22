namespace Velmora.Server;

/// <summary>The game modes for which the player has a separate deck.</summary>
public enum DeckMode
{
    Rank,
    Pvp,
    Adventure,
    Tour,
}

/// <summary>
/// The deck for a game mode. The stars are inventory IDs, 0 for an empty slot. The leader is the number of a slot, from
/// 1; 0 for none.
/// </summary>
public sealed class Deck : IAccountRecord
{
    public const int SlotCount = 4;

    static string IAccountRecord.Kind => "deck";
    long IAccountRecord.Id => (long)Mode;

    public DeckMode Mode { get; set; }
    public int[] Stars { get; set; } = new int[SlotCount];
    public int Leader { get; set; }
}

/// <summary>A deck that the player has saved to use it again.</summary>
public sealed class Preset : IAccountRecord
{
    /// <summary>Maximum number of saved decks. Their numbers start at 1.</summary>
    public const int MaxCount = 10;
    public const int MaxNameLength = 64;

    static string IAccountRecord.Kind => "preset";
    long IAccountRecord.Id => Sequence;

    public int Sequence { get; set; }
    public string Name { get; set; } = "";
    public int[] Stars { get; set; } = new int[Deck.SlotCount];
    public int Leader { get; set; }
}
