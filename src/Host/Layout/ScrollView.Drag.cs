using System.Numerics;

namespace Orrik.Host;

partial class ScrollView
{
    /// <summary>
    /// The stretch of a drag, in seconds, whose speed goes on when the finger lets go; who rests longer throws nothing.
    /// </summary>
    const double Throw = 0.1;

    /// <summary>How far contents follow a finger that draws them beyond their limits.</summary>
    const float Give = 0.5f;

    readonly List<(double Time, Vector2 Finger)> trail = [];
    Trigger trigger = null!;
    Glide x;
    Glide y;
    Vector2 hand; // where the contents would be if they followed the finger everywhere
    bool gliding;

    public bool IsDragging { get; private set; }

    /// <summary>Whether a finger lies on the contents: it holds them, whatever was moving them.</summary>
    public bool IsHeld
    {
        get
        {
            for (int i = 0; i < Touches.All.Count; i++)
                if (!Touches.All[i].IsOver && Touches.All[i].Pressed?.Object.IsBelow(Object) == true)
                    return true;
            return false;
        }
    }

    /// <summary>Whether a drag, a momentum or a spring moves the contents.</summary>
    public bool IsMoving => IsDragging || gliding || Object.Get<PanelSpring>() is { IsMoving: true };

    /// <summary>The way that a momentum still has to go.</summary>
    public Vector2 WayToGo => gliding ? new Vector2(x.Speed, y.Speed) / (float)MomentumStrength : Vector2.Zero;

    /// <summary>Stops momentum and spring where the contents are.</summary>
    public void Stop()
    {
        Object.Get<PanelSpring>()?.Stop();
        if (gliding)
            Rest();
    }

    void Listen()
    {
        // Takes the fingers between the items, and moves with the region.
        var ground = new Widget { Depth = int.MinValue }.Named("Ground");
        ground.Object.Add<Anchors>().To(Object);
        ground.Object.Parent = Object;
        ground.Object.Index = 0;

        trigger = Object.Need<Trigger>();
        trigger.TakesDrag = Takes;
        trigger.Dragged.Add(Drag);
        trigger.DragEnded.Add(LetGo);
        trigger.Wheeled.Add(TurnWheel);
    }

    bool Takes(Vector2 way)
    {
        if (!IsOn || Axes == Axes.None || StaysIfAllFits && Centering is not { IsOn: true } && !Overflows(Axes))
            return false;
        if (Axes == Axes.Both || Object.Parent?.Above<ScrollView>() == null)
            return true;
        way = Vector2.Abs(way); // a list in a list leaves it the drags across
        return Axes == Axes.X ? way.X >= way.Y : way.Y >= way.X;
    }

    void Drag()
    {
        if (!IsOn)
            return;
        var (low, high) = Limits();
        var finger = Touches.LastPosition;
        if (!IsDragging)
        {
            IsDragging = true; // before the spring tells its end
            gliding = false;
            Object.Get<PanelSpring>()?.Stop();
            hand = Place + (Place - Vector2.Clamp(Place, low, high)) * (1 / Give - 1);
            trail.Clear();
            trail.Add((Clock.FrameStart - Clock.UnscaledDelta, finger - (Touches.Current?.Delta ?? trigger.DragDelta)));
        }
        trail.Add((Clock.FrameStart, finger));
        if (trail[0].Time < Clock.FrameStart - 4 * Throw)
            trail.RemoveAt(0);

        hand += OnAxes(ToPlane(trigger.DragDelta), Vector2.Zero);
        var inside = Vector2.Clamp(hand, low, high);
        Place = Effect == DragEffect.MomentumAndSpring ? inside + (hand - inside) * Give : inside;
        moved = true;
    }

    void LetGo()
    {
        if (!IsDragging)
            return;
        IsDragging = false;
        var speed = Effect == DragEffect.None ? Vector2.Zero : OnAxes(ToPlane(ThrowSpeed()), Vector2.Zero);
        var (low, high) = Limits();
        x.Start(Place.X, low.X, high.X, speed.X, MomentumStrength);
        y.Start(Place.Y, low.Y, high.Y, speed.Y, MomentumStrength);
        gliding = true;
        DragEnded.Run(this);
        if (gliding && Centering is { IsOn: true } centering)
            centering.Recenter();
    }

    /// <summary>Speed of the finger over its last stretch, in units of the field.</summary>
    Vector2 ThrowSpeed()
    {
        var (end, last) = trail[^1];
        if (Clock.FrameStart - end > Throw)
            return Vector2.Zero;
        for (int i = trail.Count - 2; i >= 0; i--)
        {
            var (time, finger) = trail[i];
            if (time > end - Throw && i > 0)
                continue;
            double over = Math.Max(0, end - Throw - time);
            double step = trail[i + 1].Time - time;
            if (step > 0)
                finger = Vector2.Lerp(finger, trail[i + 1].Finger, (float)(over / step));
            return (last - finger) / (float)Math.Max(end - time - over, 0.001);
        }
        return Vector2.Zero;
    }

    /// <summary>One frame of momentum and spring back.</summary>
    void Move()
    {
        if (!gliding || trail.Count > 0 && trail[^1].Time == Clock.FrameStart)
            return;
        var (low, high) = Limits();
        if (IsHeld)
        {
            x.Start(Place.X, low.X, high.X, 0, MomentumStrength);
            y.Start(Place.Y, low.Y, high.Y, 0, MomentumStrength);
            return;
        }
        bool springs = Effect == DragEffect.MomentumAndSpring;
        Place = new(
            x.Step(Place.X, low.X, high.X, MomentumStrength, springs, Clock.UnscaledDelta),
            y.Step(Place.Y, low.Y, high.Y, MomentumStrength, springs, Clock.UnscaledDelta)
        );
        if (x.Speed == 0 && y.Speed == 0)
            Rest();
    }

    void Rest()
    {
        gliding = false;
        x.Stop();
        y.Stop();
        AtRest.Run(this);
    }

    void TurnWheel()
    {
        if (Centering is { IsOn: true } centering)
        {
            centering.CenterNext(trigger.WheelSteps > 0 ? -1 : 1);
            return;
        }
        var way = new Vector2(-1, -1) * trigger.WheelSteps * WheelStep;
        if ((Axes & Axes.Y) != 0)
            way.X = 0;
        else
            way.X = -way.X;
        var (low, high) = Limits();
        var spring = Object.Get<PanelSpring>();
        var goal = Place;
        if (spring is { IsMoving: true })
            goal +=
                new Vector2(spring.Target.X - Object.X, spring.Target.Y - Object.Y)
                / new Vector2(Object.Scale.X, Object.Scale.Y);
        goal = Vector2.Clamp(goal + OnAxes(way, Vector2.Zero), low, high);
        if (goal == Place)
            return;
        SpringBy(goal - Place, Glide.SpringStrength);
    }

    /// <summary>A way on the field, on the panel's plane.</summary>
    Vector2 ToPlane(Vector2 way)
    {
        var plane = Object.ToLocal(Object.WorldPosition + new Vector3(way, 0));
        return new(plane.X, plane.Y);
    }
}
