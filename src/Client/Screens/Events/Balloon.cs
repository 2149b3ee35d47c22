using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A white balloon that tells more of the thing to which it points. It stands over it, or below where there is no room.
/// </summary>
public class Balloon : Column
{
    const float Sides = 26;
    const float Ends = 20;
    const float Tail = 36;
    const float TailRadius = 8;
    const float Distance = 16;

    readonly Shape tail = new(Tail, Tail, SKColors.White, TailRadius);

    public Balloon(params ReadOnlySpan<Component> contents)
    {
        Gap = 8;
        Object.Add<Panel>().Depth = 1; // over lists
        tail.Object.Angles = new(0, 0, 45);
        tail.Object.Add<Anchors>(); // no part of the column
        this.Padded(Sides, Ends)
            .On(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(tail)
            .With(contents);
        Object.Active = false;
    }

    /// <summary>Stays within the page, though it then no longer stands in the middle.</summary>
    protected void PointAt(Widget thing)
    {
        Object.Active = true;
        Arrange();
        var place = Object.Parent!.ToLocal(thing.Object.ToWorld(new(thing.Area.Middle, 0)));
        float away = (thing.Height + Height) / 2 + Distance;
        float side = (HalvexEventBase.Width - Width) / 2 - Distance;
        bool isBelow = place.Y + away + Height / 2 > HalvexEventBase.Height / 2;
        float x = Math.Clamp(place.X, -side, side);
        this.At(x, place.Y + (isBelow ? -away : away));
        tail.At(Math.Clamp(place.X - x, Tail - Width / 2, Width / 2 - Tail), isBelow ? Height / 2 : -Height / 2);
    }
}
