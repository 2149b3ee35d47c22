using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// Scene changes, which take several frames.
partial class SceneManager
{
    /// <summary>The state before a scene change, which is restored if the change fails.</summary>
    sealed record SceneSnapshot(int PrevSceneId, int CurrentSceneId, object?[] SceneParam, SceneStackContext[] History);

    static SceneSnapshot? snapshot;

    /// <summary>Locks input from the opening of a scene until it starts.</summary>
    static InputLock? openingLock;
    static int preloadFrameCount;

    /// <summary>The steps of a scene change.</summary>
    public enum CHANGE_STATE
    {
        None,

        /// <summary>The next scene is preloading.</summary>
        Preload,

        /// <summary>The next scene is ready to open.</summary>
        OpenStart,

        /// <summary>The new scene is open, but its layout hasn't started yet.</summary>
        WaitEnd,

        /// <summary>The new scene is running, and the old one can release its resources.</summary>
        EndAfter,
    }

    public static CHANGE_STATE ChangeState { get; private set; }

    /// <summary>Whether the last scene change releases unused resources.</summary>
    public static bool IsUpdateGC { get; private set; }

    /// <summary>Called when a scene change has failed and there is no scene to return to.</summary>
    public static Action<Exception>? ChangeFailed { get; set; }

    /// <summary>Requests a scene change. Returns false while another one is in progress.</summary>
    public static bool OpenScene(int sceneId, bool isUpdateGC, params object?[]? param)
    {
        if (ChangeState is not (CHANGE_STATE.None or CHANGE_STATE.EndAfter))
            return false;
        snapshot = new(PrevSceneId, CurrentSceneId, SceneParam, SceneStack.Instance.Save());
        NextSceneId = sceneId;
        SceneParam = param ?? [];
        IsUpdateGC = isUpdateGC;
        ChangeState = CHANGE_STATE.Preload;
        preloadFrameCount = 0;
        return true;
    }

    /// <summary>Requests the first scene of the game.</summary>
    public static void RestartGame()
    {
        IsRestart = true;
        OpenScene(OpeningSceneId, isUpdateGC: false);
    }

    /// <summary>
    /// Closes the old scene and starts the new one. Called when the layout of the new scene has started.
    /// </summary>
    public static void CloseScene()
    {
        if (!IsAlive || GetCurrentScene() is not { } scene)
            return;
        if (PrevSceneId != CurrentSceneId && GetScene(PrevSceneId) is { } previous)
            TryRun(previous, previous.Close);
        IsStarted = true;
        ChangeState = CHANGE_STATE.EndAfter;
        if (!TryRun(scene, () => scene.Start(SceneParam)))
            RemoveCover();
        openingLock?.Dispose();
    }

    /// <summary>Returns to the previous scene after a failed change, so that the player can continue.</summary>
    internal static void RollBackChange(Exception error)
    {
        int targetSceneId = IsChanging ? NextSceneId : CurrentSceneId;
        Log.Error(error, $"the change to scene {targetSceneId}");
        var failedScene = ChangeState == CHANGE_STATE.WaitEnd ? GetCurrentScene() : null;
        ChangeState = CHANGE_STATE.None;
        NextSceneId = SCENEID_NONE;
        if (snapshot != null)
        {
            PrevSceneId = snapshot.PrevSceneId;
            CurrentSceneId = snapshot.CurrentSceneId;
            SceneParam = snapshot.SceneParam;
            SceneStack.Instance.Restore(snapshot.History);
        }
        if (failedScene != null)
            TryRun(failedScene, failedScene.Close);
        openingLock?.Dispose();

        if (GetCurrentScene() is not { } scene)
        {
            InternalSceneTransition.Finish();
            ChangeFailed?.Invoke(error);
            return;
        }
        IsStarted = true;
        // A scene that starts again removes the transition cover by itself.
        if (scene.IsStated || !TryRun(scene, () => scene.Start(SceneParam)))
            RemoveCover();
    }

    static void UpdateChange()
    {
        try
        {
            if (ChangeState == CHANGE_STATE.Preload)
                Preload();
            if (ChangeState == CHANGE_STATE.OpenStart)
                BeginChange();
        }
        catch (Exception error)
        {
            RollBackChange(error);
        }
        if (ChangeState == CHANGE_STATE.EndAfter)
            EndAfter();
    }

    static void Preload()
    {
        if (GetNextScene().Preload(CurrentSceneId != NextSceneId, preloadFrameCount++, SceneParam))
            ChangeState = CHANGE_STATE.OpenStart;
    }

    static void BeginChange()
    {
        var next = GetNextScene();
        if (GetCurrentScene() is { } previous)
            TryRun(previous, previous.Stop);
        PrevSceneId = CurrentSceneId;
        CurrentSceneId = NextSceneId;
        NextSceneId = SCENEID_NONE;
        ChangeState = CHANGE_STATE.WaitEnd;
        if (PrevSceneId == CurrentSceneId)
        {
            Debug.Log("OnChangeSceneBegin():: isChange == false\n");
            CloseScene();
            return;
        }
        IsStarted = false;
        openingLock = InputLock.Acquire();
        next.Open(SceneParam);
    }

    static void EndAfter()
    {
        ChangeState = CHANGE_STATE.None;
        if (GetScene(PrevSceneId) is { } previous)
            TryRun(previous, () => previous.UpdateGC(IsUpdateGC));
    }

    static Scene GetNextScene() =>
        GetScene(NextSceneId) ?? throw new InvalidOperationException($"ERROR: BAD SCENE ID = {NextSceneId}");

    static void RemoveCover()
    {
        if (InternalSceneTransition.IsFadeOut)
            InternalSceneTransition.CloseFadeOut();
    }

    /// <summary>
    /// Runs a step of a scene. Logs an exception instead of passing it on, so that a faulty scene can't block the
    /// change. Returns whether the step has succeeded.
    /// </summary>
    static bool TryRun(Scene scene, Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception error)
        {
            Log.Error(error, $"{scene}");
            return false;
        }
    }
}
