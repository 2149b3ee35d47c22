using System.Numerics;

namespace Orrik.Host;

/// <summary>Draws a value towards its goal, the slower the nearer it is; the same at any frame rate.</summary>
public static class Spring
{
    /// <summary>The share of the way left that is done after so many seconds.</summary>
    public static float GetFraction(double strength, double seconds) => (float)(1 - Math.Exp(-strength * seconds));

    public static float Approach(float from, float to, double strength, double seconds) =>
        Blend.Lerp(from, to, GetFraction(strength, seconds));

    public static Vector2 Approach(Vector2 from, Vector2 to, double strength, double seconds) =>
        Blend.Lerp(from, to, GetFraction(strength, seconds));

    public static Vector3 Approach(Vector3 from, Vector3 to, double strength, double seconds) =>
        Blend.Lerp(from, to, GetFraction(strength, seconds));
}
