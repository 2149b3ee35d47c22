namespace Velmora;

/// <summary>The beat of the song as all that is drawn feels it: strong on the beat, gone before the next.</summary>
public static class PlayBeat
{
    /// <summary>Beats since the song began, with their fraction.</summary>
    public static double Count { get; private set; }

    /// <summary>From 1 on the beat down to 0.</summary>
    public static float Strength { get; private set; }

    /// <summary>The same for the first beat of each measure.</summary>
    public static float Measure { get; private set; }

    public static void Set(double tick, uint ticksPerBeat)
    {
        Count = tick / ticksPerBeat;
        (Strength, Measure) = (Fall(Count % 1), Fall(Count / 4 % 1 * 2));
    }

    static float Fall(double share) => share < 1 ? (float)((1 - share) * (1 - share)) : 0;
}
