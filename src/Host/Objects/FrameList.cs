namespace Orrik.Host;

/// <summary>
/// The components that receive one of the per-frame callbacks, in the order in which they were turned on.
/// </summary>
sealed class FrameList(Callback callback)
{
    public static readonly FrameList Starting = new(Callback.Started);
    public static readonly FrameList Frames = new(Callback.Frame);
    public static readonly FrameList LateFrames = new(Callback.LateFrame);

    readonly List<Component> components = [];

    /// <summary>Adds a component to each list whose callback it needs.</summary>
    public static void AddToAll(Component component, OverriddenCallbacks callbacks)
    {
        if (!component.HasStarted)
            Starting.Add(component);
        if (callbacks.Has(Callback.Frame))
            Frames.Add(component);
        if (callbacks.Has(Callback.LateFrame))
            LateFrames.Add(component);
    }

    /// <summary>
    /// Calls <see cref="Component.Started"/> of all components that were created in an earlier frame and are on,
    /// children before their parents.
    /// </summary>
    public void Start()
    {
        if (components.Count == 0)
            return;
        var ready = components
            .Where(static component => component.IsOn && component.CreatedInFrame < Clock.FrameCount)
            .OrderByDescending(static component => component.Object.Depth)
            .ToArray();
        foreach (var component in ready)
            if (component is { IsOn: true, IsAlive: true })
                component.RunStarted();
        RemoveAllExcept(static component => component is { IsOn: true, HasStarted: false });
    }

    /// <summary>Calls the callback of all components that have been started.</summary>
    public void Run()
    {
        int count = components.Count; // Components that are added meanwhile wait for the next frame.
        for (int i = 0; i < count; i++)
            if (components[i] is { IsOn: true, HasStarted: true, IsAlive: true } component)
                component.InvokeCallback(callback);
        RemoveAllExcept(static component => component.IsOn);
    }

    public void Clear() => RemoveAllExcept(static _ => false);

    void Add(Component component)
    {
        if ((component.ListedIn & callback) != 0)
            return;
        component.ListedIn |= callback;
        components.Add(component);
    }

    /// <summary>
    /// Removes all components that don't meet a condition. Components that are off leave the lists until they are
    /// turned on again, so that they cost nothing.
    /// </summary>
    void RemoveAllExcept(Predicate<Component> isKept)
    {
        int count = 0;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (isKept(component))
                components[count++] = component;
            else
                component.ListedIn &= ~callback;
        }
        components.RemoveRange(count, components.Count - count);
    }
}
