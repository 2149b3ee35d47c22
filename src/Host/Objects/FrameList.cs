namespace Orrik.Host;

/// <summary>
/// The components that are told of one step of each frame, in the order in which they were turned on.
/// </summary>
sealed class FrameList(Notice notice)
{
    public static readonly FrameList Starting = new(Notice.Started);
    public static readonly FrameList Frames = new(Notice.Frame);
    public static readonly FrameList LateFrames = new(Notice.LateFrame);

    readonly List<Component> members = [];

    public static void AddToAll(Component component, Notices notices)
    {
        if (!component.HasStarted)
            Starting.Add(component);
        if (notices.Has(Notice.Frame))
            Frames.Add(component);
        if (notices.Has(Notice.LateFrame))
            LateFrames.Add(component);
    }

    /// <summary>Starts what was created in an earlier frame and is on; children before their parents.</summary>
    public void Start()
    {
        if (members.Count == 0)
            return;
        var ready = members
            .Where(static component => component.IsOn && component.CreatedInFrame < Clock.FrameCount)
            .OrderByDescending(static component => component.Object.Depth)
            .ToArray();
        foreach (var component in ready)
            if (component is { IsOn: true, Alive: true })
                component.RunStarted();
        Keep(static component => component is { IsOn: true, HasStarted: false });
    }

    public void Run()
    {
        int count = members.Count; // those who join now wait for the next frame
        for (int i = 0; i < count; i++)
            if (members[i] is { IsOn: true, HasStarted: true, Alive: true } component)
                component.Guard(notice);
        Keep(static component => component.IsOn);
    }

    public void Clear() => Keep(static _ => false);

    void Add(Component component)
    {
        if ((component.Listed & notice) != 0)
            return;
        component.Listed |= notice;
        members.Add(component);
    }

    /// <summary>What is off leaves the list and comes back when it is turned on: idle objects cost nothing.</summary>
    void Keep(Predicate<Component> wanted)
    {
        int kept = 0;
        for (int i = 0; i < members.Count; i++)
        {
            var component = members[i];
            if (wanted(component))
                members[kept++] = component;
            else
                component.Listed &= ~notice;
        }
        members.RemoveRange(kept, members.Count - kept);
    }
}
