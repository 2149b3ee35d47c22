using System.Numerics;

namespace Orrik.Host;

partial class ScrollView
{
    /// <summary>
    /// When a drag ends, the contents continue at the average speed that the finger had during this many seconds.
    /// </summary>
    const double ReleaseSeconds = 0.1;

    /// <summary>The fraction of a drag by which contents follow the finger beyond their limits.</summary>
    const float OverscrollFactor = 0.5f;

    readonly List<(double Time, Vector2 Position)> dragHistory = [];
    Trigger trigger = null!;
    Glide glideX;
    Glide glideY;

    // The scroll offset that the contents would have if they followed the finger even beyond their limits.
    Vector2 unlimitedOffset;
    bool isGliding;

    // The last turn of the mouse wheel, and the steps that have not moved the contents by a whole cell yet.
    double lastWheelTime;
    float lastWheelSteps;
    float remainingWheelSteps;

    /// <summary>Whether a finger is dragging the contents.</summary>
    public bool IsDragging { get; private set; }

    /// <summary>Whether a finger touches the contents, which stops any movement.</summary>
    public bool IsHeld
    {
        get
        {
            for (int i = 0; i < Touches.All.Count; i++)
                if (!Touches.All[i].IsOver && Touches.All[i].Pressed?.Object.IsDescendantOf(Object) == true)
                    return true;
            return false;
        }
    }

    /// <summary>Whether a drag, its momentum or a spring is moving the contents.</summary>
    public bool IsMoving => IsDragging || isGliding || Object.Get<PanelSpring>() is { IsMoving: true };

    /// <summary>The distance that the contents still have to move by their momentum.</summary>
    public Vector2 RemainingOffset =>
        isGliding ? new Vector2(glideX.Speed, glideY.Speed) / (float)MomentumStrength : Vector2.Zero;

    /// <summary>Stops the contents at their current position.</summary>
    public void Stop()
    {
        Object.Get<PanelSpring>()?.Stop();
        if (isGliding)
            Settle();
    }

    /// <summary>Registers for drags and the mouse wheel.</summary>
    void RegisterInput()
    {
        // An invisible widget receives touches between the items. Its anchors keep it in the visible region.
        var background = new Widget { Depth = int.MinValue }.Named("Ground");
        background.Object.Add<Anchors>().SetTarget(Object);
        background.Object.Parent = Object;
        background.Object.Index = 0;

        trigger = Object.GetOrAdd<Trigger>();
        trigger.AcceptsDrag = AcceptsDrag;
        trigger.Dragged.Add(Drag);
        trigger.DragEnded.Add(EndDrag);
        trigger.Wheeled.Add(TurnWheel);
    }

    /// <summary>Whether the list accepts a drag that starts in a direction.</summary>
    bool AcceptsDrag(Vector2 offset)
    {
        if (!IsOn || Axes == Axes.None)
            return false;
        bool isCentering = Centering is { IsOn: true };
        if (IgnoresDragIfContentFits && !isCentering && !HasOverflow(Axes))
            return false;
        bool isInsideAnother = Object.Parent?.FindInParents<ScrollView>() != null;
        if (Axes == Axes.Both || !isInsideAnother)
            return true;
        // A list inside another one leaves drags across its own direction to the outer list.
        offset = Vector2.Abs(offset);
        return Axes == Axes.X ? offset.X >= offset.Y : offset.Y >= offset.X;
    }

    void Drag()
    {
        if (!IsOn)
            return;
        var (low, high) = GetLimits();
        var position = Touches.LastPosition;
        if (!IsDragging)
        {
            // Set this before the spring stops, because its handlers may read it.
            IsDragging = true;
            isGliding = false;
            Object.Get<PanelSpring>()?.Stop();
            // The inverse of the calculation of the scroll offset below.
            unlimitedOffset =
                ScrollOffset + (ScrollOffset - Vector2.Clamp(ScrollOffset, low, high)) * (1 / OverscrollFactor - 1);
            dragHistory.Clear();
            var lastStep = Touches.Current?.Delta ?? trigger.DragDelta;
            dragHistory.Add((Clock.FrameStartTime - Clock.UnscaledDeltaTime, position - lastStep));
        }
        dragHistory.Add((Clock.FrameStartTime, position));
        // The release speed only needs the latest positions.
        if (dragHistory[0].Time < Clock.FrameStartTime - 4 * ReleaseSeconds)
            dragHistory.RemoveAt(0);

        unlimitedOffset += LimitToAxes(ToLocalDistance(trigger.DragDelta), Vector2.Zero);
        var inside = Vector2.Clamp(unlimitedOffset, low, high);
        ScrollOffset =
            Effect == DragEffect.MomentumAndSpring ? inside + (unlimitedOffset - inside) * OverscrollFactor : inside;
        wasMoved = true;
    }

