using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Brings a child of its object to the middle of the scroll view above: one that is asked for, or after a drag the
/// nearest to where the momentum leads. Both reports come for every centring, also when nothing has to move.
/// </summary>
public class Centering : Component
{
    ScrollView? view;

    public double Strength { get; set; } = 8;

    /// <summary>The child that was centred last.</summary>
    public SceneObject? Centred { get; private set; }

    /// <summary>A child is on its way to the middle; <see cref="Centred"/> names it.</summary>
    public HandlerList ChildCentred { get; } = new();

    /// <summary>The movement is over, also when a drag cut it short.</summary>
    public HandlerList AtRest { get; } = new();

    public void CenterOn(SceneObject child)
    {
        Bring(child);
        View?.MoveBy(Vector2.Zero); // it stays there, also when nothing had to move
    }

    /// <summary>The same without a way.</summary>
    public void JumpTo(SceneObject child)
    {
        if (View is { } view)
        {
            view.Stop();
            Layouts.Settle(view.Object);
            view.MoveBy(view.WayToMiddle(child));
        }
        CenterOn(child);
    }

    /// <summary>
    /// Centres the child so many places after the one that is centred, as far as there are any; an endless list goes
    /// round.
    /// </summary>
    public void CenterNext(int places)
    {
        var children = Object.Children.Where(IsCell).ToList();
        if (children.Count == 0)
            return;
        int at = (Centred == null ? 0 : children.IndexOf(Centred)) + places;
        if (Object.Get<EndlessList>() is { HasEnds: false })
            at = (at % children.Count + children.Count) % children.Count;
        CenterOn(children[Math.Clamp(at, 0, children.Count - 1)]);
    }

    /// <summary>Centres the child that is nearest to the middle when a momentum has run out.</summary>
    public void Recenter()
    {
        if (Nearest() is { } child)
            Bring(child);
        else
            AtRest.Run(this);
    }

    /// <summary>The places of the view that centre the first and the last child.</summary>
    internal (Vector2 Start, Vector2 End) Ends(ScrollView view)
    {
        if (Object.Get<EndlessList>() is { HasEnds: false })
            return (view.Place, view.Place);
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (int i = 0; i < Object.Children.Count; i++)
        {
            if (!IsCell(Object.Children[i]))
                continue;
            var place = view.Place + view.WayToMiddle(Object.Children[i]);
            (low, high) = (Vector2.Min(low, place), Vector2.Max(high, place));
        }
        return low.X > high.X ? (view.Place, view.Place) : (new(high.X, low.Y), new(low.X, high.Y));
    }

    protected override void Enabled() => View?.Centering = this;

    protected override void Started()
    {
        View?.Centering = this;
        if (Centred != null)
            return;
        View?.ShowStart();
        Recenter();
    }

    protected override void Disabled()
    {
        if (view?.Centering == this)
            view.Centering = null;
    }

    void Bring(SceneObject child)
    {
        Centred = child;
        var way = Vector2.Zero;
        if (View is { } view)
        {
            Layouts.Settle(view.Object);
            way = view.WayToMiddle(child);
        }
        ChildCentred.Run(this);
        if (Centred != child)
            return; // a handler wanted another one
        if (View is { } moves && way.LengthSquared() > 0.01f)
        {
            moves.SpringBy(way, Strength, () => AtRest.Run(this));
            return;
        }
        View?.Stop();
        AtRest.Run(this);
    }

    static bool IsCell(SceneObject child) => child.Active && child.Get<Anchors>() == null;

    ScrollView? View => view is { Alive: true } ? view : view = Object.Above<ScrollView>();

    /// <summary>The child that is nearest to the middle when a momentum has run out.</summary>
    public SceneObject? Nearest()
    {
        if (View is not { } view)
            return null;
        Layouts.Settle(view.Object);
        var goal = view.WayToGo;
        SceneObject? nearest = null;
        float least = float.MaxValue;
        foreach (var child in Object.Children.Where(IsCell))
        {
            float distance = (view.WayToMiddle(child) - goal).LengthSquared();
            if (distance >= least)
                continue;
            (nearest, least) = (child, distance);
        }
        return nearest;
    }
}

partial class ScrollView
{
    /// <summary>The way that brings a thing below it to the region's middle, on the axes that it moves.</summary>
    public Vector2 WayToMiddle(SceneObject thing)
    {
        Layouts.Settle(Object); // it may have come just now
        var at = Object.ToLocal(thing.ToWorld(new(thing.Get<Widget>()?.Area.Middle ?? default, 0)));
        return WayToMiddle(new Vector2(at.X, at.Y));
    }

    /// <summary>The same for a place on the panel's plane.</summary>
    public Vector2 WayToMiddle(Vector2 place) => OnAxes(Panel.Region.Middle - place, Vector2.Zero);

    /// <summary>So much of a way as shows no room beyond the contents.</summary>
    public Vector2 Inside(Vector2 way)
    {
        Refresh();
        var (low, high) = Limits();
        return Vector2.Clamp(Place + way, low, high) - Place;
    }
}
