using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>Values between two others; a share beyond 0 to 1 goes past them, as far as the value can.</summary>
public static class Blend
{
    public static float Mix(float from, float to, float share) => from + (to - from) * share;

    public static Vector2 Mix(Vector2 from, Vector2 to, float share) => from + (to - from) * share;

    public static Vector3 Mix(Vector3 from, Vector3 to, float share) => from + (to - from) * share;

    public static SKColor Mix(SKColor from, SKColor to, float share) =>
        new(
            Mix(from.Red, to.Red, share),
            Mix(from.Green, to.Green, share),
            Mix(from.Blue, to.Blue, share),
            Mix(from.Alpha, to.Alpha, share)
        );

    static byte Mix(byte from, byte to, float share) =>
        (byte)Math.Clamp(MathF.Round(Mix((float)from, to, share)), 0, 255);
}
