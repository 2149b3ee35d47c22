using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>How children are aligned in the available space.</summary>
public enum Align
{
    Start,
    Center,
    End,
    Stretch,
}

/// <summary>
/// Arranges the children of its object, and is as large as they need unless its size has been set. Setting a size to 0
/// makes it automatic again. Inactive children take no space. Children with <see cref="Anchors"/> are ignored, and in
/// most containers also objects without widget or panel.
/// </summary>
public abstract class Container : Widget
{
    readonly List<Cell> cells = [];
    bool needsLayout;
    bool isArranging;

    // The own size is the requested one, or else that of the contents. Comparing the current size with the size after
    // the last layout shows which side has been set since.
    Vector2 contentSize;
    Vector2 requestedSize;
    Vector2 lastSize;

    /// <summary>The distance between two children, in units.</summary>
    public float Gap
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// The alignment of each child across the direction in which the children are arranged, or within its cell.
    /// </summary>
    public Align Align
    {
        get;
        set => Set(ref field, value);
    } = Align.Center;

    /// <summary>The distance between the edges of the container and the children.</summary>
    public SKRect Padding
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// A widget behind the children that always has the size of the container. Replacing it destroys the old one.
    /// </summary>
    public Widget? BackgroundWidget
    {
        get;
        set
        {
            field?.Object.Destroy();
            field = value;
            if (value == null)
                return;
            value.Object.Parent = Object;
            value.Object.Index = 0;
            Invalidate();
        }
    }

    /// <summary>The children that the container arranges, in their order.</summary>
    public IEnumerable<SceneObject> Cells => Object.Children.Where(Includes);

    /// <summary>
    /// Arranges the children now, together with all containers below that need it, instead of in the layout at the end
    /// of the frame.
    /// </summary>
    public void Arrange()
    {
        Invalidate();
        Layouts.ArrangeNow(Object);
    }

    /// <summary>Requests a layout.</summary>
    internal void Invalidate()
    {
        if (needsLayout || isArranging)
            return;
        needsLayout = true;
        Layouts.Add(this);
    }

    /// <summary>Arranges the children. An exception is logged and not passed on.</summary>
    internal void TryArrange()
    {
        needsLayout = false;
        isArranging = true;
        try
        {
            CollectCells();
            contentSize = Measure(cells) + PaddingSize;
            UpdateSize();
            BackgroundWidget?.Pivot = Pivot;
            BackgroundWidget?.SetSize(Width, Height);
            var all = Area;
            var inner = new Area(
                all.Left + Padding.Left,
                all.Right - Padding.Right,
                all.Bottom + Padding.Bottom,
                all.Top - Padding.Top
            );
            Place(cells, inner);
        }
        catch (Exception error)
        {
            Log.Error(error, $"{this}, its layout");
        }
        finally
        {
            isArranging = false;
        }
    }

    /// <summary>Called when the size or the pivot has changed. Stores a size that has been set from outside.</summary>
    internal void StoreRequestedSize()
    {
        if (isArranging)
            return;
        if (Width != lastSize.X)
            requestedSize.X = Width;
        if (Height != lastSize.Y)
            requestedSize.Y = Height;
        lastSize = new(Width, Height);
        Invalidate();
    }

    internal override Vector2 OwnSize =>
        new(
            requestedSize.X > 0 ? requestedSize.X : contentSize.X,
            requestedSize.Y > 0 ? requestedSize.Y : contentSize.Y
        );

    internal override void Stretch(float newWidth, float newHeight)
    {
        if (stretchedSize == new Vector2(newWidth, newHeight))
            return;
        stretchedSize = new(newWidth, newHeight);
        Invalidate();
    }

    /// <summary>Returns the size that the cells need, without padding.</summary>
    private protected abstract Vector2 Measure(List<Cell> cells);

    /// <summary>Places the cells in the given area.</summary>
    private protected abstract void Place(List<Cell> cells, Area area);

    /// <summary>Whether objects without widget and panel get a cell, too.</summary>
    private protected virtual bool IncludesAllObjects => false;

    /// <summary>Sets a property and requests a layout if the value has changed.</summary>
    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Invalidate();
    }

    /// <summary>The size of the padding.</summary>
    Vector2 PaddingSize => new(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);

    bool Includes(SceneObject child) =>
        child.Active
        && child != BackgroundWidget?.Object
        && child.Get<Anchors>() == null
        && (IncludesAllObjects || child.Get<Widget>() != null || child.Get<Panel>() != null);

    void CollectCells()
    {
        cells.Clear();
        var children = Object.Children;
        for (int i = 0; i < children.Count; i++)
            if (Includes(children[i]))
                cells.Add(new(children[i]));
    }

    /// <summary>Sets the size of the container, and tells the parent if the own size has changed.</summary>
    void UpdateSize()
    {
        var previousSize = ownSize;
        ownSize = OwnSize;
        lastSize = new(
            stretchedSize.X > 0 ? stretchedSize.X : ownSize.X,
            stretchedSize.Y > 0 ? stretchedSize.Y : ownSize.Y
        );
        SetSize(lastSize.X, lastSize.Y);
        // The parent needs to know a new own size even if it stretches this container.
        if (ownSize == previousSize)
            return;
        if (Object.Parent is { } parent)
            Layouts.OnChildrenChanged(parent);
    }
}
