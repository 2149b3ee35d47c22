using System.Numerics;

namespace Orrik.Host;

/// <summary>The way of one touch through the widgets: what it presses, drags and clicks.</summary>
partial class Touch
{
    /// <summary>
    /// The second press of a hurried finger comes so soon after its first click, and so near to it. Later ones are
    /// meant.
    /// </summary>
    const double HurriedSeconds = 0.3;
    const float HurriedReach = 40;

    Trigger? dragged;
    double pressedAt;
    double clickedAt;
    bool holds;
    bool strayed;
    bool left;
    bool heldLong;
    bool clicks = true;

    /// <summary>The trigger that it pressed, if any.</summary>
    public Trigger? Pressed { get; private set; }

    internal bool Holds(Trigger trigger) => holds && Pressed == trigger;

    internal bool Drags(Trigger trigger) => dragged == trigger;

    /// <summary>Tells the triggers what happened to this touch in this frame.</summary>
    internal void Reach()
    {
        if (Phase == TouchPhase.Began)
            Press();
        if (Delta != Vector2.Zero)
            Move();
        if (IsOver)
            LetGo(mayClick: Phase == TouchPhase.Ended);
        else
            HoldLong();
    }

    /// <summary>Ends drag and press; a click only follows where the finger lies on what it pressed.</summary>
    internal void LetGo(bool mayClick = false)
    {
        EndDrag();
        if (!holds)
            return;
        mayClick &= clicks && HitTest.IsStillOn(Pressed!, Position);
        Release();
        if (!mayClick || !Pressed!.IsOn || Pressed.Clicked.Count == 0)
            return;
        clickedAt = Clock.FrameStart;
        Touches.LastClick = this;
        Pressed.Click();
    }

    /// <summary>
    /// The trigger is switched off or gone. A list goes on under the finger when only the row that was pressed goes.
    /// </summary>
    internal void Lose(Trigger trigger)
    {
        if (dragged == trigger)
            EndDrag();
        if (Holds(trigger))
            Release();
    }

    void Press()
    {
        // One finger at a time: a second one neither clicks twice nor drags twice as far.
        if (HitTest.At(Position) is not { } trigger || Touches.AnyHolds(trigger))
            return;
        Pressed = trigger;
        pressedAt = Clock.FrameStart;
        (holds, clicks) = (true, !trigger.RestsAt(MovedAt) && !HasJustCome(trigger));
        trigger.Tell(trigger.Pressed);
    }

    /// <summary>
    /// The last click has brought it up under the finger: whoever presses twice in a hurry hasn't seen it yet.
    /// </summary>
    bool HasJustCome(Trigger trigger) =>
        Touches.LastClick is { } last
        && trigger != last.Pressed
        && trigger.OnSince >= last.clickedAt
        && MovedAt - last.clickedAt < HurriedSeconds
        && Vector2.Distance(Position, last.Position) < HurriedReach;

    void Release()
    {
        holds = false;
        if (strayed)
            Pressed!.Tell(Pressed.DragEnded);
        Pressed!.Tell(Pressed.Released);
    }

    void Move()
    {
        if (!holds && dragged == null)
            return;
        var way = Position - Start;
        var delta = Delta;
        float threshold = Pressed!.DragThreshold;
        if (!strayed && way.Length() > threshold)
        {
            strayed = true;
            delta = way * (1 - threshold / way.Length()); // the same way at any frame rate
            StartDrag(way);
        }
        if (dragged is { } trigger)
        {
            trigger.DragDelta = delta;
            trigger.Tell(trigger.Dragged);
            trigger.DragDelta = Vector2.Zero;
        }
        if (!strayed || left || !holds || HitTest.IsStillOn(Pressed!, Position))
            return;
        left = true;
        clicks = false;
        Pressed!.Tell(Pressed.DraggedOut);
    }

    void StartDrag(Vector2 way)
    {
        var pressed = Pressed!;
        pressed.Tell(pressed.DragStarted);
        if (!holds || pressed.TakerOf(way) is not { } taker)
            return;
        clicks = false;
        dragged = taker;
        if (taker != pressed)
            taker.Tell(taker.DragStarted);
    }

    void EndDrag()
    {
        var taker = dragged;
        dragged = null;
        if (taker != null && taker != Pressed)
            taker.Tell(taker.DragEnded);
    }

    void HoldLong()
    {
        if (!holds || strayed || heldLong || Pressed!.LongPressed.Count == 0)
            return;
        if (Clock.FrameStart - pressedAt < Pressed.LongPressSeconds)
            return;
        heldLong = true;
        clicks = false;
        Pressed.Tell(Pressed.LongPressed);
    }
}
