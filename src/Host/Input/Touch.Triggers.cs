using System.Numerics;

namespace Orrik.Host;

/// <summary>The way of one touch through the widgets: what it presses, drags and clicks.</summary>
partial class Touch
{
    /// <summary>
    /// The second press of a hurried finger comes so soon after its first click, and so near to it. Later ones are
    /// meant.
    /// </summary>
    const double AccidentalClickSeconds = 0.3;
    const float AccidentalClickDistance = 40;

    Trigger? dragged;
    double pressedAt;
    double clickedAt;
    bool isHolding;
    bool hasPassedThreshold;
    bool hasLeftWidget;
    bool isLongPress;
    bool canClick = true;

    /// <summary>The trigger that it pressed, if any.</summary>
    public Trigger? Pressed { get; private set; }

    internal bool Holds(Trigger trigger) => isHolding && Pressed == trigger;

    internal bool Drags(Trigger trigger) => dragged == trigger;

    /// <summary>Tells the triggers what happened to this touch in this frame.</summary>
    internal void UpdateTriggers()
    {
        if (Phase == TouchPhase.Began)
            Press();
        if (Delta != Vector2.Zero)
            Move();
        if (IsOver)
            Finish(mayClick: Phase == TouchPhase.Ended);
        else
            CheckLongPress();
    }

    /// <summary>Ends drag and press; a click only follows where the finger lies on what it pressed.</summary>
    internal void Finish(bool mayClick = false)
    {
        EndDrag();
        if (!isHolding)
            return;
        mayClick &= canClick && HitTest.IsStillOn(Pressed!, Position);
        Release();
        if (!mayClick || !Pressed!.IsOn || Pressed.Clicked.Count == 0)
            return;
        clickedAt = Clock.FrameStartTime;
        Touches.LastClick = this;
        Pressed.Click();
    }

    /// <summary>
    /// The trigger is switched off or gone. A list goes on under the finger when only the row that was pressed goes.
    /// </summary>
    internal void Detach(Trigger trigger)
    {
        if (dragged == trigger)
            EndDrag();
        if (Holds(trigger))
            Release();
    }

    void Press()
    {
        // One finger at a time: a second one neither clicks twice nor drags twice as far.
        if (HitTest.At(Position) is not { } trigger || Touches.IsHeld(trigger))
            return;
        Pressed = trigger;
        pressedAt = Clock.FrameStartTime;
        (isHolding, canClick) = (true, !trigger.IgnoresClicksAt(MovedAt) && !HasJustAppeared(trigger));
        trigger.RunHandlers(trigger.Pressed);
    }

    /// <summary>
    /// The last click has brought it up under the finger: whoever presses twice in a hurry hasn't seen it yet.
    /// </summary>
    bool HasJustAppeared(Trigger trigger) =>
        Touches.LastClick is { } last
        && trigger != last.Pressed
        && trigger.EnabledAt >= last.clickedAt
        && MovedAt - last.clickedAt < AccidentalClickSeconds
        && Vector2.Distance(Position, last.Position) < AccidentalClickDistance;

    void Release()
    {
        isHolding = false;
        if (hasPassedThreshold)
            Pressed!.RunHandlers(Pressed.DragEnded);
        Pressed!.RunHandlers(Pressed.Released);
    }

    void Move()
    {
        if (!isHolding && dragged == null)
            return;
        var movement = Position - Start;
        var delta = Delta;
        float threshold = Pressed!.DragThreshold;
        if (!hasPassedThreshold && movement.Length() > threshold)
        {
            hasPassedThreshold = true;
            delta = movement * (1 - threshold / movement.Length()); // the same way at any frame rate
            StartDrag(movement);
        }
        if (dragged is { } trigger)
        {
            trigger.DragDelta = delta;
            trigger.RunHandlers(trigger.Dragged);
            trigger.DragDelta = Vector2.Zero;
        }
        if (!hasPassedThreshold || hasLeftWidget || !isHolding || HitTest.IsStillOn(Pressed!, Position))
            return;
        hasLeftWidget = true;
        canClick = false;
        Pressed!.RunHandlers(Pressed.DraggedOut);
    }

    void StartDrag(Vector2 movement)
    {
        var pressed = Pressed!;
        pressed.RunHandlers(pressed.DragStarted);
        if (!isHolding || pressed.FindDragTarget(movement) is not { } target)
            return;
        canClick = false;
        dragged = target;
        if (target != pressed)
            target.RunHandlers(target.DragStarted);
    }

    void EndDrag()
    {
        var target = dragged;
        dragged = null;
        if (target != null && target != Pressed)
            target.RunHandlers(target.DragEnded);
    }

    void CheckLongPress()
    {
        if (!isHolding || hasPassedThreshold || isLongPress || Pressed!.LongPressed.Count == 0)
            return;
        if (Clock.FrameStartTime - pressedAt < Pressed.LongPressSeconds)
            return;
        isLongPress = true;
        canClick = false;
        Pressed.RunHandlers(Pressed.LongPressed);
    }
}
