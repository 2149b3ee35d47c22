namespace Orrik.Host;

/// <summary>
/// One axis of contents that were let go: they glide out, and where they leave their limits a spring brings them back.
/// Both are solved, not stepped, so they end alike at any frame rate.
/// </summary>
struct Glide
{
    public const double SpringStrength = 13;

    const float Nothing = 0.1f;

    public float Speed { get; private set; }

    /// <summary>Lets go with a speed; from inside the limits it will rest on a whole unit.</summary>
    public void Start(float at, float low, float high, float speed, double strength)
    {
        Speed = speed;
        float over =
            at < low ? at - low
            : at > high ? at - high
            : 0;
        if (over != 0)
            Speed =
                over > 0
                    ? Math.Min(speed, (float)-SpringStrength * over)
                    : Math.Max(speed, (float)-SpringStrength * over);
        else if (speed != 0)
            Speed = (MathF.Round(at + speed / (float)strength) - at) * (float)strength;
    }

    public void Stop() => Speed = 0;

    /// <summary>Where it is after so long.</summary>
    public float Step(float at, float low, float high, double strength, bool springs, double seconds)
    {
        if (!springs)
            at = Math.Clamp(at, low, high);
        for (int turn = 0; turn < 8 && seconds > 0; turn++)
        {
            bool outside = at < low || at > high || at == low && Speed < 0 || at == high && Speed > 0;
            if (outside && !springs)
                Speed = 0;
            if (outside && springs)
                at = Return(at, at <= low ? low : high, ref seconds);
            else
                at = Run(at, Speed > 0 ? high : low, strength, ref seconds);
        }
        return at;
    }

    /// <summary>Glides, at most to the edge.</summary>
    float Run(float at, float edge, double strength, ref double seconds)
    {
        double rest = Speed / strength;
        double way = rest * (1 - Math.Exp(-strength * seconds));
        if (Math.Abs(way) >= Math.Abs(edge - at) && way != 0)
        {
            double until = Math.Min(seconds, -Math.Log(1 - (edge - at) / rest) / strength);
            Speed *= (float)Math.Exp(-strength * until);
            seconds -= until;
            return edge;
        }
        Speed *= (float)Math.Exp(-strength * seconds);
        seconds = 0;
        at += (float)way;
        if (Math.Abs(Speed / strength) > Nothing)
            return at;
        at += (float)(Speed / strength);
        Speed = 0;
        return at;
    }

    /// <summary>Is drawn back to the edge, at most through it.</summary>
    float Return(float at, float edge, ref double seconds)
    {
        double over = at - edge;
        double pull = Speed + SpringStrength * over;
        double until = over * pull < 0 ? Math.Min(seconds, -over / pull) : seconds;
        double faded = Math.Exp(-SpringStrength * until);
        bool through = until < seconds;
        seconds -= until;
        Speed = (float)((Speed - SpringStrength * pull * until) * faded);
        if (through)
            return edge;
        over = (over + pull * until) * faded;
        if (Math.Abs(over) > Nothing || Math.Abs(Speed) > Nothing * SpringStrength * 2)
            return edge + (float)over;
        Speed = 0;
        return edge;
    }
}
