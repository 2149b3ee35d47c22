using System.Reflection;

namespace Velmora;

/// <summary>
/// A screen that <see cref="SceneManager"/> opens by its ID. The object lives as long as the game; its layout only
/// exists while the scene is open.
/// </summary>
public abstract partial class Scene
{
    /// <summary>Event number of the back action for <see cref="SceneHost.OnEvent"/>.</summary>
    public const int EVENT_BACK = 10000;

    /// <summary>
    /// Creates a scene. By default, its ID is the one in the <see cref="SceneAttribute"/> of its class.
    /// </summary>
    protected Scene(int? sceneId = null) =>
        SceneId =
            sceneId
            ?? GetType().GetCustomAttribute<SceneAttribute>()?.Id
            ?? throw new InvalidOperationException(
                $"{GetType().Name} has no scene ID. Add a [Scene] attribute to the class."
            );

    public int SceneId { get; }

    /// <summary>Whether the scene has been started and not stopped since.</summary>
    public bool IsStated { get; private set; }

    /// <summary>Whether the program is paused while this is the current scene.</summary>
    public bool IsSuspeneded { get; private set; }

    public override string ToString() => $"{GetType().Name} ({SceneId})";

    /// <summary>Called in every frame before the scene opens, until it returns true.</summary>
    /// <param name="isChange">Whether another scene is current.</param>
    protected virtual bool OnPreload(bool isChange, int frameCount, object?[] param) => true;

    /// <summary>Creates the layout.</summary>
    protected abstract void OnOpen(object?[] param);

    /// <summary>Called when the layout has started and the scene is the current one.</summary>
    protected virtual void OnStart(object?[] param) { }

    protected virtual void OnStop() { }

    /// <summary>Destroys the layout, even if its creation has failed.</summary>
    protected abstract void OnClose();

    /// <summary>Called after a scene change, on the scene that was left.</summary>
    /// <param name="isUpdateGC">Whether to release unused resources.</param>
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
