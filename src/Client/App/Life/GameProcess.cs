using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The root of the running game, from its start to its end or restart. The host's first builder makes it.
/// </summary>
public abstract class GameProcess : Component
{
    bool terminated;

    /// <summary>Why the game had to end; null while all is well.</summary>
    public static string? FatalError { get; private set; }

    /// <summary>Takes everything down in order; a second time it does nothing.</summary>
    public void Terminate()
    {
        if (terminated)
            return;
        terminated = true;
        Debug.Log($"{GetType().Name}.Terminate()");
        Log.TryRun(SceneHost.CleanUp, "closing the covers");
        Log.TryRun(SceneManager.Close, "closing the scenes");
        CloseServices();
        QFL.Close();
        RoutineTaskManager.ClearTasks();
        Platform.Resources.ReleaseUnused();
    }

    /// <summary>Makes the root with this start-up on it.</summary>
    protected static void Begin<T>()
        where T : GameProcess, new()
    {
        Template.RegisterAll(typeof(GameProcess).Assembly);
        if (ServerTimeHelper.Instance == null)
            Template.Create<ServerTimeHelper>(); // on an object of its own: it outlives a restart
        var root = new SceneObject("GameProcess");
        root.Add<RoutineTaskManager>(); // first: the others start routines
        root.Add<T>();
        root.Parent = null;
    }

    /// <summary>What is open besides the scenes and their files.</summary>
    protected virtual void CloseServices() { }

    protected virtual void OnPause(bool pause) => Debug.Log($"Pause: {pause}");

    protected virtual void OnFocus(bool focus) => Debug.Log($"Focus: {focus}");

    protected virtual void OnQuit() => Terminate();

    /// <summary>From the next frame on the scenes run.</summary>
    protected void StartUpdating() => Object.Add<PostUpdater>();

    /// <summary>
    /// There is no screen on which the game could say it: the system tells the player, then the program ends.
    /// </summary>
    protected static void Fail(Exception error)
    {
        if (FatalError != null)
            return;
        FatalError = $"The game can't go on: {error.Message}";
        Platform.Device.ShowMessage("VELMORA PEAK", FatalError);
        Platform.Device.Quit();
    }

    protected override void Created()
    {
        FatalError = null;
        SceneManager.ChangeFailed = Fail;
        var host = GameHost.Current!;
        host.FrameRate = 0; // until a screen sets it
        host.Background = Theme.Night;
        host.Paused += OnPause;
        host.Focused += OnFocus;
        host.Restarting += Terminate;
        host.Quitting += OnQuit;
    }

    protected override void Destroyed()
    {
        Terminate();
        if (GameHost.Current is not { } host)
            return;
        host.Paused -= OnPause;
        host.Focused -= OnFocus;
        host.Restarting -= Terminate;
        host.Quitting -= OnQuit;
    }
}
