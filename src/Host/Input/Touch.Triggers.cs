using System.Numerics;

namespace Orrik.Host;

// Turns the movements of a touch into presses, drags and clicks of triggers.
partial class Touch
{
    /// <summary>
    /// Within this time and distance of a click, another press may be an accidental double click: the player can't have
    /// seen yet what the click has opened.
    /// </summary>
    const double AccidentalClickSeconds = 0.3;

    /// <inheritdoc cref="AccidentalClickSeconds"/>
    const float AccidentalClickDistance = 40;

    /// <summary>The trigger that handles the drag: the pressed one or one above it.</summary>
    Trigger? dragged;
    double pressedAt;
    double clickedAt;

    /// <summary>Whether <see cref="Pressed"/> is still held down.</summary>
    bool isHolding;

    /// <summary>Whether the touch has moved further than the drag threshold.</summary>
    bool hasPassedThreshold;

    /// <summary>Whether the touch has left the pressed widget.</summary>
    bool hasLeftWidget;
    bool isLongPress;

    /// <summary>Whether the release may still count as a click.</summary>
    bool canClick = true;

    /// <summary>The trigger that this touch pressed, or null. It is kept after the release.</summary>
    public Trigger? Pressed { get; private set; }

    internal bool Holds(Trigger trigger) => isHolding && Pressed == trigger;

    internal bool Drags(Trigger trigger) => dragged == trigger;

    /// <summary>Calls the handlers of the triggers for everything that the touch did in this frame.</summary>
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

    /// <summary>Ends the drag and the press.</summary>
    /// <param name="mayClick">Whether to click the pressed trigger if the finger is still on it.</param>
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
    /// Ends what this touch does to a trigger that was disabled or destroyed. If that was only the pressed row of a
    /// list, the list can still be dragged.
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
        // Only one finger can press a trigger. A second one would click it twice or drag it twice as far.
        if (HitTest.At(Position) is not { } trigger || Touches.IsHeld(trigger))
            return;
        Pressed = trigger;
        pressedAt = Clock.FrameStartTime;
        isHolding = true;
        canClick = !trigger.IgnoresClicksAt(MovedAt) && !HasJustAppeared(trigger);
        trigger.RunHandlers(trigger.Pressed);
    }

    /// <summary>
    /// Returns whether the trigger has just appeared under the finger because of the last click. The press is then
    /// probably an accidental double click.
    /// </summary>
    bool HasJustAppeared(Trigger trigger)
    {
        if (Touches.LastClick is not { } last || trigger == last.Pressed)
            return false;
        bool appearedSince = trigger.EnabledAt >= last.clickedAt;
        bool isSoon = MovedAt - last.clickedAt < AccidentalClickSeconds;
        bool isNear = Vector2.Distance(Position, last.Position) < AccidentalClickDistance;
        return appearedSince && isSoon && isNear;
    }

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
            delta = movement * (1 - threshold / movement.Length()); // Makes the drag equally long at any frame rate.
            StartDrag(movement);
        }
        if (dragged is { } trigger)
        {
            trigger.DragDelta = delta;
            trigger.RunHandlers(trigger.Dragged);
            trigger.DragDelta = Vector2.Zero;
        }
        if (hasPassedThreshold && isHolding && !hasLeftWidget && !HitTest.IsStillOn(Pressed!, Position))
        {
            hasLeftWidget = true;
            canClick = false;
            Pressed!.RunHandlers(Pressed.DraggedOut);
        }
    }

    /// <summary>Starts a drag and looks for the trigger that handles it.</summary>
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
