using System.Numerics;

namespace Orrik.Host;

/// <summary>How a <see cref="Panel"/> treats contents that extend beyond its region.</summary>
public enum Clipping
{
    None,
    Hard,
    Soft,

    /// <summary>Cuts nothing off. The region only serves <see cref="Panel.Constrain"/>.</summary>
    ConstrainOnly,
}

/// <summary>
/// Draws everything below its object as a group, with a common alpha and position in the drawing order, and cuts off
/// what lies outside of its region.
/// </summary>
public partial class Panel : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>
    /// Panels directly below the camera are drawn by sorting order, then by <see cref="Depth"/>. Panels inside another
    /// one are drawn by <see cref="StartRenderQueue"/>, then by <see cref="Depth"/>. Higher ones are drawn later, equal
    /// ones in tree order.
    /// </summary>
    public int SortingOrder { get; set; }

    /// <summary>
    /// Determines when a panel inside another one is drawn: see <see cref="SortingOrder"/>. 0 uses the value of the
    /// panel above.
    /// </summary>
    public int StartRenderQueue { get; set; }

    /// <summary>
    /// The order of panels with the same <see cref="SortingOrder"/> or <see cref="StartRenderQueue"/>.
    /// </summary>
    public int Depth { get; set; }

    public Clipping Clipping { get; set; }

    /// <summary>The center of the region in the panel's local space, without <see cref="Offset"/>.</summary>
    public Vector2 RegionCenter { get; set; }

    /// <summary>The size of the region. Zero uses the size of the virtual screen.</summary>
    public Vector2 RegionSize { get; set; }

    /// <summary>
    /// Moves the region. A scroll view moves the panel's object and the offset in opposite directions, so that only the
    /// contents move.
    /// </summary>
    public Vector2 Offset { get; set; }

    /// <summary>
    /// The width of the soft edges at the left and right, and at the top and bottom. They lie inside the region.
    /// </summary>
    public Vector2 Softness { get; set; }

    /// <summary>
    /// A texture that is stretched over the region. Its alpha defines how much of the contents is visible.
    /// </summary>
    public Texture? Mask { get; set; }

    /// <summary>The current region in the panel's local space.</summary>
    public Area Region =>
        Area.FromCenter(
            RegionCenter + Offset,
            RegionSize == Vector2.Zero ? new(Screen.Width, Screen.Height) : RegionSize
        );

    /// <summary>The region without its soft edges.</summary>
    public Area InnerRegion => Clipping == Clipping.Soft ? Region.Deflate(Softness) : Region;

    /// <summary>Whether a point of world space lies inside the region. Always true if nothing is cut off.</summary>
    public bool Contains(Vector3 world)
    {
        if (!IsClipping)
            return true;
        var point = Object.ToLocal(world);
        return Region.Contains(point.X, point.Y);
    }

    /// <summary>
    /// Returns how far contents with the given bounds have to move to lie inside the region, or to cover it completely
    /// if they are larger.
    /// </summary>
    public Vector2 Constrain(Vector2 min, Vector2 max)
    {
        var region = InnerRegion;
        var toMin = new Vector2(region.Left, region.Bottom) - min;
        var toMax = new Vector2(region.Right, region.Top) - max;
        return Vector2.Clamp(Vector2.Zero, Vector2.Min(toMin, toMax), Vector2.Max(toMin, toMax));
    }
}
