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
    bool changed;
    bool arranging;

    // Its own size is what was asked for, else what the contents need. What it showed last tells which side somebody
    // has set since.
    Vector2 content;
    Vector2 asked;
    Vector2 shown;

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
    public Widget? Back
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
            Changes();
        }
    }

    /// <summary>The objects that it places, in their order.</summary>
    public IEnumerable<SceneObject> Cells => Object.Children.Where(Takes);

    /// <summary>Arranges now, with all that changed below it, without waiting for the frame's layout.</summary>
    public void Arrange()
    {
        Changes();
        Layouts.Settle(Object);
    }

    internal void Changes()
    {
        if (changed || arranging)
            return;
        changed = true;
        Layouts.Add(this);
    }

    internal void ArrangeGuarded()
    {
        changed = false;
        arranging = true;
        try
        {
            Collect();
            content = Measure(cells) + Borders;
            TakeRoom();
            Back?.Pivot = Pivot;
            Back?.SetSize(Width, Height);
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
            arranging = false;
        }
    }

    /// <summary>Somebody has set a size or pivot.</summary>
    internal void TakeSize()
    {
        if (arranging)
            return;
        if (Width != shown.X)
            asked.X = Width;
        if (Height != shown.Y)
            asked.Y = Height;
        shown = new(Width, Height);
        Changes();
    }

    internal override Vector2 OwnSize => new(asked.X > 0 ? asked.X : content.X, asked.Y > 0 ? asked.Y : content.Y);

    internal override void Stretch(float width, float height)
    {
        if (stretched == new Vector2(width, height))
            return;
        stretched = new(width, height);
        Changes();
    }

    /// <summary>The room that the cells need.</summary>
    private protected abstract Vector2 Measure(List<Cell> cells);

    /// <summary>Puts the cells into the room.</summary>
    private protected abstract void Place(List<Cell> cells, Area room);

    /// <summary>Whether a child without a size of its own takes a place, too.</summary>
    private protected virtual bool TakesAll => false;

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Changes();
    }

    Vector2 Borders => new(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);

    bool Takes(SceneObject child) =>
        child.Active
        && child != Back?.Object
        && child.Get<Anchors>() == null
        && (TakesAll || child.Get<Widget>() != null || child.Get<Panel>() != null);

    void Collect()
    {
        cells.Clear();
        var children = Object.Children;
        for (int i = 0; i < children.Count; i++)
            if (Takes(children[i]))
                cells.Add(new(children[i]));
    }

    void TakeRoom()
    {
        var before = own;
        own = OwnSize;
        shown = new(stretched.X > 0 ? stretched.X : own.X, stretched.Y > 0 ? stretched.Y : own.Y);
        SetSize(shown.X, shown.Y);
        if (own == before)
            return; // else the one above has to know, also where it stretches this one
        if (Object.Parent is { } parent)
            Layouts.ChildrenChanged(parent);
    }
}
