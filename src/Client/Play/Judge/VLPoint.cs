using System.Numerics;

namespace Velmora;

/// <summary>A point of the field as the judges see it: y grows downwards.</summary>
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

/// <summary>A rectangle of the same field.</summary>
public record struct VLRect(float left, float top, float right, float bottom)
{
    public readonly float Width => right - left;
    public readonly float Height => bottom - top;
    public readonly float WidthHalf => Width / 2;
    public readonly float HeightHalf => Height / 2;
    public readonly float CenterX => left + Width / 2;
    public readonly float CenterY => top + Height / 2;

    public void Set(float left, float top, float right, float bottom) => this = new(left, top, right, bottom);
    public void Multiple(float factor) => Set(left * factor, top * factor, right * factor, bottom * factor);
    public void Divide(float divisor) => Set(left / divisor, top / divisor, right / divisor, bottom / divisor);
    public void Translate(float x, float y) => Set(left + x, top + y, right + x, bottom + y);

    public readonly bool Contains(float x, float y) => left <= x && x < right && top <= y && y < bottom;

    public override readonly string ToString() => $"L({left}), R({right}), T({top}), B({bottom})";
}
