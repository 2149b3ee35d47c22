namespace Velmora.Content.Sound;

/// <summary>
/// Defines how the volume of a note, or another value from 0 to 1, changes over time. Times are in seconds.
/// </summary>
/// <param name="Attack">Time until the value is 1.</param>
/// <param name="Decay">Time in which the value then approaches <paramref name="Sustain"/>.</param>
/// <param name="Sustain">Value while the note is held.</param>
/// <param name="Release">Time from the end of the note until the value is 0.</param>
readonly record struct Envelope(double Attack, double Decay, double Sustain, double Release)
{
    /// <summary>Returns the value at a time.</summary>
    /// <param name="time">Seconds since the start of the note.</param>
    /// <param name="held">Length of the note in seconds.</param>
    public double GetValue(double time, double held)
    {
        if (time < held)
            return GetHeldValue(time);
        double remaining = 1 - (time - held) / Release;
        return remaining > 0 ? GetHeldValue(held) * remaining * remaining * remaining : 0;
    }

    double GetHeldValue(double time) =>
        time < Attack
            ? Math.Sin(time / Attack * Math.PI / 2)
            : Sustain + (1 - Sustain) * Math.Exp(-(time - Attack) / Decay * 3);
}
