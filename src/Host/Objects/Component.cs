using System.Reflection;

namespace Orrik.Host;

/// <summary>
/// What an object does. A component overrides the notices it needs; it is built and created when its object enters the
/// living tree. <c>new Label()</c> makes an object of its own, <c>object.Add&lt;Label&gt;()</c> joins an existing one.
/// </summary>
public abstract class Component
{
    [ThreadStatic]
    static (Type Type, SceneObject Object)? pendingCreation;

    readonly OverriddenCallbacks callbacks;
    List<Routine>? routines;
    List<IDisposable>? ownedObjects;
    bool isEnabled = true;
    bool isBuilt;
    bool isCreated;
    bool isOn;

    protected Component()
    {
        // A component may make others in its field initializers, which run before this.
        if (pendingCreation is var (type, owner) && type == GetType())
            (Object, pendingCreation) = (owner, null);
        else
            Object = new SceneObject(GetType().Name);
        callbacks = OverriddenCallbacks.Get(GetType());
        Object.AttachComponent(this);
    }

    public SceneObject Object { get; }

    public bool IsAlive
    {
        get => field && Object.IsAlive;
        private set;
    } = true;

    /// <summary>Its own switch: off, it gets no frames, but its routines go on.</summary>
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

    /// <summary>Whether it lives, is switched on, and so is everything above it.</summary>
    public bool IsOn => isOn;

    /// <summary>Whether its <see cref="Started"/> has run.</summary>
    public bool HasStarted { get; private set; }

    internal long CreatedInFrame { get; private set; }

    /// <summary>The frame lists that hold it.</summary>
    internal Callback ListedIn { get; set; }

    /// <summary>Puts together what stands below the object. An error reaches whoever asked for the object.</summary>
    protected virtual void Build() { }

    /// <summary>Once, inside the instantiation, also on an inactive object; children first.</summary>
    protected virtual void Created() { }

    /// <summary>Once, in a frame after the creation, as soon as it is on; children first.</summary>
    protected virtual void Started() { }

    protected virtual void Enabled() { }

    protected virtual void Disabled() { }

    /// <summary>Every frame while it is on, after <see cref="Started"/>.</summary>
    protected virtual void Frame() { }

    /// <summary>Every frame after routines and clips, before the layout and the drawing.</summary>
    protected virtual void LateFrame() { }

    protected virtual void Destroyed() { }

    /// <summary>Starts a routine that ends with this object. Its first stretch runs inside the call.</summary>
    public Routine Run(IEnumerator<object?> steps) => Routine.Start(steps, this);

    public void StopRoutines()
    {
        if (routines == null)
            return;
        while (routines.Count > 0)
        {
            var routine = routines[^1];
            RemoveRoutine(routine); // the one that switches its object off ends only after this
            routine.Stop();
        }
    }

    /// <summary>Disposes of the thing when this object is switched off or goes, if nobody did before.</summary>
    public T Own<T>(T disposable)
        where T : IDisposable
    {
        (ownedObjects ??= []).Add(disposable);
        return disposable;
    }

    /// <summary>Somebody else has disposed of it.</summary>
    public void Disown(IDisposable disposable) => ownedObjects?.Remove(disposable);

    /// <summary>Takes this component alone off its object, inside this call.</summary>
    public void Destroy()
    {
        if (!IsAlive)
            return;
        TurnOff(isObjectOff: true);
        RunDestroyed();
        Object.DetachComponent(this);
    }

    public override string ToString() => $"{Object.Path} ({GetType().Name})";

    internal static Component Create(Type type, SceneObject sceneObject)
    {
        var previous = pendingCreation; // one whose field initializers ask for this one
        pendingCreation = (type, sceneObject);
        try
        {
            return (Component)
                Activator.CreateInstance(
                    type,
                    BindingFlags.Public
                        | BindingFlags.NonPublic
                        | BindingFlags.Instance
                        | BindingFlags.DoNotWrapExceptions,
                    null,
                    null,
                    null
                )!;
        }
        finally
        {
            pendingCreation = previous;
        }
    }

    internal void RunBuild()
    {
        if (isBuilt)
            return; // another component's notice added it, and with that it was built
        isBuilt = true;
        Build();
    }

    internal void RunCreated()
    {
        if (isCreated)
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

    internal void TurnOff(bool isObjectOff)
    {
        bool wasOn = isOn;
        isOn = false;
        if (isObjectOff)
        {
            StopRoutines();
            DisposeOwned();
        }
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
        if (!isCreated)
            return;
        isCreated = false;
        IsAlive = false;
        StopRoutines();
        DisposeOwned();
        InvokeCallback(Callback.Destroyed);
    }

    internal void AddRoutine(Routine routine) => (routines ??= []).Add(routine);

    internal void RemoveRoutine(Routine routine) => routines?.Remove(routine);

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
            Log.TryRun(disposable.Dispose, $"{this}, letting go of {disposable.GetType().Name}");
        }
    }
}
