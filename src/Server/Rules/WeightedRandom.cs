namespace Velmora.Server;

/// <summary>Draws lots of different weights.</summary>
static class WeightedRandom
{
    public static T Draw<T>(IEnumerable<T> items, Func<T, int> getWeight)
    {
        var candidates = items.ToList();
        long remaining = Random.Shared.NextInt64(candidates.Sum(item => (long)getWeight(item)));
        return candidates.First(lot => (remaining -= getWeight(lot)) < 0);
    }
}
