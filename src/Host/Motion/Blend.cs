using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// Interpolates between two values. Fractions below 0 or above 1 extrapolate, as far as the type allows it.
/// </summary>
public static class Blend
{
    public static float Lerp(float from, float to, float fraction) => from + (to - from) * fraction;

    public static Vector2 Lerp(Vector2 from, Vector2 to, float fraction) => from + (to - from) * fraction;

    public static Vector3 Lerp(Vector3 from, Vector3 to, float fraction) => from + (to - from) * fraction;

    public static SKColor Lerp(SKColor from, SKColor to, float fraction) =>
        new(
            Lerp(from.Red, to.Red, fraction),
            Lerp(from.Green, to.Green, fraction),
            Lerp(from.Blue, to.Blue, fraction),
            Lerp(from.Alpha, to.Alpha, fraction)
        );

    static byte Lerp(byte from, byte to, float fraction) =>
        (byte)Math.Clamp(MathF.Round(Lerp((float)from, to, fraction)), 0, 255);
}
