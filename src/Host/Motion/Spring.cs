using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Moves a value toward a target, more slowly the closer it gets. The result doesn't depend on the frame rate.
/// </summary>
public static class Spring
{
    /// <summary>Returns the fraction of the remaining distance that is covered within this time.</summary>
    /// <param name="strength">
    /// How fast the value moves: after 1 / strength seconds, it has covered 63 % of the distance.
    /// </param>
    public static float GetFraction(double strength, double seconds) => (float)(1 - Math.Exp(-strength * seconds));

    /// <summary>Returns the value after this time.</summary>
    public static float Approach(float from, float to, double strength, double seconds) =>
        Blend.Lerp(from, to, GetFraction(strength, seconds));

    public static Vector2 Approach(Vector2 from, Vector2 to, double strength, double seconds) =>
        Blend.Lerp(from, to, GetFraction(strength, seconds));

    public static Vector3 Approach(Vector3 from, Vector3 to, double strength, double seconds) =>
        Blend.Lerp(from, to, GetFraction(strength, seconds));
}
