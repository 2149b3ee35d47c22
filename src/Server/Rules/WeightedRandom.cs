namespace Velmora.Server;

/// <summary>Makes random choices among items of different weights.</summary>
static class WeightedRandom
{
    /// <summary>Returns one of the items. An item with twice the weight is drawn twice as often.</summary>
    public static T Draw<T>(IEnumerable<T> items, Func<T, int> getWeight)
    {
        var candidates = items.ToList();
        long remaining = Random.Shared.NextInt64(candidates.Sum(item => (long)getWeight(item)));
        foreach (var item in candidates)
        {
            remaining -= getWeight(item);
            if (remaining < 0)
                return item;
        }
        throw new InvalidOperationException("No item has a weight above 0.");
    }
}
