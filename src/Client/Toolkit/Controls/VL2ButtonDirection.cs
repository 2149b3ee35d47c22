using Orrik.Host;

namespace Velmora;

/// <summary>
/// The standard button of the game. It is enabled, pressed, disabled or locked, and can repeat its click while it is
/// held. Its appearance comes from a style of the theme or from objects that the layout provides for each state.
/// </summary>
public partial class VL2ButtonDirection : Widget
{
    const double initialRepeatInterval = 0.5;
    const double minimumRepeatInterval = 0.05;

    bool isPressed;
    Routine? repeatRoutine;

    enum State
    {
        Enabled,
        Pressed,
        Disabled,
        Locked,
    }

    // Each of these objects is only active in one state. All of them are optional.
    public SceneObject? EnabledObject { get; set; }
    public SceneObject? PressedObject { get; set; }
    public SceneObject? DisabledObject { get; set; }
    public SceneObject? LockedObject { get; set; }

    /// <summary>Plays its default clip whenever the button is released.</summary>
    public AnimationPlayer? releasedAni { get; set; }

    public bool EnabledFlag { get; private set; } = true;
    public bool LockedFlag { get; private set; }

    /// <summary>Whether the start of a drag releases the button.</summary>
    public bool releaseWhenDragStart { get; set; }

    /// <summary>
    /// Whether a disabled button ignores clicks. Otherwise it still handles them, for example to explain why it is
    /// disabled.
    /// </summary>
    public bool BlockClickTriggerWhenDisabled { get; set; } = true;

    /// <summary>Whether to repeat the click, faster and faster, while the button is held.</summary>
    public bool useRepeat { get; set; }

    /// <summary>Whether <see cref="EnabledObject"/> stays active while the button is pressed.</summary>
    public bool overlapPressed { get; set; }

    /// <summary>Raised when the button is clicked, and repeatedly while it is held if it repeats its click.</summary>
    public HandlerList onClickEvent { get; } = new();

    /// <summary>Raised when the button is clicked. Another name of <see cref="onClickEvent"/>.</summary>
    public HandlerList Clicked => onClickEvent;

    State CurrentState
    {
        get
        {
            if (LockedFlag)
                return State.Locked;
            if (isPressed)
                return State.Pressed;
            return EnabledFlag ? State.Enabled : State.Disabled;
        }
    }

    bool IgnoresTouches => LockedFlag || BlockClickTriggerWhenDisabled && !EnabledFlag;

    /// <summary>Enables or disables the button, and unlocks it.</summary>
    public void SetEnabled(bool value)
    {
        EnabledFlag = value;
        LockedFlag = false;
        SetPressed(false);
    }

    /// <summary>Locks the button until the next call of <see cref="SetEnabled"/>.</summary>
    public void SetLock()
    {
        LockedFlag = true;
        SetPressed(false);
    }

    public void OnPressTrigger()
    {
        if (IgnoresTouches)
            return;
        SetPressed(true);
        if (useRepeat && EnabledFlag)
            repeatRoutine = Run(RepeatClick());
    }

    public void OnReleaseTrigger()
    {
        if (IgnoresTouches)
            return;
        SetPressed(false);
        releasedAni?.Play();
    }

    public void OnDragStart()
    {
        if (releaseWhenDragStart)
            OnReleaseTrigger();
    }

    public void OnClickTrigger()
    {
        if (!IgnoresTouches)
            onClickEvent.Run(this);
    }

    protected override void Created()
    {
        var trigger = Object.GetOrAdd<Trigger>();
        trigger.Pressed.Add(OnPressTrigger);
        trigger.Released.Add(OnReleaseTrigger);
        trigger.DraggedOut.Add(OnReleaseTrigger);
        trigger.Clicked.Add(OnClickTrigger);
        trigger.DragStarted.Add(OnDragStart);
        UpdateState();
    }

    void SetPressed(bool value)
    {
        if (value != isPressed)
            ScalePlate(value);
        isPressed = value;
        repeatRoutine?.Stop();
        repeatRoutine = null;
        UpdateState();
    }

    /// <summary>
    /// Repeats the click at ever shorter intervals. They are in real time, so that the speed of the game has no effect.
    /// </summary>
    IEnumerator<object?> RepeatClick()
    {
        yield return Wait.RealSeconds(initialRepeatInterval);
        for (double interval = initialRepeatInterval; ; interval = Math.Max(interval / 2, minimumRepeatInterval))
        {
            OnClickTrigger();
            yield return Wait.RealSeconds(interval);
        }
    }

    void UpdateState()
    {
        var state = CurrentState;
        bool isOverlapped = overlapPressed && state == State.Pressed && EnabledFlag;
        EnabledObject?.Active = state == State.Enabled || isOverlapped;
        PressedObject?.Active = state == State.Pressed;
        DisabledObject?.Active = state == State.Disabled;
        LockedObject?.Active = state == State.Locked;
        ApplyStyle(state);
    }
}
