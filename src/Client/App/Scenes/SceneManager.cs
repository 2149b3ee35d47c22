using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Knows all scenes, runs the current one, and changes from one to the next.</summary>
public static partial class SceneManager
{
    public const int SCENEID_NONE = -1;

    static readonly HandlerList globalTasks = new();
    static Dictionary<int, Scene>? sceneList;
    static bool isResumeStart;

    public enum RUN_T
    {
        Main,
        Post,
    }

    public static int PrevSceneId { get; private set; } = SCENEID_NONE;
    public static int CurrentSceneId { get; private set; } = SCENEID_NONE;
    public static int NextSceneId { get; private set; } = SCENEID_NONE;

    /// <summary>The first scene, to which a restart returns.</summary>
    public static int OpeningSceneId { get; private set; } = SCENEID_NONE;

    /// <summary>What the last scene was asked for with.</summary>
    public static object?[] SceneParam { get; private set; } = [];

    public static bool IsSuspended { get; private set; }

    /// <summary>The current scene runs; between its opening and its start nothing does.</summary>
    public static bool IsStarted { get; private set; }

    /// <summary>The game is starting again after a restart, until the boot loading scene has seen it.</summary>
    public static bool IsRestart { get; set; }
    public static bool IsChanging => NextSceneId != SCENEID_NONE;

    /// <summary>Whether it is open.</summary>
    public static bool IsAlive => sceneList != null;

    public static void Open(IEnumerable<Scene?> scenes, int sceneId, params object?[] param)
    {
        if (IsAlive)
            throw new InvalidOperationException("ERROR: SceneManager is already exists !");
        if (scenes == null)
            throw new ArgumentNullException(nameof(scenes), "ERROR: scenes is null !");
        sceneList = scenes.OfType<Scene>().ToDictionary(static scene => scene.SceneId);
        PrevSceneId = CurrentSceneId = NextSceneId = SCENEID_NONE;
        OpeningSceneId = sceneId;
        ChangeState = CHANGE_STATE.None; // a request from before is void
        OpenScene(sceneId, isUpdateGC: false, param);
    }

    public static void Close()
    {
        if (!IsAlive)
            return;
        if (GetCurrentScene() is { } scene)
        {
            TryRun(scene, scene.Stop);
            try
            {
                scene.Close();
            }
            catch (Exception error)
            {
                Debug.LogWarning($"SceneManager.Scene.Close : Exception! - {error}");
            }
            TryRun(scene, () => scene.UpdateGC(false));
        }
        if (ChangeState == CHANGE_STATE.WaitEnd && GetScene(PrevSceneId) is { } previous)
            TryRun(previous, previous.Close); // in the middle of a change both stand
        sceneList = null;
        globalTasks.Clear();
        PrevSceneId = CurrentSceneId = NextSceneId = GameDefine.ENUM_SCENE_EMPTY;
        ChangeState = CHANGE_STATE.None;
        IsSuspended = isResumeStart = IsUpdateGC = IsStarted = false;
        SceneParam = [];
        snapshot = null;
        openingLock?.Dispose();
    }

    /// <summary>One step of the frame.</summary>
    public static void Run(RUN_T runType)
    {
        if (runType == RUN_T.Main && isResumeStart)
        {
            IsSuspended = isResumeStart = false;
            GetCurrentScene()?.Resume();
        }
        if (IsSuspended || !IsAlive)
            return;

        if (runType == RUN_T.Main)
        {
            if (ChangeState != CHANGE_STATE.None)
                UpdateChange();
            if (IsStarted)
                GetCurrentScene()?.Update();
        }
        else if (IsStarted)
        {
            GetCurrentScene()?.PostUpdate();
            globalTasks.Run("a global task");
        }
    }

    public static void Suspend()
    {
        if (IsSuspended)
            return;
        IsSuspended = true;
        GetCurrentScene()?.Suspend();
    }

    /// <summary>It goes on with the next main run.</summary>
    public static void Resume() => isResumeStart |= IsSuspended;

    /// <summary>All that it knows.</summary>
    public static IReadOnlyCollection<Scene> Scenes => sceneList?.Values ?? (IReadOnlyCollection<Scene>)[];

    public static Scene? GetScene(int sceneId) => sceneList?.GetValueOrDefault(sceneId);

    public static Scene? GetCurrentScene() => GetScene(CurrentSceneId);

    /// <summary>An attribute of the class of a scene.</summary>
    public static T? GetSceneAttribute<T>(int sceneId)
        where T : Attribute =>
        GetScene(sceneId) is { } scene ? (T?)Attribute.GetCustomAttribute(scene.GetType(), typeof(T)) : null;

    /// <summary>Runs late in every frame while a scene is started.</summary>
    public static void AddGlobalTask(Action task)
    {
        if (IsAlive)
            globalTasks.Add(task);
    }

    public static void RemoveGlobalTask(Action task) => globalTasks.Remove(task);

    public static void ClearGlobalTasks() => globalTasks.Clear();

    public static bool IsAddedGlobalTask(Action task) => globalTasks.Contains(task);
}
