/*
 * Stores four edges and derives size and center from them on each access, so these cannot get out
 * of step. The edges are not put in order: if right is less than left, Width is negative and
 * Contains is always false.
 */
namespace Velmora;

/// <summary>A rectangle on the virtual screen. Its y axis points down.</summary>
public record struct VLRect(float left, float top, float right, float bottom)
{
    public readonly float Width => right - left;
    public readonly float Height => bottom - top;
    public readonly float WidthHalf => Width / 2;
    public readonly float HeightHalf => Height / 2;
    public readonly float CenterX => left + Width / 2;
    public readonly float CenterY => top + Height / 2;

    public void Set(float left, float top, float right, float bottom) => this = new(left, top, right, bottom);

    /// <summary>
    /// Scales about the origin, so the rectangle also moves: edges 10 and 20 times 2 become 20 and
    /// 40.
    /// </summary>
    public void Multiple(float factor) => Set(left * factor, top * factor, right * factor, bottom * factor);

    public void Divide(float divisor) => Set(left / divisor, top / divisor, right / divisor, bottom / divisor);

    public void Translate(float x, float y) => Set(left + x, top + y, right + x, bottom + y);

    /// <summary>
    /// The right and bottom edges are excluded, so a point on the border of two adjacent rectangles
    /// belongs to only one.
    /// </summary>
    public readonly bool Contains(float x, float y) => left <= x && x < right && top <= y && y < bottom;

    public override readonly string ToString() => $"L({left}), R({right}), T({top}), B({bottom})";
}
