namespace Orrik.Host;

/// <summary>
/// Moves released contents along one axis. They slow down gradually, and a spring pulls them back if they leave their
/// limits. The movement is calculated exactly instead of step by step, so that it ends at the same position at any
/// frame rate.
/// </summary>
struct Glide
{
    public const double SpringStrength = 13;

    /// <summary>Prevents an endless loop between two limits that are close together.</summary>
    const int MaxPasses = 8;

    /// <summary>Movements that are shorter than this, in units, end at once.</summary>
    const float MinDistance = 0.1f;

    public float Speed { get; private set; }

    /// <summary>
    /// Starts the movement. If the contents start inside their limits, the speed is adjusted so that they come to rest
    /// on a whole unit.
    /// </summary>
    /// <param name="position">The current position.</param>
    /// <param name="low">The lower limit of the position.</param>
    /// <param name="high">The upper limit of the position.</param>
    /// <param name="speed">The speed in units per second.</param>
    /// <param name="strength">How fast the movement slows down.</param>
    public void Start(float position, float low, float high, float speed, double strength)
    {
        // Outside their limits, the contents start back at this speed instead of accelerating from rest.
        if (position < low)
            Speed = Math.Max(speed, (float)-SpringStrength * (position - low));
        else if (position > high)
            Speed = Math.Min(speed, (float)-SpringStrength * (position - high));
        else if (speed != 0)
            Speed = (MathF.Round(position + speed / (float)strength) - position) * (float)strength;
        else
            Speed = 0;
    }

    public void Stop() => Speed = 0;

    /// <summary>Returns the position after a number of seconds.</summary>
    public float Step(float position, float low, float high, double strength, bool hasSpring, double seconds)
    {
        if (!hasSpring)
            position = Math.Clamp(position, low, high);
        // Each pass ends at a limit or uses up the remaining time.
        for (int pass = 0; pass < MaxPasses && seconds > 0; pass++)
        {
            bool isLeaving = (position == low && Speed < 0) || (position == high && Speed > 0);
            bool isOutside = position < low || position > high || isLeaving;
            if (isOutside && !hasSpring)
                Speed = 0;
            if (isOutside && hasSpring)
                position = SpringBack(position, position <= low ? low : high, ref seconds);
            else
                position = MoveFreely(position, Speed > 0 ? high : low, strength, ref seconds);
        }
        return position;
    }

    /// <summary>
    /// Moves freely, at most as far as the limit. Reduces the remaining time by the time that this takes.
    /// </summary>
    float MoveFreely(float position, float limit, double strength, ref double seconds)
    {
        double remaining = Speed / strength;
        double distance = remaining * (1 - Math.Exp(-strength * seconds));
        if (Math.Abs(distance) >= Math.Abs(limit - position) && distance != 0)
        {
            double duration = Math.Min(seconds, -Math.Log(1 - (limit - position) / remaining) / strength);
            Speed *= (float)Math.Exp(-strength * duration);
            seconds -= duration;
            return limit;
        }
        Speed *= (float)Math.Exp(-strength * seconds);
        seconds = 0;
        position += (float)distance;
        if (Math.Abs(Speed / strength) > MinDistance)
            return position;
        position += (float)(Speed / strength);
        Speed = 0;
        return position;
    }

    /// <summary>
    /// Moves back to the limit, at most until it is crossed. Reduces the remaining time by the time that this takes. The
    /// spring is critically damped: it returns as fast as possible without swinging.
    /// </summary>
    float SpringBack(float position, float limit, ref double seconds)
    {
        double overshoot = position - limit;
        double pull = Speed + SpringStrength * overshoot;
        double duration = overshoot * pull < 0 ? Math.Min(seconds, -overshoot / pull) : seconds;
        double decay = Math.Exp(-SpringStrength * duration);
        bool crossesLimit = duration < seconds;
        seconds -= duration;
        Speed = (float)((Speed - SpringStrength * pull * duration) * decay);
        if (crossesLimit)
            return limit;
        overshoot = (overshoot + pull * duration) * decay;
        if (Math.Abs(overshoot) > MinDistance || Math.Abs(Speed) > MinDistance * SpringStrength * 2)
            return limit + (float)overshoot;
        Speed = 0;
        return limit;
    }
}
