namespace Orrik.Host;

/// <summary>The game's luck. A test brings its own, or a seed, and sees the same game again.</summary>
public static class Chance
{
    static readonly Lock gate = new();
    static Random source = new();

    public static void Use(Random random)
    {
        lock (gate)
            source = random;
    }

    public static void Seed(int seed) => Use(new Random(seed));

    /// <summary>A whole number from 0 up to the end, which never comes itself.</summary>
    public static int Whole(int end)
    {
        lock (gate)
            return source.Next(end);
    }

    /// <summary>A fraction between two numbers; both can come.</summary>
    public static float Fraction(float from = 0, float to = 1)
    {
        float share;
        lock (gate)
            share = source.NextSingle();
        return share < MathF.BitDecrement(1) ? from + (to - from) * share : to; // the source itself ends one step below 1
    }

    public static void Shuffle<T>(Span<T> items)
    {
        lock (gate)
            source.Shuffle(items);
    }
}
