using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Brings a child of its object to the middle of the scroll view above: one that is asked for, or after a drag the
/// nearest to where the momentum leads. Both reports come for every centring, also when nothing has to move.
/// </summary>
public class Centering : Component
{
    ScrollView? cachedView;

    public double Strength { get; set; } = 8;

    /// <summary>The child that was centred last.</summary>
    public SceneObject? CenteredChild { get; private set; }

    /// <summary>A child is on its way to the middle; <see cref="CenteredChild"/> names it.</summary>
    public HandlerList ChildCentered { get; } = new();

    /// <summary>The movement is over, also when a drag cut it short.</summary>
    public HandlerList Settled { get; } = new();

    public void CenterOn(SceneObject child)
    {
        MoveTo(child);
        View?.MoveBy(Vector2.Zero); // it stays there, also when nothing had to move
    }

    /// <summary>The same without a way.</summary>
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
    /// Centres the child so many places after the one that is centred, as far as there are any; an endless list goes
    /// round.
    /// </summary>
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

    /// <summary>Centres the child that is nearest to the middle when a momentum has run out.</summary>
    public void Recenter()
    {
        if (FindNearest() is { } child)
            MoveTo(child);
        else
            Settled.Run(this);
    }

    /// <summary>The places of the view that centre the first and the last child.</summary>
    internal (Vector2 Start, Vector2 End) GetEnds(ScrollView view)
    {
        if (Object.Get<VirtualizedList>() is { HasEnds: false })
            return (view.ScrollOffset, view.ScrollOffset);
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (int i = 0; i < Object.Children.Count; i++)
        {
            if (!IsCell(Object.Children[i]))
                continue;
            var position = view.ScrollOffset + view.GetOffsetToCenter(Object.Children[i]);
            (low, high) = (Vector2.Min(low, position), Vector2.Max(high, position));
        }
        return low.X > high.X ? (view.ScrollOffset, view.ScrollOffset) : (new(high.X, low.Y), new(low.X, high.Y));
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

    void MoveTo(SceneObject child)
    {
        CenteredChild = child;
        var offset = Vector2.Zero;
        if (View is { } view)
        {
            Layouts.ArrangeNow(view.Object);
            offset = view.GetOffsetToCenter(child);
        }
        ChildCentered.Run(this);
        if (CenteredChild != child)
            return; // a handler wanted another one
        if (View is { } scrollView && offset.LengthSquared() > 0.01f)
        {
            scrollView.SpringBy(offset, Strength, () => Settled.Run(this));
            return;
        }
        View?.Stop();
        Settled.Run(this);
    }

    static bool IsCell(SceneObject child) => child.Active && child.Get<Anchors>() == null;

    ScrollView? View => cachedView is { IsAlive: true } ? cachedView : cachedView = Object.FindInParents<ScrollView>();

    /// <summary>The child that is nearest to the middle when a momentum has run out.</summary>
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
            (nearest, minDistance) = (child, distance);
        }
        return nearest;
    }
}

partial class ScrollView
{
    /// <summary>The way that brings a thing below it to the region's middle, on the axes that it moves.</summary>
    public Vector2 GetOffsetToCenter(SceneObject sceneObject)
    {
        Layouts.ArrangeNow(Object); // it may have come just now
        var center = Object.ToLocal(sceneObject.ToWorld(new(sceneObject.Get<Widget>()?.Area.Center ?? default, 0)));
        return GetOffsetToCenter(new Vector2(center.X, center.Y));
    }

    /// <summary>The same for a place on the panel's plane.</summary>
    public Vector2 GetOffsetToCenter(Vector2 position) => LimitToAxes(Panel.Region.Center - position, Vector2.Zero);

    /// <summary>So much of a way as shows no room beyond the contents.</summary>
    public Vector2 ClampOffset(Vector2 offset)
    {
        Refresh();
        var (low, high) = GetLimits();
        return Vector2.Clamp(ScrollOffset + offset, low, high) - ScrollOffset;
    }
}
