namespace Orrik.Host;

/// <summary>
/// A group of toggles of which at most one is on. The player can't switch that one off unless <see cref="AllowNone"/>
/// is set.
/// </summary>
public sealed class ToggleGroup
{
    /// <summary>Whether the player can switch all toggles off.</summary>
    public bool AllowNone { get; set; }

    /// <summary>The toggle that is on, or null.</summary>
    public Toggle? Selected
    {
        get => field is { IsAlive: true } ? field : null;
        internal set;
    }
}

/// <summary>
/// A switch that a click on its object turns on or off. The layout provides the objects that are visible in each state.
/// </summary>
public class Toggle : Component
{
    bool isOn;
    bool notifyAtStart;

    /// <summary>
    /// The toggle whose handlers are currently running, for handlers that several toggles share. Otherwise null.
    /// </summary>
    public static Toggle? Current { get; private set; }

    /// <summary>Raised when the value has changed, unless it was set without notification.</summary>
    public HandlerList Changed { get; } = new();

    public ToggleGroup? Group
    {
        get;
        set
        {
            field = value;
            if (isOn)
                value?.Selected = this;
        }
    }

    /// <summary>Objects that are only active while the toggle is on.</summary>
    public List<SceneObject> ActiveWhenOn { get; } = [];

    /// <summary>Objects that are only active while the toggle is off.</summary>
    public List<SceneObject> ActiveWhenOff { get; } = [];

    /// <summary>
    /// Whether the toggle is on. If it is switched on before the component has started, the handlers of
    /// <see cref="Changed"/> are called when it starts.
    /// </summary>
    public bool Value
    {
        get => isOn;
        set => Set(value);
    }

    /// <summary>Switches the toggle on or off.</summary>
    /// <param name="notify">Whether to call the handlers of <see cref="Changed"/>.</param>
    public void Set(bool value, bool notify = true)
    {
        if (!HasStarted)
            notifyAtStart = value && notify;
        if (isOn == value)
            return;
        if (Group != null && value)
        {
            Group.Selected?.Set(false, notify);
            Group.Selected = this;
        }
        else if (Group?.Selected == this)
        {
            Group.Selected = null;
        }
        isOn = value;
        UpdateObjects();
        if (notify && HasStarted)
            NotifyChanged();
    }

    /// <summary>Updates which objects are active. Call this after changing the lists of objects.</summary>
    public void UpdateObjects()
    {
        foreach (var sceneObject in ActiveWhenOn)
            sceneObject.Active = isOn;
        foreach (var sceneObject in ActiveWhenOff)
            sceneObject.Active = !isOn;
    }

    protected override void Created()
    {
        Object.GetOrAdd<Trigger>().Clicked.Add(Click);
        UpdateObjects();
    }

    protected override void Started()
    {
        if (notifyAtStart)
            NotifyChanged();
    }

    void Click()
    {
        if (!isOn || Group is null or { AllowNone: true })
            Value = !isOn;
    }

    void NotifyChanged()
    {
        var previous = Current;
        Current = this;
        Changed.Run(this);
        Current = previous;
    }
}
