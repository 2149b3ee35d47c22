namespace Orrik.Host;

/// <summary>Of its toggles at most one is on; the player can't switch that one off unless none is allowed.</summary>
public sealed class ToggleGroup
{
    public bool AllowNone { get; set; }

    /// <summary>The one that is on.</summary>
    public Toggle? Selected
    {
        get => field is { IsAlive: true } ? field : null;
        internal set;
    }
}

/// <summary>On or off, changed by a click on its object. The layout names what it shows in either state.</summary>
public class Toggle : Component
{
    bool isOn;
    bool notifyAtStart;

    /// <summary>The one whose handlers are running; a handler shared by several sees which one fired.</summary>
    public static Toggle? Current { get; private set; }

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

    /// <summary>Objects that are only there while it is on, or off.</summary>
    public List<SceneObject> ActiveWhenOn { get; } = [];
    public List<SceneObject> ActiveWhenOff { get; } = [];

    /// <summary>Setting it tells of a change; before the start that is put off until then.</summary>
    public bool Value
    {
        get => isOn;
        set => Set(value);
    }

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

    /// <summary>Shows its state anew, after the lists of objects have changed.</summary>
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
