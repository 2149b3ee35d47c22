using System.Numerics;

namespace Orrik.Host;

/// <summary>Draws a value towards its goal, the slower the nearer it is; the same at any frame rate.</summary>
public static class Spring
{
    /// <summary>The share of the way left that is done after so many seconds.</summary>
    public static float Share(double strength, double seconds) => (float)(1 - Math.Exp(-strength * seconds));

    public static float Move(float from, float to, double strength, double seconds) => Blend.Mix(from, to, Share(strength, seconds));
    public static Vector2 Move(Vector2 from, Vector2 to, double strength, double seconds) => Blend.Mix(from, to, Share(strength, seconds));
    public static Vector3 Move(Vector3 from, Vector3 to, double strength, double seconds) => Blend.Mix(from, to, Share(strength, seconds));
}

/// <summary>A speed that glides out by itself. It comes equally far at any frame rate.</summary>
public struct Momentum(double strength)
{
    const float Nothing = 0.1f;

    /// <summary>In units a second.</summary>
    public Vector2 Speed { get; set; }

    /// <summary>The way that it still has to go.</summary>
    public readonly Vector2 Rest => Speed / (float)strength;

    public readonly bool AtRest => Speed == Vector2.Zero;

    /// <summary>Glides for so long and answers the way it made.</summary>
    public Vector2 Step(double seconds)
    {
        var way = Rest * Spring.Share(strength, seconds);
        var left = Rest - way;
        if (left.LengthSquared() < Nothing * Nothing)
        {
            Speed = Vector2.Zero;
            return way + left;
        }
        Speed = left * (float)strength;
        return way;
    }
}
