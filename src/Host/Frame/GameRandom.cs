namespace Orrik.Host;

/// <summary>The game's luck. A test brings its own, or a seed, and sees the same game again.</summary>
public static class GameRandom
{
    static readonly Lock sourceLock = new();
    static Random source = new();

    public static void SetSource(Random random)
    {
        lock (sourceLock)
            source = random;
    }

    public static void Seed(int seed) => SetSource(new Random(seed));

    /// <summary>A whole number from 0 up to the end, which never comes itself.</summary>
    public static int NextInt(int end)
    {
        lock (sourceLock)
            return source.Next(end);
    }

    /// <summary>A fraction between two numbers; both can come.</summary>
    public static float NextFloat(float from = 0, float to = 1)
    {
        float value;
        lock (sourceLock)
            value = source.NextSingle();
        return value < MathF.BitDecrement(1) ? from + (to - from) * value : to; // the source itself ends one step below 1
    }

    public static void Shuffle<T>(Span<T> items)
    {
        lock (sourceLock)
            source.Shuffle(items);
    }
}
