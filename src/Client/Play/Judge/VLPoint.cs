using System.Numerics;

namespace Velmora;

/// <summary>A point or a vector on the virtual screen. Its y axis points down.</summary>
public record struct VLPoint(float x, float y)
{
    public static VLPoint Zero => default;

    public readonly float Length => MathF.Sqrt(x * x + y * y);

    public static VLPoint operator +(VLPoint a, VLPoint b) => new(a.x + b.x, a.y + b.y);

    public static VLPoint operator -(VLPoint a, VLPoint b) => new(a.x - b.x, a.y - b.y);

    public static VLPoint operator *(VLPoint a, float factor) => new(a.x * factor, a.y * factor);

    public static VLPoint operator *(float factor, VLPoint a) => a * factor;

    public static VLPoint operator /(VLPoint a, float divisor) => a * (1 / divisor);

    public static implicit operator VLPoint(Vector2 point) => new(point.X, point.Y);

    public readonly Vector2 ConvertToVector2() => new(x, y);

    public override readonly string ToString() => $"{x}, {y}";
}
