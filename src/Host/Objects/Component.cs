using System.Reflection;

namespace Orrik.Host;

/// <summary>
/// What an object does. A component overrides the notices it needs; it is built and created when its object enters the
/// living tree. <c>new Label()</c> makes an object of its own, <c>object.Add&lt;Label&gt;()</c> joins an existing one.
/// </summary>
public abstract class Component
{
    [ThreadStatic]
    static (Type Type, SceneObject Object)? joining;

    readonly Notices notices;
    List<Routine>? routines;
    List<IDisposable>? owned;
    bool isEnabled = true;
    bool built;
    bool created;
    bool on;

    protected Component()
    {
        // A component may make others in its field initializers, which run before this.
        if (joining is var (type, thing) && type == GetType())
            (Object, joining) = (thing, null);
        else
            Object = new SceneObject(GetType().Name);
        notices = Notices.Of(GetType());
        Object.Hold(this);
    }

    public SceneObject Object { get; }

    public bool Alive
    {
        get => field && Object.Alive;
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
            if (value && Object.ActiveInTree)
                TurnOn();
            else
                TurnOff(objectGoes: false);
        }
    }

    /// <summary>Whether it lives, is switched on, and so is everything above it.</summary>
    public bool IsOn => on;

    /// <summary>Whether its <see cref="Started"/> has run.</summary>
    public bool HasStarted { get; private set; }

    internal long CreatedInFrame { get; private set; }

    /// <summary>The frame lists that hold it.</summary>
    internal Notice Listed { get; set; }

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
            Leave(routine); // the one that switches its object off ends only after this
            routine.Stop();
        }
    }

    /// <summary>Disposes of the thing when this object is switched off or goes, if nobody did before.</summary>
    public T Own<T>(T thing)
        where T : IDisposable
    {
        (owned ??= []).Add(thing);
        return thing;
    }

    /// <summary>Somebody else has disposed of it.</summary>
    public void Disown(IDisposable thing) => owned?.Remove(thing);

    /// <summary>Takes this component alone off its object, inside this call.</summary>
    public void Destroy()
    {
        if (!Alive)
            return;
        TurnOff(objectGoes: true);
        RunDestroyed();
        Object.LetGo(this);
    }

    public override string ToString() => $"{Object.Path} ({GetType().Name})";

    internal static Component New(Type type, SceneObject on)
    {
        var outer = joining; // one whose field initializers ask for this one
        joining = (type, on);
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
            joining = outer;
        }
    }

    internal void RunBuild()
    {
        if (built)
            return; // another component's notice added it, and with that it was built
        built = true;
        Build();
    }

    internal void RunCreated()
    {
        if (created)
            return;
        created = true;
        CreatedInFrame = Clock.FrameCount;
        Guard(Notice.Created);
    }

    internal void TurnOn()
    {
        if (on || !created || !isEnabled || !Alive)
            return;
        on = true;
        FrameList.AddToAll(this, notices);
        Guard(Notice.Enabled);
    }

    internal void TurnOff(bool objectGoes)
    {
        bool wasOn = on;
        on = false;
        if (objectGoes)
        {
            StopRoutines();
            DisposeOwned();
        }
        if (wasOn && !on)
            Guard(Notice.Disabled);
    }

    internal void RunStarted()
    {
        HasStarted = true;
        Guard(Notice.Started);
    }

    internal void RunDestroyed()
    {
        if (!created)
            return;
        created = false;
        Alive = false;
        StopRoutines();
        DisposeOwned();
        Guard(Notice.Destroyed);
    }

    internal void Join(Routine routine) => (routines ??= []).Add(routine);

    internal void Leave(Routine routine) => routines?.Remove(routine);

    internal void Guard(Notice notice)
    {
        if (!notices.Has(notice))
            return;
        try
        {
            // csharpier-ignore
            switch (notice)
            {
                case Notice.Created: Created(); break;
                case Notice.Started: Started(); break;
                case Notice.Enabled: Enabled(); break;
                case Notice.Disabled: Disabled(); break;
                case Notice.Frame: Frame(); break;
                case Notice.LateFrame: LateFrame(); break;
                case Notice.Destroyed: Destroyed(); break;
            }
        }
        catch (Exception error)
        {
            Log.Error(error, $"{this}, {notice}");
        }
    }

    void DisposeOwned()
    {
        while (owned is { Count: > 0 })
        {
            var thing = owned[^1];
            owned.RemoveAt(owned.Count - 1);
            Log.Guard(thing.Dispose, $"{this}, letting go of {thing.GetType().Name}");
        }
    }
}
