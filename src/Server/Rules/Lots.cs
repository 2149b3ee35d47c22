namespace Velmora.Server;

/// <summary>Draws lots of different weights.</summary>
static class Lots
{
    public static T Draw<T>(IEnumerable<T> lots, Func<T, int> weight)
    {
        var all = lots.ToList();
        long chance = Random.Shared.NextInt64(all.Sum(lot => (long)weight(lot)));
        return all.First(lot => (chance -= weight(lot)) < 0);
    }
}
