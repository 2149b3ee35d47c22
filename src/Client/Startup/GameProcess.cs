using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The root component of the running game, from its start to its end or restart. The callback that
/// <see cref="GameHost"/> runs at every start creates it.
/// </summary>
public abstract class GameProcess : Component
{
    bool terminated;

    /// <summary>The error that forced the game to end, or null.</summary>
    public static string? FatalError { get; private set; }

    /// <summary>Closes scenes, services and files in order. Further calls do nothing.</summary>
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

    /// <summary>Creates the root object with a start-up component.</summary>
    protected static void Begin<T>()
        where T : GameProcess, new()
    {
        Template.RegisterAll(typeof(GameProcess).Assembly);
        if (ServerTimeHelper.Instance == null)
            Template.Create<ServerTimeHelper>(); // Not on the root object, because it survives restarts.
        var root = new SceneObject("GameProcess");
        root.Add<RoutineTaskManager>(); // Must come first, because the other components start routines.
        root.Add<T>();
        root.Parent = null; // Puts the object directly below the root.
    }

    /// <summary>
    /// Closes the services that a derived class has opened. Called after the scenes and before their files are closed.
    /// </summary>
    protected virtual void CloseServices() { }

    protected virtual void OnPause(bool pause) => Debug.Log($"Pause: {pause}");

    protected virtual void OnFocus(bool focus) => Debug.Log($"Focus: {focus}");

    protected virtual void OnQuit() => Terminate();

    /// <summary>Starts the frame updates of scenes and sound.</summary>
    protected void StartUpdating() => Object.Add<PostUpdater>();

    /// <summary>
    /// Ends the program because of an error that no screen can show. The operating system displays the message.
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
        host.FrameRate = 0; // The full rate, until a screen sets its own.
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
