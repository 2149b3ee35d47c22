namespace Orrik.Host;

/// <summary>Of its toggles at most one is on; the player can't switch that one off unless none is allowed.</summary>
public sealed class ToggleGroup
{
    public bool MayBeNone { get; set; }

    /// <summary>The one that is on.</summary>
    public Toggle? Chosen
    {
        get => field is { Alive: true } ? field : null;
        internal set;
    }
}

/// <summary>On or off, changed by a click on its object. The layout names what it shows in either state.</summary>
public class Toggle : Component
{
    bool state;
    bool tellsAtStart;

    /// <summary>The one whose handlers are running; a handler shared by several sees which one fired.</summary>
    public static Toggle? Current { get; private set; }

    public HandlerList Changed { get; } = new();

    public ToggleGroup? Group
    {
        get;
        set
        {
            field = value;
            if (state)
                value?.Chosen = this;
        }
    }

    /// <summary>Objects that are only there while it is on, or off.</summary>
    public List<SceneObject> ShownOn { get; } = [];
    public List<SceneObject> ShownOff { get; } = [];

    /// <summary>Setting it tells of a change; before the start that is put off until then.</summary>
    public bool Value
    {
        get => state;
        set => Set(value);
    }

    public void Set(bool value, bool tell = true)
    {
        if (!HasStarted)
            tellsAtStart = value && tell;
        if (state == value)
            return;
        if (Group != null && value)
        {
            Group.Chosen?.Set(false, tell);
            Group.Chosen = this;
        }
        else if (Group?.Chosen == this)
        {
            Group.Chosen = null;
        }
        state = value;
        Show();
        if (tell && HasStarted)
            Tell();
    }

    /// <summary>Shows its state anew, after the lists of objects have changed.</summary>
    public void Show()
    {
        foreach (var thing in ShownOn)
            thing.Active = state;
        foreach (var thing in ShownOff)
            thing.Active = !state;
    }

    protected override void Created()
    {
        Object.Need<Trigger>().Clicked.Add(Click);
        Show();
    }

    protected override void Started()
    {
        if (tellsAtStart)
            Tell();
    }

    void Click()
    {
        if (!state || Group is null or { MayBeNone: true })
            Value = !state;
    }

    void Tell()
    {
        var before = Current;
        Current = this;
        Changed.Run(this);
        Current = before;
    }
}
