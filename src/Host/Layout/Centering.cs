using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Moves one of its object's children to the center of the surrounding <see cref="ScrollView"/>: the one that code
/// requests or, after a drag, the one that will be nearest to the center when the view comes to rest. The events are
/// raised even if nothing has to move.
/// </summary>
public class Centering : Component
{
    ScrollView? cachedView;

    /// <summary>How fast the view moves to a child. See <see cref="Spring"/>.</summary>
    public double Strength { get; set; } = 8;

    /// <summary>The child that is centered or moving to the center.</summary>
    public SceneObject? CenteredChild { get; private set; }

    /// <summary>Raised when <see cref="CenteredChild"/> has been set and is about to move to the center.</summary>
    public HandlerList ChildCentered { get; } = new();

    /// <summary>Raised when the movement has ended, also if a drag interrupted it.</summary>
    public HandlerList Settled { get; } = new();

    /// <summary>Moves a child to the center.</summary>
    public void CenterOn(SceneObject child)
    {
        MoveTo(child);
        // Marks the view as moved, so that it does not return to its start when contents change.
        View?.MoveBy(Vector2.Zero);
    }

    /// <summary>Centers a child at once, without an animation.</summary>
    public void JumpTo(SceneObject child)
    {
        if (View is { } view)
        {
            view.Stop();
            Layouts.ArrangeNow(view.Object);
            view.MoveBy(view.GetOffsetToCenter(child));
        }
        CenterOn(child);
    }

    /// <summary>
    /// Centers another child, counted from the current one. Stops at the first and last child, unless the list is
    /// endless.
    /// </summary>
    /// <param name="count">The number of children to move forward, or backward if negative.</param>
    public void MoveByCells(int count)
    {
        var children = Object.Children.Where(IsCell).ToList();
        if (children.Count == 0)
            return;
        int index = (CenteredChild == null ? 0 : children.IndexOf(CenteredChild)) + count;
        if (Object.Get<VirtualizedList>() is { HasEnds: false })
            index = (index % children.Count + children.Count) % children.Count;
        CenterOn(children[Math.Clamp(index, 0, children.Count - 1)]);
    }

    /// <summary>Centers the child that will be nearest to the center when the view comes to rest.</summary>
    public void Recenter()
    {
        if (FindNearest() is { } child)
            MoveTo(child);
        else
            Settled.Run(this);
    }

    /// <summary>Returns the scroll offsets at which the first and the last child are centered.</summary>
    internal (Vector2 Start, Vector2 End) GetEnds(ScrollView view)
    {
        if (Object.Get<VirtualizedList>() is { HasEnds: false })
            return (view.ScrollOffset, view.ScrollOffset);
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        for (int i = 0; i < Object.Children.Count; i++)
        {
            if (!IsCell(Object.Children[i]))
                continue;
            var position = view.ScrollOffset + view.GetOffsetToCenter(Object.Children[i]);
            low = Vector2.Min(low, position);
            high = Vector2.Max(high, position);
        }
        // The offset moves the contents. The first child is at the left and, because y points up, at the top, so it needs
        // the largest x and the smallest y.
        bool hasCells = low.X <= high.X;
        return hasCells ? (new(high.X, low.Y), new(low.X, high.Y)) : (view.ScrollOffset, view.ScrollOffset);
    }

    protected override void Enabled() => View?.Centering = this;

    protected override void Started()
    {
        View?.Centering = this;
        if (CenteredChild != null)
            return;
        View?.ScrollToStart();
        Recenter();
    }

    protected override void Disabled()
    {
        if (cachedView?.Centering == this)
            cachedView.Centering = null;
    }

    /// <summary>Starts the movement to a child.</summary>
    void MoveTo(SceneObject child)
    {
        CenteredChild = child;
        var view = View;
        var offset = Vector2.Zero;
        if (view != null)
        {
            Layouts.ArrangeNow(view.Object);
            offset = view.GetOffsetToCenter(child);
        }
        ChildCentered.Run(this);
        if (CenteredChild != child)
            return; // A handler has centered another child.
        if (view != null && offset.Length() > PanelSpring.MinDistance)
        {
            view.SpringBy(offset, Strength, () => Settled.Run(this));
            return;
        }
        view?.Stop();
        Settled.Run(this);
    }

    /// <summary>Whether a child takes part in centering.</summary>
    static bool IsCell(SceneObject child) => child.Active && child.Get<Anchors>() == null;

    /// <summary>The scroll view that contains this object.</summary>
    ScrollView? View
    {
        get
        {
            if (cachedView is not { IsAlive: true })
                cachedView = Object.FindInParents<ScrollView>();
            return cachedView;
        }
    }

    /// <summary>
    /// Returns the child that will be nearest to the center when the view comes to rest, or null if there is none.
    /// </summary>
    public SceneObject? FindNearest()
    {
        if (View is not { } view)
            return null;
        Layouts.ArrangeNow(view.Object);
        var remaining = view.RemainingOffset;
        SceneObject? nearest = null;
        float minDistance = float.MaxValue;
        foreach (var child in Object.Children.Where(IsCell))
        {
            float distance = (view.GetOffsetToCenter(child) - remaining).LengthSquared();
            if (distance >= minDistance)
                continue;
            nearest = child;
            minDistance = distance;
        }
        return nearest;
    }
}

partial class ScrollView
{
    /// <summary>
    /// Returns how far the contents have to move to center an object among them. Axes on which the view can't be moved
    /// are 0.
    /// </summary>
    public Vector2 GetOffsetToCenter(SceneObject sceneObject)
    {
        Layouts.ArrangeNow(Object); // The object may have been added just now.
        var center = Object.ToLocal(sceneObject.ToWorld(new(sceneObject.Get<Widget>()?.Area.Center ?? default, 0)));
        return GetOffsetToCenter(new Vector2(center.X, center.Y));
    }

    /// <summary>
    /// Returns how far the contents have to move to center a point of the panel's local space. Axes on which the view
    /// can't be moved are 0.
    /// </summary>
    public Vector2 GetOffsetToCenter(Vector2 position) => LimitToAxes(Panel.Region.Center - position, Vector2.Zero);

    /// <summary>Shortens a movement of the contents so that it does not lead beyond their ends.</summary>
    public Vector2 ClampOffset(Vector2 offset)
    {
        Refresh();
        var (low, high) = GetLimits();
        return Vector2.Clamp(ScrollOffset + offset, low, high) - ScrollOffset;
    }
}
