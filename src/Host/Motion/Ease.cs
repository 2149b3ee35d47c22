namespace Orrik.Host;

/// <summary>
/// An easing function: converts the elapsed fraction of the time to the progress of the movement. The result is 0 at
/// the start and 1 at the end, and may temporarily leave this range.
/// </summary>
public delegate float Curve(float fraction);

/// <summary>Easing functions. "In" starts slowly, "Out" ends slowly.</summary>
public static class Ease
{
    const float Overshoot = 1.70158f; // Moves beyond the end by 10 % of the distance.

    public static float Linear(float t) => t;

    public static float InSine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);

    public static float OutSine(float t) => MathF.Sin(t * MathF.PI / 2);

    public static float InOutSine(float t) => (1 - MathF.Cos(t * MathF.PI)) / 2;

    public static float InQuad(float t) => t * t;

    public static float OutQuad(float t) => Reverse(InQuad, t);

    public static float InOutQuad(float t) => InOut(InQuad, t);

    public static float InCubic(float t) => t * t * t;

    public static float OutCubic(float t) => Reverse(InCubic, t);

    public static float InOutCubic(float t) => InOut(InCubic, t);

    public static float InQuint(float t) => t * t * t * t * t;

    public static float OutQuint(float t) => Reverse(InQuint, t);

    public static float InOutQuint(float t) => InOut(InQuint, t);

    public static float InExpo(float t) => t <= 0 ? 0 : MathF.Pow(2, 10 * t - 10);

    public static float OutExpo(float t) => Reverse(InExpo, t);

    public static float InOutExpo(float t) => InOut(InExpo, t);

    /// <summary>Moves back a little before the start.</summary>
    public static float InBack(float t) => t * t * ((Overshoot + 1) * t - Overshoot);

    /// <summary>Moves a little beyond the end before it settles.</summary>
    public static float OutBack(float t) => Reverse(InBack, t);

    /// <summary>Moves back a little before the start and a little beyond the end.</summary>
    public static float InOutBack(float t) => InOut(InBack, t);

    /// <summary>Oscillates around the end before it settles.</summary>
    public static float OutElastic(float t)
    {
        if (t is <= 0 or >= 1)
            return Math.Clamp(t, 0, 1);
        return MathF.Pow(2, -10 * t) * MathF.Sin((t * 10 - 0.75f) * MathF.Tau / 3) + 1;
    }

    /// <summary>Bounces three times at the end, lower each time.</summary>
    public static float OutBounce(float t) =>
        t switch
        {
            < 4 / 11f => Bounce(t, 0, 0),
            < 8 / 11f => Bounce(t, 6 / 11f, 0.75f),
            < 10 / 11f => Bounce(t, 9 / 11f, 0.9375f),
            _ => Bounce(t, 10.5f / 11, 0.984375f),
        };

    /// <summary>Moves to the end and back to the start. Suitable for pulses and loops.</summary>
    public static float ThereAndBack(float t) => MathF.Sin(t * MathF.PI);

    /// <summary>
    /// Creates a function that interpolates linearly between keyframes. Their times are fractions of the duration, in
    /// ascending order.
    /// </summary>
    public static Curve Keyframes(params (float Time, float Value)[] keyframes) => Keyframes(Linear, keyframes);

    /// <summary>Creates a function that uses an easing function between each two keyframes.</summary>
    public static Curve Keyframes(Curve ease, params (float Time, float Value)[] keyframes)
    {
        if (keyframes.Length == 0)
            throw new ArgumentException("At least one keyframe is required.", nameof(keyframes));
        return t =>
        {
            int next = 0;
            while (next < keyframes.Length && keyframes[next].Time <= t)
                next++;
            if (next == 0)
                return keyframes[0].Value;
            if (next == keyframes.Length)
                return keyframes[^1].Value;
            var from = keyframes[next - 1];
            var to = keyframes[next];
            return Blend.Lerp(from.Value, to.Value, ease((t - from.Time) / (to.Time - from.Time)));
        };
    }

    static float Reverse(Curve curve, float t) => 1 - curve(1 - t);

    static float InOut(Curve curve, float t) => t < 0.5f ? curve(2 * t) / 2 : 1 - curve(2 - 2 * t) / 2;

    // A part of a parabola with its lowest point at the given time and height. The factor is (11 / 4)², because the first
    // part rises from 0 to 1 within 4 / 11 of the time.
    static float Bounce(float t, float center, float height) => 7.5625f * (t - center) * (t - center) + height;
}
