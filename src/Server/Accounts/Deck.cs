namespace Velmora.Server;

/// <summary>The kinds of play that have a deck of their own.</summary>
public enum DeckMode
{
    Rank,
    Pvp,
    Adventure,
    Tour,
}

/// <summary>The stars that go into a play, 0 for an empty slot, and the slot that leads, from 1.</summary>
public sealed class Deck : IAccountRecord
{
    public const int SlotCount = 4;

    static string IAccountRecord.Kind => "deck";
    long IAccountRecord.Id => (long)Mode;

    public DeckMode Mode { get; set; }
    public int[] Stars { get; set; } = new int[SlotCount];
    public int Leader { get; set; }
}

/// <summary>A deck that the player has put aside, from 1 to 10.</summary>
public sealed class Preset : IAccountRecord
{
    public const int MaxCount = 10;
    public const int MaxNameLength = 64;

    static string IAccountRecord.Kind => "preset";
    long IAccountRecord.Id => Sequence;

    public int Sequence { get; set; }
    public string Name { get; set; } = "";
    public int[] Stars { get; set; } = new int[Deck.SlotCount];
    public int Leader { get; set; }
}