    /// <summary>Ends a drag. The contents continue to move by their momentum.</summary>
    void EndDrag()
    {
        if (!IsDragging)
            return;
        IsDragging = false;
        var speed =
            Effect == DragEffect.None ? Vector2.Zero : LimitToAxes(ToLocalDistance(GetReleaseSpeed()), Vector2.Zero);
        var (low, high) = GetLimits();
        glideX.Start(ScrollOffset.X, low.X, high.X, speed.X, MomentumStrength);
        glideY.Start(ScrollOffset.Y, low.Y, high.Y, speed.Y, MomentumStrength);
        isGliding = true;
        DragEnded.Run(this);
        if (isGliding && Centering is { IsOn: true } centering)
            centering.Recenter();
    }

    /// <summary>
    /// Returns the average speed of the finger at the end of the drag, in units of the virtual screen per second.
    /// </summary>
    Vector2 GetReleaseSpeed()
    {
        var (endTime, lastPosition) = dragHistory[^1];
        if (Clock.FrameStartTime - endTime > ReleaseSeconds)
            return Vector2.Zero;
        for (int i = dragHistory.Count - 2; i >= 0; i--)
        {
            var (time, position) = dragHistory[i];
            if (time > endTime - ReleaseSeconds && i > 0)
                continue;
            // If this position is older, interpolate the one at the start of the measured time.
            double excess = Math.Max(0, endTime - ReleaseSeconds - time);
            double step = dragHistory[i + 1].Time - time;
            if (step > 0)
                position = Vector2.Lerp(position, dragHistory[i + 1].Position, (float)(excess / step));
            return (lastPosition - position) / (float)Math.Max(endTime - time - excess, 0.001);
        }
        return Vector2.Zero;
    }

    /// <summary>Moves the contents by their momentum and back inside their limits.</summary>
    void MoveByMomentum()
    {
        // In the frame in which a drag ends, the finger may already have moved the contents.
        if (!isGliding || (dragHistory.Count > 0 && dragHistory[^1].Time == Clock.FrameStartTime))
            return;
        var (low, high) = GetLimits();
        if (IsHeld)
        {
            glideX.Start(ScrollOffset.X, low.X, high.X, 0, MomentumStrength);
            glideY.Start(ScrollOffset.Y, low.Y, high.Y, 0, MomentumStrength);
            return;
        }
        bool hasSpring = Effect == DragEffect.MomentumAndSpring;
        ScrollOffset = new(
            glideX.Step(ScrollOffset.X, low.X, high.X, MomentumStrength, hasSpring, Clock.UnscaledDeltaTime),
            glideY.Step(ScrollOffset.Y, low.Y, high.Y, MomentumStrength, hasSpring, Clock.UnscaledDeltaTime)
        );
        if (glideX.Speed == 0 && glideY.Speed == 0)
            Settle();
    }

    void Settle()
    {
        isGliding = false;
        glideX.Stop();
        glideY.Stop();
        Settled.Run(this);
    }

    void TurnWheel()
    {
        if (Centering is { IsOn: true } centering)
        {
            MoveByWheelSteps(centering);
            return;
        }
        // Turning the wheel up moves the contents down or, in horizontal lists, to the right.
        float distance = trigger.WheelSteps * WheelStep;
        var offset = (Axes & Axes.Y) != 0 ? new Vector2(0, -distance) : new Vector2(distance, 0);
        var (low, high) = GetLimits();
        // If the contents are still moving to a position, the step starts from there.
        var spring = Object.Get<PanelSpring>();
        var target = ScrollOffset;
        if (spring is { IsMoving: true })
            target +=
                new Vector2(spring.Target.X - Object.X, spring.Target.Y - Object.Y)
                / new Vector2(Object.Scale.X, Object.Scale.Y);
        target = Vector2.Clamp(target + LimitToAxes(offset, Vector2.Zero), low, high);
        if (target == ScrollOffset)
            return;
        SpringBy(target - ScrollOffset, Glide.SpringStrength);
    }

    /// <summary>
    /// Moves the contents by a cell for each step of the mouse wheel. Touchpads and some wheels report small parts of a
    /// step, which are added up until the wheel rests or turns back. Several steps at once count as one.
    /// </summary>
    void MoveByWheelSteps(Centering centering)
    {
        const double restSeconds = 1;
        float steps = trigger.WheelSteps;
        bool continues = steps * lastWheelSteps > 0 && Clock.FrameStartTime < lastWheelTime + restSeconds;
        lastWheelTime = Clock.FrameStartTime;
        lastWheelSteps = steps;
        remainingWheelSteps = continues ? remainingWheelSteps + steps : steps;
        // The sum of the parts may differ a little from a whole step, so the contents move after half of it.
        if (MathF.Abs(remainingWheelSteps) <= 0.5f)
            return;
        remainingWheelSteps -= MathF.Round(remainingWheelSteps);
        centering.MoveByCells(steps > 0 ? -1 : 1);
    }

    /// <summary>Converts a distance on the virtual screen to the panel's local space.</summary>
    Vector2 ToLocalDistance(Vector2 offset)
    {
        var local = Object.ToLocal(Object.WorldPosition + new Vector3(offset, 0));
        return new(local.X, local.Y);
    }
}
