namespace Velmora.Content.Sound;

/// <summary>How a note comes and goes: times in seconds, the level that it keeps while it is held.</summary>
readonly record struct Envelope(double Attack, double Decay, double Sustain, double Release)
{
    /// <summary>The level at a time after the stroke, of a note that was held so long.</summary>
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
