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
    bool isActive = true;
    bool isBuilt;
    bool isOn; // its components have been told that it is active

    public SceneObject(string name = "") => Name = name;

    /// <summary>The top of the living tree.</summary>
    public static SceneObject Root { get; private set; } = CreateRoot();

    public string Name { get; set; }

    /// <summary>False from the moment of destruction on.</summary>
    public bool IsAlive { get; private set; } = true;

    /// <summary>Whether it survives a restart, with all that stands below it.</summary>
    public bool SurvivesRestart { get; set; }

    /// <summary>No camera draws it or what stands below it, though all of that lives on.</summary>
    public bool IsHidden { get; set; }

    /// <summary>The template it came from, if any.</summary>
    public Template? Template { get; internal set; }

    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;

    /// <summary>Its own switch.</summary>
    public bool Active
    {
        get => isActive;
        set
        {
            if (isActive == value)
                return;
            isActive = value;
            if (value)
                Activate();
            else
                Deactivate();
            if (parent != null)
                Layouts.ChildrenChanged(parent);
        }
    }

    /// <summary>Whether it and all above it are switched on, in the living tree.</summary>
    public bool ActiveInHierarchy
    {
        get
        {
            for (var node = this; node is { IsAlive: true, isActive: true, isBuilt: true }; node = node.parent)
                if (node.isOn)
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
    internal Camera? ClaimingCamera { get; set; }

    /// <summary>How many objects stand above it.</summary>
    internal int Depth => parent == null ? 0 : parent.Depth + 1;

    /// <summary>Names from the top down, as the log writes them.</summary>
    public string Path => parent == null || parent == Root ? Name : parent.Path + "/" + Name;

    public override string ToString() => Path;

    public void SetParent(SceneObject? value, ReparentMode pose = ReparentMode.KeepLocal)
    {
        value ??= Root;
        if (!IsAlive)
            throw new InvalidOperationException($"'{Name}' is destroyed and can't move.");
        if (!value.IsAlive)
            throw new InvalidOperationException($"'{value.Name}' is destroyed and takes no child.");
        if (value.IsDescendantOf(this))
            throw new ArgumentException($"'{Name}' can't stand below itself.");
        if (value == parent)
        {
            if (pose == ReparentMode.Reset)
                ResetPose();
            return;
        }

        var world = pose == ReparentMode.KeepWorld ? (WorldPosition, WorldRotation, WorldScale) : default;
        RemoveFromParent();
        parent = value;
        value.children.Add(this);
        Layouts.ChildrenChanged(value);
        InvalidateWorldMatrix();
        if (pose == ReparentMode.Reset)
            ResetPose();
        if (pose == ReparentMode.KeepWorld)
            (WorldPosition, WorldRotation, WorldScale) = world;

        if (value.isBuilt)
            EnterScene();
    }

    /// <summary>Puts children below this object, in order.</summary>
    public SceneObject With(params ReadOnlySpan<Component> parts)
    {
        foreach (var part in parts)
            part.Object.Parent = this;
        return this;
    }

    public bool IsDescendantOf(SceneObject other)
    {
        for (var current = this; current != null; current = current.parent)
            if (current == other)
                return true;
        return false;
    }

    /// <summary>Adds a component; on a living object it is built and created inside this call.</summary>
    public T Add<T>()
        where T : Component, new() => (T)Add(typeof(T));

    public Component Add(Type type)
    {
        if (!IsAlive)
            throw new InvalidOperationException($"'{Name}' is destroyed and takes no {type.Name}.");
        var component = Component.Create(type, this);
        if (!isBuilt)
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
        if (isOn)
            component.TurnOn();
        return component;
    }

    internal void AttachComponent(Component component) => components.Add(component);

    internal void DetachComponent(Component component) => components.Remove(component);

    /// <summary>
    /// Called when it enters a living parent: the first time it is built, then it follows the parent's switch.
    /// </summary>
    void EnterScene()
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
        if (parent!.isOn)
            Activate();
        else
            Deactivate();
    }

    void BuildTree()
    {
        if (isBuilt)
            return;
        isBuilt = true;
        for (int i = 0; i < components.Count; i++)
            components[i].RunBuild();
        for (int i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (child.isBuilt)
                continue;
            child.BuildTree();
            if (i >= children.Count || children[i] != child)
                i = -1;
        }
        for (int i = 0; i < components.Count; i++)
            components[i].RunCreated();
    }

    void Activate()
    {
        if (isOn || !isActive || !IsAlive || !isBuilt || parent is not { isOn: true })
            return;
        isOn = true;
        // A notice may change the children: then look through them again.
        for (int i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (!child.isActive || child.isOn)
                continue;
            child.Activate();
            if (i >= children.Count || children[i] != child)
                i = -1;
        }
        for (int i = 0; i < components.Count && isOn; i++)
            components[i].TurnOn();
    }

    void Deactivate()
    {
        if (!isOn)
            return;
        isOn = false;
        for (int i = 0; i < components.Count && !isOn; i++)
            components[i].TurnOff(isObjectOff: true);
        for (int i = 0; i < children.Count && !isOn; i++)
        {
            var child = children[i];
            if (!child.isOn)
                continue;
            child.Deactivate();
            if (i >= children.Count || children[i] != child)
                i = -1;
        }
    }

    void RemoveFromParent()
    {
        if (parent == null)
            return;
        parent.children.Remove(this);
        Layouts.ChildrenChanged(parent);
    }

    static SceneObject CreateRoot() =>
        new("Root")
        {
            isBuilt = true,
            isOn = true,
            SurvivesRestart = true,
        };
}

/// <summary>What becomes of an object's pose when it gets a new parent.</summary>
public enum ReparentMode
{
    KeepLocal,
    KeepWorld,

    /// <summary>Position 0, scale 1, no rotation.</summary>
    Reset,
}
