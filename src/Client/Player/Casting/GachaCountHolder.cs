using Orrik.Foundation;

namespace Velmora;

/// <summary>How often the player could cast when she last looked. A badge lights when it is more.</summary>
public abstract class GachaCountHolder : PersistentState
{
    public SerializableDictionary<int, int> GachaIdCount
    {
        get;
        set => field = value ?? [];
    } = [];
}

/// <summary>Free castings, by casting.</summary>
public sealed class FreeCountHolder : GachaCountHolder;

/// <summary>Bonus castings, by <see cref="GachaBonusType"/>.</summary>
public sealed class BonusCountHolder : GachaCountHolder;

/// <summary>Castings of staff, by casting.</summary>
public sealed class TicketCountHolder : GachaCountHolder;

/// <summary>Scouts, by ticket and by star.</summary>
public sealed class ScoutCountHolder : GachaCountHolder
{
    public SerializableDictionary<int, int> CharIdCount
    {
        get;
        set => field = value ?? [];
    } = [];
}
