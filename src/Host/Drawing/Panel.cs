using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// What a panel does to contents that leave its region; the last only holds them inside and cuts nothing.
/// </summary>
public enum Clipping
{
    None,
    Hard,
    Soft,
    ConstrainOnly,
}

/// <summary>
/// Draws what stands below it as one group: with a common alpha, a place in the order, and a region that cuts it.
/// </summary>
public partial class Panel : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>
    /// Panels below one camera: by sorting order (only directly below it), then start queue, then depth, then the tree.
    /// </summary>
    public int SortingOrder { get; set; }

    /// <summary>0 takes that of the panel above.</summary>
    public int StartRenderQueue { get; set; }
    public int Depth { get; set; }

    public Clipping Clipping { get; set; }

    /// <summary>Middle and size of the region on the panel's own plane; without a size it is the whole field.</summary>
    public Vector2 RegionCenter { get; set; }
    public Vector2 RegionSize { get; set; }

    /// <summary>Moves the region over the contents: a scroll view moves panel and offset against each other.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>How far a soft edge reaches inwards.</summary>
    public Vector2 Softness { get; set; }

    /// <summary>Its alpha, stretched over the region, is what shows of the contents.</summary>
    public Texture? Mask { get; set; }

    /// <summary>The region in force.</summary>
    public Area Region =>
        Area.FromCenter(
            RegionCenter + Offset,
            RegionSize == Vector2.Zero ? new(Screen.Width, Screen.Height) : RegionSize
        );

    /// <summary>The region without its soft edges.</summary>
    public Area InnerRegion => Clipping == Clipping.Soft ? Region.Deflate(Softness) : Region;

    /// <summary>Whether a world point lies inside the region; true where nothing is cut.</summary>
    public bool Contains(Vector3 world)
    {
        if (!IsClipping)
            return true;
        var point = Object.ToLocal(world);
        return Region.Contains(point.X, point.Y);
    }

    /// <summary>
    /// The way that contents with these bounds have to go to lie inside the region. Larger ones have to cover it.
    /// </summary>
    public Vector2 Constrain(Vector2 min, Vector2 max)
    {
        var region = InnerRegion;
        var toMin = new Vector2(region.Left, region.Bottom) - min;
        var toMax = new Vector2(region.Right, region.Top) - max;
        return Vector2.Clamp(Vector2.Zero, Vector2.Min(toMin, toMax), Vector2.Max(toMin, toMax));
    }
}
