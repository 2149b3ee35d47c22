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
public sealed class Deck : IThing
{
    public const int Slots = 4;

    static string IThing.Kind => "deck";
    long IThing.Id => (long)Mode;

    public DeckMode Mode { get; set; }
    public int[] Stars { get; set; } = new int[Slots];
    public int Leader { get; set; }
}

/// <summary>A deck that the player has put aside, from 1 to 10.</summary>
public sealed class Preset : IThing
{
    public const int Most = 10;
    public const int LongestName = 64;

    static string IThing.Kind => "preset";
    long IThing.Id => Sequence;

    public int Sequence { get; set; }
    public string Name { get; set; } = "";
    public int[] Stars { get; set; } = new int[Deck.Slots];
    public int Leader { get; set; }
}
