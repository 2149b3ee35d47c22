using System.Reflection;

namespace Velmora;

/// <summary>
/// A screen that the scene manager knows by its number. One object lives as long as the game; its layout comes and
/// goes.
/// </summary>
public abstract partial class Scene
{
    /// <summary>The back action, told by <see cref="SceneHost.OnEvent"/>.</summary>
    public const int EVENT_BACK = 10000;

    protected Scene()
        : this(null) { }

    /// <summary>Without a number it takes that of its <see cref="SceneAttribute"/>.</summary>
    protected Scene(int? sceneId) =>
        SceneId =
            sceneId
            ?? GetType().GetCustomAttribute<SceneAttribute>()?.Id
            ?? throw new InvalidOperationException($"{GetType().Name} has no scene number.");

    public int SceneId { get; }

    /// <summary>It has been started and not stopped since.</summary>
    public bool IsStated { get; private set; }

    /// <summary>The program sleeps while this is the current scene.</summary>
    public bool IsSuspeneded { get; private set; }

    public override string ToString() => $"{GetType().Name} ({SceneId})";

    /// <summary>Called in every frame until it answers that the scene is ready to open.</summary>
    /// <param name="isChange">Whether another scene is current.</param>
    protected virtual bool OnPreload(bool isChange, int frameCount, object?[] param) => true;

    /// <summary>Builds the layout.</summary>
    protected abstract void OnOpen(object?[] param);

    /// <summary>It is the current scene now.</summary>
    protected virtual void OnStart(object?[] param) { }

    protected virtual void OnStop() { }

    /// <summary>Takes the layout down, also one that was never finished.</summary>
    protected abstract void OnClose();

    /// <summary>After a change, on the scene that was left.</summary>
    protected virtual void OnUpdateGC(bool isUpdateGC) { }

    protected virtual void OnSuspend() { }

    protected virtual void OnResume() { }

    internal bool Preload(bool isChange, int frameCount, object?[] param) => OnPreload(isChange, frameCount, param);

    internal void Open(object?[] param)
    {
        openedAtMs = GetAbsMs();
        SetState(null);
        OnOpen(param);
    }

    internal void Start(object?[] param)
    {
        IsStated = true;
        OnStart(param);
    }

    internal void Stop()
    {
        IsStated = false;
        SetState(null);
        Tasks.Clear();
        OnStop();
    }

    internal void Close()
    {
        ClearDelayEvents();
        OnClose();
    }

    internal void UpdateGC(bool isUpdateGC) => OnUpdateGC(isUpdateGC);

    internal void Suspend()
    {
        IsSuspeneded = true;
        OnSuspend();
    }

    internal void Resume()
    {
        IsSuspeneded = false;
        OnResume();
    }
}
