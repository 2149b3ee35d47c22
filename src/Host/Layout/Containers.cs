using SkiaSharp;

namespace Orrik.Host;

/// <summary>Where children stand across the line in which they are placed.</summary>
public enum Align { Start, Center, End, Stretch }

/// <summary>Places the children of its object and takes the size that they need. Hidden children leave no gap.</summary>
public abstract partial class Container : Widget
{
    public float Gap { get; set; }
    public Align Align { get; set; } = Align.Center;
    public SKRect Padding { get; set; }

    /// <summary>Arranges now, without waiting for the frame's layout.</summary>
    public void Arrange() => throw new NotImplementedException();
}

/// <summary>Children side by side, from left to right.</summary>
public partial class Row : Container;

/// <summary>Children one below the other, from top to bottom.</summary>
public partial class Column : Container;

/// <summary>Children over each other.</summary>
public partial class Stack : Container;

/// <summary>Cells of one size, in lines.</summary>
public partial class Grid : Container
{
    public float CellWidth { get; set; }
    public float CellHeight { get; set; }

    /// <summary>Cells in a line; 0 for one endless line.</summary>
    public int PerLine { get; set; }

    /// <summary>Lines go down (false) or to the right.</summary>
    public bool Sideways { get; set; }
}

/// <summary>Columns as wide as their widest cell, lines as high as their highest.</summary>
public partial class Table : Container
{
    public int Columns { get; set; } = 1;
}
