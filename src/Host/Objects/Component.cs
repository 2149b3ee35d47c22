using System.Reflection;

namespace Orrik.Host;

/// <summary>
/// Base class of everything that gives a <see cref="SceneObject"/> its behavior. Derived classes override the
/// callbacks that they need. A component is built and created when its object enters the scene. <c>new Label()</c> also
/// creates an object for the component, <c>sceneObject.Add&lt;Label&gt;()</c> adds the component to an existing one.
/// </summary>
public abstract class Component
{
    const BindingFlags AnyConstructor =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.DoNotWrapExceptions;

    /// <summary>
    /// The component type that <see cref="Create"/> is creating, and the object that the new component belongs to.
    /// </summary>
    [ThreadStatic]
    static (Type Type, SceneObject Object)? pendingCreation;

    readonly OverriddenCallbacks callbacks;
    List<Routine>? routines;
    List<IDisposable>? ownedObjects;
    bool isEnabled = true;
    bool isBuilt;
    bool isCreated;
    bool isOn;
    bool isDestroyed;

    protected Component()
    {
        // The field initializers of a component run before this constructor and may create other components.
        if (pendingCreation is var (type, owner) && type == GetType())
        {
            Object = owner;
            pendingCreation = null;
        }
        else
            Object = new SceneObject(GetType().Name);
        callbacks = OverriddenCallbacks.Get(GetType());
        Object.AttachComponent(this);
    }

    /// <summary>The object that this component belongs to.</summary>
    public SceneObject Object { get; }

    /// <summary>Whether neither the component nor its object has been destroyed.</summary>
    public bool IsAlive => !isDestroyed && Object.IsAlive;

