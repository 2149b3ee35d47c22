namespace Velmora;

/// <summary>The beat of the song as all that is drawn feels it: strong on the beat, gone before the next.</summary>
public static class BeatPulse
{
    /// <summary>Beats since the song began, with their fraction.</summary>
    public static double Beats { get; private set; }

    /// <summary>From 1 on the beat down to 0.</summary>
    public static float Intensity { get; private set; }

    /// <summary>The same for the first beat of each measure.</summary>
    public static float MeasureIntensity { get; private set; }

    public static void Set(double tick, uint ticksPerBeat)
    {
        Beats = tick / ticksPerBeat;
        (Intensity, MeasureIntensity) = (GetDecay(Beats % 1), GetDecay(Beats / 4 % 1 * 2));
    }

    static float GetDecay(double progress) => progress < 1 ? (float)((1 - progress) * (1 - progress)) : 0;
}
