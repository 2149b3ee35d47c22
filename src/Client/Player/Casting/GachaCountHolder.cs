using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Remembers how many draws were available when the player last looked at the castings. A badge appears when more are
/// available.
/// </summary>
public abstract class GachaCountHolder : PersistentState
{
    public SerializableDictionary<int, int> GachaIdCount
    {
        get;
        set => field = value ?? [];
    } = [];
}

/// <summary>Free draws, by the ID of the casting.</summary>
public sealed class FreeCountHolder : GachaCountHolder;

/// <summary>Bonus draws, by <see cref="GachaBonusType"/>.</summary>
public sealed class BonusCountHolder : GachaCountHolder;

/// <summary>Draws of staff for tickets, by the ID of the casting.</summary>
public sealed class TicketCountHolder : GachaCountHolder;

/// <summary>Scouts for tickets, by the ID of the ticket, and for pieces, by the ID of the star.</summary>
public sealed class ScoutCountHolder : GachaCountHolder
{
    public SerializableDictionary<int, int> CharIdCount
    {
        get;
        set => field = value ?? [];
    } = [];
}
