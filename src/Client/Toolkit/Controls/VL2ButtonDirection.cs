using Orrik.Host;

namespace Velmora;

/// <summary>
/// The game's button. It shows one of four states, repeats its click while it is held if it should, and ignores touches
/// while it is disabled or locked. Its look comes from the theme, or from objects that the layout names for its states.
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

    /// <summary>Objects that are only there in their state.</summary>
    public SceneObject? EnabledObject { get; set; }
    public SceneObject? PressedObject { get; set; }
    public SceneObject? DisabledObject { get; set; }
    public SceneObject? LockedObject { get; set; }

    /// <summary>Its first clip plays whenever the button is let go.</summary>
    public AnimationPlayer? releasedAni { get; set; }

    public bool EnabledFlag { get; private set; } = true;
    public bool LockedFlag { get; private set; }

    /// <summary>A drag that starts on the button lets it go.</summary>
    public bool releaseWhenDragStart { get; set; }

    /// <summary>Off, a disabled button still takes clicks: to tell why it is disabled.</summary>
    public bool BlockClickTriggerWhenDisabled { get; set; } = true;

    public bool useRepeat { get; set; }

    /// <summary>The enabled look stays visible below the pressed one.</summary>
    public bool overlapPressed { get; set; }

    public HandlerList onClickEvent { get; } = new();

    /// <summary>The short word for it in layouts.</summary>
    public HandlerList Clicked => onClickEvent;

    State CurrentState =>
        LockedFlag ? State.Locked
        : isPressed ? State.Pressed
        : EnabledFlag ? State.Enabled
        : State.Disabled;
    bool IgnoresTouches => LockedFlag || BlockClickTriggerWhenDisabled && !EnabledFlag;

    /// <summary>Enables or disables it; either way it is no longer locked.</summary>
    public void SetEnabled(bool value)
    {
        (EnabledFlag, LockedFlag) = (value, false);
        SetPressed(false);
    }

    /// <summary>Until the next <see cref="SetEnabled"/>.</summary>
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
        isPressed = value;
        repeatRoutine?.Stop();
        repeatRoutine = null;
        UpdateState();
    }

    /// <summary>Ever faster, whatever the game's time does.</summary>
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
        EnabledObject?.Active = state == State.Enabled || overlapPressed && state == State.Pressed && EnabledFlag;
        PressedObject?.Active = state == State.Pressed;
        DisabledObject?.Active = state == State.Disabled;
        LockedObject?.Active = state == State.Locked;
        ApplyStyle(state);
    }
}
