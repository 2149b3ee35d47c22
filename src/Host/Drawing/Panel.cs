using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

public enum Clipping { None, Hard, Soft, /* holds contents inside, cuts nothing */ ConstrainOnly }

/// <summary>Draws what stands below it as one group: with a common alpha, a place in the order, and a region that cuts it.</summary>
public partial class Panel : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Panels below one camera: by sorting order (only directly below it), then start queue, then depth, then the tree.</summary>
    public int SortingOrder { get; set; }
    public int StartQueue { get; set; }
    public int Depth { get; set; }

    public Clipping Clipping { get; set; }

    /// <summary>Middle and size of the region on the panel's own plane.</summary>
    public Vector2 RegionCenter { get; set; }
    public Vector2 RegionSize { get; set; }

    /// <summary>Moves the region over the contents: a scroll view moves panel and offset against each other.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>How far a soft edge reaches inwards.</summary>
    public Vector2 Softness { get; set; }

    /// <summary>The region in force, y up.</summary>
    public SKRect Region => throw new NotImplementedException();

    /// <summary>Whether a world point lies inside the region; true where nothing is cut.</summary>
    public bool Contains(Vector3 world) => throw new NotImplementedException();

    /// <summary>The way that contents with these bounds have to go to lie inside the region.</summary>
    public Vector2 Constrain(Vector2 min, Vector2 max) => throw new NotImplementedException();
}
