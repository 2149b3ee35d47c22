using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>Where children stand in the room that is left.</summary>
public enum Align
{
    Start,
    Center,
    End,
    Stretch,
}

/// <summary>
/// Places the children of its object and takes the size that they need; a size that is set holds, until 0 gives it
/// back. Hidden children leave no gap. Those with <see cref="Anchors"/> place themselves, and what is no widget takes
/// no room.
/// </summary>
public abstract class Container : Widget
{
    readonly List<Cell> cells = [];
    bool needsLayout;
    bool isArranging;

    // Its own size is what was asked for, else what the contents need. What it showed last tells which side somebody
    // has set since.
    Vector2 contentSize;
    Vector2 requestedSize;
    Vector2 lastSize;

    public float Gap
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Across the line in which the children stand.</summary>
    public Align Align
    {
        get;
        set => Set(ref field, value);
    } = Align.Center;

    /// <summary>Room between its edges and the children.</summary>
    public SKRect Padding
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Lies behind the children and is always as large as the container.</summary>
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

    /// <summary>The objects that it places, in their order.</summary>
    public IEnumerable<SceneObject> Cells => Object.Children.Where(Includes);

    /// <summary>Arranges now, with all that changed below it, without waiting for the frame's layout.</summary>
    public void Arrange()
    {
        Invalidate();
        Layouts.ArrangeNow(Object);
    }

    internal void Invalidate()
    {
        if (needsLayout || isArranging)
            return;
        needsLayout = true;
        Layouts.Add(this);
    }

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
            Place(
                cells,
                new(
                    all.Left + Padding.Left,
                    all.Right - Padding.Right,
                    all.Bottom + Padding.Bottom,
                    all.Top - Padding.Top
                )
            );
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

    /// <summary>Somebody has set a size or pivot.</summary>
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

    /// <summary>The room that the cells need.</summary>
    private protected abstract Vector2 Measure(List<Cell> cells);

    /// <summary>Puts the cells into the room.</summary>
    private protected abstract void Place(List<Cell> cells, Area area);

    /// <summary>Whether a child without a size of its own takes a place, too.</summary>
    private protected virtual bool IncludesAllObjects => false;

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Invalidate();
    }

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

    void UpdateSize()
    {
        var previousSize = ownSize;
        ownSize = OwnSize;
        lastSize = new(
            stretchedSize.X > 0 ? stretchedSize.X : ownSize.X,
            stretchedSize.Y > 0 ? stretchedSize.Y : ownSize.Y
        );
        SetSize(lastSize.X, lastSize.Y);
        if (ownSize == previousSize)
            return; // else the one above has to know, also where it stretches this one
        if (Object.Parent is { } parent)
            Layouts.ChildrenChanged(parent);
    }
}
