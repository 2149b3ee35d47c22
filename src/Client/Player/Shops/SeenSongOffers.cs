using Orrik.Foundation;

namespace Velmora;

/// <summary>Stores the package IDs of new songs in the shop that the player has already looked at.</summary>
public sealed class SeenSongOffers : PersistentState
{
    public List<int> Ids
    {
        get;
        set => field = value ?? [];
    } = [];
}
