using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// The way from one scene to the next, spread over frames.
partial class SceneManager
{
    /// <summary>How everything stood when the running change was asked for.</summary>
    sealed record SceneSnapshot(int PrevSceneId, int CurrentSceneId, object?[] SceneParam, SceneStackContext[] History);

    static SceneSnapshot? snapshot;
    static InputLock? openingLock; // from a scene's opening to its start
    static int preloadFrameCount;

    public enum CHANGE_STATE
    {
        None,
        Preload,
        OpenStart, /* the new layout starts */
        WaitEnd,
        EndAfter,
    }

    public static CHANGE_STATE ChangeState { get; private set; }

    /// <summary>Whether the last change was asked to free memory.</summary>
    public static bool IsUpdateGC { get; private set; }

    /// <summary>Told when a change failed and there is no scene to go back to.</summary>
    public static Action<Exception>? ChangeFailed { get; set; }

    /// <summary>Asks for a change; refused while another one is on its way.</summary>
    public static bool OpenScene(int sceneId, bool isUpdateGC, params object?[]? param)
    {
        if (ChangeState is not (CHANGE_STATE.None or CHANGE_STATE.EndAfter))
            return false;
        snapshot = new(PrevSceneId, CurrentSceneId, SceneParam, SceneStack.Instance.Save());
        (NextSceneId, SceneParam, IsUpdateGC) = (sceneId, param ?? [], isUpdateGC);
        ChangeState = CHANGE_STATE.Preload;
        preloadFrameCount = 0;
        return true;
    }

    /// <summary>Asks for the scene that was opened first.</summary>
    public static void RestartGame()
    {
        IsRestart = true;
        OpenScene(OpeningSceneId, isUpdateGC: false);
    }

    /// <summary>The layout of the scene that opens has started: the old scene closes and the new one runs.</summary>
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

    /// <summary>Takes back a change that failed: the player stands again where he was, and can go on.</summary>
    internal static void RollBackChange(Exception error)
    {
        Log.Error(error, $"the change to scene {(IsChanging ? NextSceneId : CurrentSceneId)}");
        var failedScene = ChangeState == CHANGE_STATE.WaitEnd ? GetCurrentScene() : null;
        ChangeState = CHANGE_STATE.None;
        NextSceneId = SCENEID_NONE;
        if (snapshot != null)
        {
            (PrevSceneId, CurrentSceneId, SceneParam) = (
                snapshot.PrevSceneId,
                snapshot.CurrentSceneId,
                snapshot.SceneParam
            );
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
        // Its own start lifts the cover.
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
        (PrevSceneId, CurrentSceneId, NextSceneId) = (CurrentSceneId, NextSceneId, SCENEID_NONE);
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
    /// An error of one scene doesn't keep the player from going on to another. Answers whether there was none.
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
