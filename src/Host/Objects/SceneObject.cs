namespace Orrik.Host;

/// <summary>
/// A node of the scene: a name, a place in the tree, a pose, a switch, and the components that give it life.
/// It comes to life when it enters the living tree, and never answers again once it is destroyed.
/// </summary>
public sealed partial class SceneObject
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    SceneObject? parent;
    bool active = true;
    bool built;
    bool on; // its components have been told that it is active

    public SceneObject(string name = "") => Name = name;

    /// <summary>The top of the living tree.</summary>
    public static SceneObject Root { get; private set; } = NewRoot();

    public string Name { get; set; }

    /// <summary>False from the moment of destruction on.</summary>
    public bool Alive { get; private set; } = true;

    /// <summary>Whether it survives a restart, with all that stands below it.</summary>
    public bool Stays { get; set; }

    /// <summary>No camera draws it or what stands below it, though all of that lives on.</summary>
    public bool Unseen { get; set; }

    /// <summary>The template it came from, if any.</summary>
    public Template? Template { get; internal set; }

    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;

    /// <summary>Its own switch.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value)
                return;
            active = value;
            if (value)
                SwitchOn();
            else
                SwitchOff();
            if (parent != null)
                Layouts.ChildrenChanged(parent);
        }
    }

    /// <summary>Whether it and all above it are switched on, in the living tree.</summary>
    public bool ActiveInTree
    {
        get
        {
            for (var at = this; at is { Alive: true, active: true, built: true }; at = at.parent)
                if (at.on)
                    return true;
            return false;
        }
    }

    /// <summary>
    /// What it stands below; null only before it enters a tree and after its destruction. Setting null moves it to the
    /// top.
    /// </summary>
    public SceneObject? Parent
    {
        get => parent;
        set => SetParent(value);
    }

    /// <summary>Its number among its siblings; a higher one is drawn later.</summary>
    public int Index
    {
        get => parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (parent == null)
                return;
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            Layouts.ChildrenChanged(parent);
        }
    }

    /// <summary>The camera that looks at this very object.</summary>
    internal Camera? SeenBy { get; set; }

    /// <summary>How many objects stand above it.</summary>
    internal int Depth => parent == null ? 0 : parent.Depth + 1;

    /// <summary>Names from the top down, as the log writes them.</summary>
    public string Path => parent == null || parent == Root ? Name : parent.Path + "/" + Name;

    public override string ToString() => Path;

    public void SetParent(SceneObject? value, NewPose pose = NewPose.KeepLocal)
    {
        value ??= Root;
        if (!Alive)
            throw new InvalidOperationException($"'{Name}' is destroyed and can't move.");
        if (!value.Alive)
            throw new InvalidOperationException($"'{value.Name}' is destroyed and takes no child.");
        if (value.IsBelow(this))
            throw new ArgumentException($"'{Name}' can't stand below itself.");
        if (value == parent)
        {
            if (pose == NewPose.Reset)
                ResetPose();
            return;
        }

        var world = pose == NewPose.KeepWorld ? (WorldPosition, WorldRotation, WorldScale) : default;
        Unlink();
        parent = value;
        value.children.Add(this);
        Layouts.ChildrenChanged(value);
        MovePose();
        if (pose == NewPose.Reset)
            ResetPose();
        if (pose == NewPose.KeepWorld)
            (WorldPosition, WorldRotation, WorldScale) = world;

        if (value.built)
            Live();
    }

    /// <summary>Puts children below this object, in order.</summary>
    public SceneObject With(params ReadOnlySpan<Component> parts)
    {
        foreach (var part in parts)
            part.Object.Parent = this;
        return this;
    }

    public bool IsBelow(SceneObject other)
    {
        for (var at = this; at != null; at = at.parent)
            if (at == other)
                return true;
        return false;
    }

    /// <summary>Adds a component; on a living object it is built and created inside this call.</summary>
    public T Add<T>()
        where T : Component, new() => (T)Add(typeof(T));

    public Component Add(Type type)
    {
        if (!Alive)
            throw new InvalidOperationException($"'{Name}' is destroyed and takes no {type.Name}.");
        var component = Component.New(type, this);
        if (!built)
            return component;
        try
        {
            component.RunBuild();
        }
        catch
        {
            component.Destroy();
            throw;
        }
        component.RunCreated();
        if (on)
            component.TurnOn();
        return component;
    }

    internal void Hold(Component component) => components.Add(component);

    internal void LetGo(Component component) => components.Remove(component);

    /// <summary>
    /// Called when it enters a living parent: the first time it is built, then it follows the parent's switch.
    /// </summary>
    void Live()
    {
        try
        {
            BuildTree();
        }
        catch
        {
            DestroyNow();
            throw;
        }
        if (parent!.on)
            SwitchOn();
        else
            SwitchOff();
    }

    void BuildTree()
    {
        if (built)
            return;
        built = true;
        for (int i = 0; i < components.Count; i++)
            components[i].RunBuild();
        for (int i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (child.built)
                continue;
            child.BuildTree();
            if (i >= children.Count || children[i] != child)
                i = -1;
        }
        for (int i = 0; i < components.Count; i++)
            components[i].RunCreated();
    }

    void SwitchOn()
    {
        if (on || !active || !Alive || !built || parent is not { on: true })
            return;
        on = true;
        // A notice may change the children: then look through them again.
        for (int i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (!child.active || child.on)
                continue;
            child.SwitchOn();
            if (i >= children.Count || children[i] != child)
                i = -1;
        }
        for (int i = 0; i < components.Count && on; i++)
            components[i].TurnOn();
    }

    void SwitchOff()
    {
        if (!on)
            return;
        on = false;
        for (int i = 0; i < components.Count && !on; i++)
            components[i].TurnOff(objectGoes: true);
        for (int i = 0; i < children.Count && !on; i++)
        {
            var child = children[i];
            if (!child.on)
                continue;
            child.SwitchOff();
            if (i >= children.Count || children[i] != child)
                i = -1;
        }
    }

    void Unlink()
    {
        if (parent == null)
            return;
        parent.children.Remove(this);
        Layouts.ChildrenChanged(parent);
    }

    static SceneObject NewRoot() =>
        new("Root")
        {
            built = true,
            on = true,
            Stays = true,
        };
}

/// <summary>What becomes of an object's pose when it gets a new parent.</summary>
public enum NewPose
{
    KeepLocal,
    KeepWorld,

    /// <summary>Position 0, scale 1, no rotation.</summary>
    Reset,
}