    /// <summary>
    /// Whether the component is enabled. A disabled component gets no per-frame callbacks, but its routines continue.
    /// </summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value)
                return;
            isEnabled = value;
            if (value && Object.ActiveInHierarchy)
                TurnOn();
            else
                TurnOff(isObjectOff: false);
        }
    }

    /// <summary>Whether the component is enabled and its object is active in the scene.</summary>
    public bool IsOn => isOn;

    /// <summary>Whether <see cref="Started"/> has been called.</summary>
    public bool HasStarted { get; private set; }

    internal long CreatedInFrame { get; private set; }

    /// <summary>The callbacks whose <see cref="FrameList"/> currently contains this component.</summary>
    internal Callback ListedIn { get; set; }

    /// <summary>
    /// Called once, before <see cref="Created"/>, to create the objects below this one. An exception is passed on to
    /// the code that added the component or its object to the scene.
    /// </summary>
    protected virtual void Build() { }

    /// <summary>
    /// Called once, as soon as the object has entered the scene, even if the object is inactive. Children are called
    /// before their parents.
    /// </summary>
    protected virtual void Created() { }

    /// <summary>
    /// Called once, in the first frame after the creation in which <see cref="IsOn"/> is true. Children are called
    /// before their parents.
    /// </summary>
    protected virtual void Started() { }

    /// <summary>Called each time <see cref="IsOn"/> becomes true.</summary>
    protected virtual void Enabled() { }

    /// <summary>Called each time <see cref="IsOn"/> becomes false, also before the component is destroyed.</summary>
    protected virtual void Disabled() { }

    /// <summary>Called in every frame while <see cref="IsOn"/> is true, but not before <see cref="Started"/>.</summary>
    protected virtual void Frame() { }

    /// <summary>
    /// Called like <see cref="Frame"/>, but after the routines and animations and before the layout and drawing.
    /// </summary>
    protected virtual void LateFrame() { }

    /// <summary>Called once, when the component or its object is destroyed.</summary>
    protected virtual void Destroyed() { }

    /// <summary>
    /// Starts a routine that is stopped when this object is deactivated or destroyed. Its first steps run inside this
    /// call.
    /// </summary>
    public Routine Run(IEnumerator<object?> steps) => Routine.Start(steps, this);

    /// <summary>Stops all running routines of this component.</summary>
    public void StopRoutines()
    {
        if (routines == null)
            return;
        while (routines.Count > 0)
        {
            var routine = routines[^1];
            // If the routine itself called this method, it ends only after this call, so remove it here.
            RemoveRoutine(routine);
            routine.Stop();
        }
    }

    /// <summary>
    /// Disposes of an object when this component's object is deactivated or destroyed, unless <see cref="Disown"/> is
    /// called before.
    /// </summary>
    public T Own<T>(T disposable)
        where T : IDisposable
    {
        (ownedObjects ??= []).Add(disposable);
        return disposable;
    }

    /// <summary>Undoes <see cref="Own{T}"/>: this component no longer disposes of the object.</summary>
    public void Disown(IDisposable disposable) => ownedObjects?.Remove(disposable);

    /// <summary>Destroys only this component and removes it from its object, inside this call.</summary>
    public void Destroy()
    {
        if (!IsAlive)
            return;
        TurnOff(isObjectOff: true);
        RunDestroyed();
        Object.DetachComponent(this);
    }

    public override string ToString() => $"{Object.Path} ({GetType().Name})";

    /// <summary>Creates a component for an existing object.</summary>
    internal static Component Create(Type type, SceneObject sceneObject)
    {
        var previous = pendingCreation; // Set if a field initializer of another component is creating this one.
        pendingCreation = (type, sceneObject);
        try
        {
            return (Component)Activator.CreateInstance(type, AnyConstructor, binder: null, args: null, culture: null)!;
        }
        finally
        {
            pendingCreation = previous;
        }
    }

    internal void RunBuild()
    {
        if (isBuilt)
            return; // A callback of another component added this one, which has already built it.
        isBuilt = true;
        Build();
    }

    internal void RunCreated()
    {
        if (isCreated || isDestroyed)
            return;
        isCreated = true;
        CreatedInFrame = Clock.FrameCount;
        InvokeCallback(Callback.Created);
    }

    internal void TurnOn()
    {
        if (isOn || !isCreated || !isEnabled || !IsAlive)
            return;
        isOn = true;
        FrameList.AddToAll(this, callbacks);
        InvokeCallback(Callback.Enabled);
    }

    /// <summary>Ends the per-frame callbacks.</summary>
    /// <param name="isObjectOff">
    /// Whether the object is deactivated or destroyed. If so, routines are stopped and owned objects disposed of.
    /// </param>
    internal void TurnOff(bool isObjectOff)
    {
        bool wasOn = isOn;
        isOn = false;
        if (isObjectOff)
        {
            StopRoutines();
            DisposeOwned();
        }
        // Stopping a routine may have turned the component on again.
        if (wasOn && !isOn)
            InvokeCallback(Callback.Disabled);
    }

    internal void RunStarted()
    {
        HasStarted = true;
        InvokeCallback(Callback.Started);
    }

    internal void RunDestroyed()
    {
        isDestroyed = true;
        if (!isCreated)
            return;
        isCreated = false;
        StopRoutines();
        DisposeOwned();
        InvokeCallback(Callback.Destroyed);
    }

    internal void AddRoutine(Routine routine) => (routines ??= []).Add(routine);

    internal void RemoveRoutine(Routine routine) => routines?.Remove(routine);

    /// <summary>Calls a callback if the class overrides it. An exception is logged and not passed on.</summary>
    internal void InvokeCallback(Callback callback)
    {
        if (!callbacks.Has(callback))
            return;
        try
        {
            // csharpier-ignore
            switch (callback)
            {
                case Callback.Created: Created(); break;
                case Callback.Started: Started(); break;
                case Callback.Enabled: Enabled(); break;
                case Callback.Disabled: Disabled(); break;
                case Callback.Frame: Frame(); break;
                case Callback.LateFrame: LateFrame(); break;
                case Callback.Destroyed: Destroyed(); break;
            }
        }
        catch (Exception error)
        {
            Log.Error(error, $"{this}, {callback}");
        }
    }

    void DisposeOwned()
    {
        while (ownedObjects is { Count: > 0 })
        {
            var disposable = ownedObjects[^1];
            ownedObjects.RemoveAt(ownedObjects.Count - 1);
            Log.TryRun(disposable.Dispose, $"{this}, disposing of {disposable.GetType().Name}");
        }
    }
}
