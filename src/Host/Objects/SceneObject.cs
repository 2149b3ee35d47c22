namespace Orrik.Host;

/// <summary>
/// A node of the scene tree. Its <see cref="Component"/>s define what it looks like and does. They are built and
/// created when the object enters the scene, that is, when it gets a parent which belongs to the scene. A destroyed
/// object can't be used again.
/// </summary>
public sealed partial class SceneObject
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    SceneObject? parent;
    bool isActive = true;
    bool isBuilt;
    bool isOn; // Whether the components have been turned on.

    public SceneObject(string name = "") => Name = name;

    /// <summary>The root of the scene. Only objects below it take part in frames, layout and drawing.</summary>
    public static SceneObject Root { get; private set; } = CreateRoot();

    public string Name { get; set; }

    /// <summary>False as soon as the object has been destroyed.</summary>
    public bool IsAlive { get; private set; } = true;

    /// <summary>Whether the object, with all objects below it, is kept when the game restarts.</summary>
    public bool SurvivesRestart { get; set; }

    /// <summary>Whether cameras skip this object and all objects below it. Their components keep running.</summary>
    public bool IsHidden { get; set; }

    /// <summary>The template that the object was created from, if any.</summary>
    public Template? Template { get; internal set; }

    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;

    /// <summary>
    /// Whether the object itself is active. It only takes part in the scene if all its ancestors are active, too: see
    /// <see cref="ActiveInHierarchy"/>.
    /// </summary>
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
                Layouts.OnChildrenChanged(parent);
        }
    }

    /// <summary>Whether the object belongs to the scene and is active together with all its ancestors.</summary>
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
    /// The parent. Null before the object has entered a tree and after it has been destroyed. Setting null moves the
    /// object directly below <see cref="Root"/>.
    /// </summary>
    public SceneObject? Parent
    {
        get => parent;
        set => SetParent(value);
    }

    /// <summary>The index among its siblings. Those with a higher index are drawn later, above the others.</summary>
    public int Index
    {
        get => parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (parent == null)
                return;
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            Layouts.OnChildrenChanged(parent);
        }
    }

    /// <summary>The camera whose content starts at this object, if any.</summary>
    internal Camera? ClaimingCamera { get; set; }

    /// <summary>The number of ancestors.</summary>
    internal int Depth => parent == null ? 0 : parent.Depth + 1;

    /// <summary>The names of the object and its ancestors, separated by slashes, as used in log messages.</summary>
    public string Path => parent == null || parent == Root ? Name : parent.Path + "/" + Name;

    public override string ToString() => Path;

    /// <summary>Moves the object below another parent, or directly below <see cref="Root"/> for null.</summary>
    /// <param name="pose">What happens to the position, rotation and scale.</param>
    public void SetParent(SceneObject? value, ReparentMode pose = ReparentMode.KeepLocal)
    {
        value ??= Root;
        if (!IsAlive)
            throw new InvalidOperationException($"'{Name}' is destroyed and can't move.");
        if (!value.IsAlive)
            throw new InvalidOperationException($"'{value.Name}' is destroyed and can't get children.");
        if (value.IsDescendantOf(this))
            throw new ArgumentException($"'{Name}' can't be moved below itself or one of its descendants.");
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
        Layouts.OnChildrenChanged(value);
        InvalidateWorldMatrix();
        if (pose == ReparentMode.Reset)
            ResetPose();
        if (pose == ReparentMode.KeepWorld)
            (WorldPosition, WorldRotation, WorldScale) = world;

        if (value.isBuilt)
            EnterScene();
    }

    /// <summary>Makes the objects of components children of this object, in order.</summary>
    public SceneObject With(params ReadOnlySpan<Component> parts)
    {
        foreach (var part in parts)
            part.Object.Parent = this;
        return this;
    }

    /// <summary>Whether the object lies below another object or is that object itself.</summary>
    public bool IsDescendantOf(SceneObject other)
    {
        for (var current = this; current != null; current = current.parent)
            if (current == other)
                return true;
        return false;
    }

    /// <summary>
    /// Creates a component and adds it to this object. If the object belongs to the scene, the component is built and
    /// created inside this call.
    /// </summary>
    public T Add<T>()
        where T : Component, new() => (T)Add(typeof(T));

    public Component Add(Type type)
    {
        if (!IsAlive)
            throw new InvalidOperationException($"'{Name}' is destroyed, so no {type.Name} can be added.");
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
    /// Called when the object gets a parent that belongs to the scene. Builds the object if this is the first time, and
    /// turns it on or off like the parent.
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
        ForEach(components, static component => component.RunBuild());
        ForEach(children, static child => child.BuildTree());
        ForEach(components, static component => component.RunCreated());
    }

    void Activate()
    {
        if (isOn || !isActive || !IsAlive || !isBuilt || parent is not { isOn: true })
            return;
        isOn = true;
        ForEach(children, static child => child.Activate());
        // A callback may have deactivated the object again.
        ForEach(
            components,
            static component =>
            {
                if (component.Object.isOn)
                    component.TurnOn();
            }
        );
    }

    void Deactivate()
    {
        if (!isOn)
            return;
        isOn = false;
        // A callback may have activated the object again.
        ForEach(
            components,
            static component =>
            {
                if (!component.Object.isOn)
                    component.TurnOff(isObjectOff: true);
            }
        );
        ForEach(
            children,
            static child =>
            {
                if (child.parent is { isOn: false })
                    child.Deactivate();
            }
        );
    }

    /// <summary>
    /// Calls an action for each item of a list. If a callback changes the list meanwhile, starts again with the first
    /// item, so the action must have no effect on items that it was called for before.
    /// </summary>
    static void ForEach<T>(List<T> items, Action<T> action)
        where T : class
    {
        for (int i = 0; i < items.Count; i++)
        {
            var item = items[i];
            action(item);
            if (i >= items.Count || items[i] != item)
                i = -1;
        }
    }

    void RemoveFromParent()
    {
        if (parent == null)
            return;
        parent.children.Remove(this);
        Layouts.OnChildrenChanged(parent);
    }

    static SceneObject CreateRoot() =>
        new("Root")
        {
            isBuilt = true,
            isOn = true,
            SurvivesRestart = true,
        };
}

/// <summary>What happens to the position, rotation and scale of an object when it gets a new parent.</summary>
public enum ReparentMode
{
    /// <summary>Keeps the values relative to the parent, so the object may move on the screen.</summary>
    KeepLocal,

    /// <summary>Keeps the values in world space, so the object stays where it is.</summary>
    KeepWorld,

    /// <summary>Sets the local position to 0 and the scale to 1, and removes the rotation.</summary>
    Reset,
}
