namespace Velmora;

/// <summary>
/// The beat of the song, to which the lanes, the lights and the audience move. Updated whenever the play is drawn.
/// </summary>
public static class BeatPulse
{
    /// <summary>Number of beats since the start of the song, including the fraction of the current beat.</summary>
    public static double Beats { get; private set; }

    /// <summary>Falls from 1 on each beat to 0 at the next one.</summary>
    public static float Intensity { get; private set; }

    /// <summary>Falls from 1 at the start of each measure to 0 in the middle of it.</summary>
    public static float MeasureIntensity { get; private set; }

    public static void Set(double tick, uint ticksPerBeat)
    {
        Beats = tick / ticksPerBeat;
        Intensity = GetDecay(Beats % 1);
        MeasureIntensity = GetDecay(Beats / 4 % 1 * 2);
    }

    static float GetDecay(double progress) => progress < 1 ? (float)((1 - progress) * (1 - progress)) : 0;
}
