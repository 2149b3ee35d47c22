using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Manages the scenes: updates the current one and changes from one to the next.</summary>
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

    /// <summary>The parameters of the last scene request.</summary>
    public static object?[] SceneParam { get; private set; } = [];

    public static bool IsSuspended { get; private set; }

    /// <summary>Whether the current scene is running. False from the opening of a scene until it starts.</summary>
    public static bool IsStarted { get; private set; }

    /// <summary>Whether the game is starting again after a restart. The loading scene resets it.</summary>
    public static bool IsRestart { get; set; }
    public static bool IsChanging => NextSceneId != SCENEID_NONE;

    /// <summary>Whether the scene manager is open.</summary>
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
        ChangeState = CHANGE_STATE.None; // Discards earlier requests.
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
                // Unlike in TryRun(), this is only a warning, because the scene is not needed anymore.
                Debug.LogWarning($"SceneManager.Scene.Close : Exception! - {error}");
            }
            TryRun(scene, () => scene.UpdateGC(isUpdateGC: false));
        }
        if (ChangeState == CHANGE_STATE.WaitEnd && GetScene(PrevSceneId) is { } previous)
            TryRun(previous, previous.Close); // During a change, both scenes are open.
        sceneList = null;
        globalTasks.Clear();
        // Not SCENEID_NONE, so that IsChanging remains true until the manager opens again.
        PrevSceneId = CurrentSceneId = NextSceneId = GameDefine.ENUM_SCENE_EMPTY;
        ChangeState = CHANGE_STATE.None;
        IsSuspended = isResumeStart = IsUpdateGC = IsStarted = false;
        SceneParam = [];
        snapshot = null;
        openingLock?.Dispose();
    }

    /// <summary>Runs one of the two steps of a frame: the main update or the late update.</summary>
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

    /// <summary>Resumes the current scene at the next main update.</summary>
    public static void Resume() => isResumeStart |= IsSuspended;

    /// <summary>All scenes of the game.</summary>
    public static IReadOnlyCollection<Scene> Scenes => sceneList?.Values ?? (IReadOnlyCollection<Scene>)[];

    public static Scene? GetScene(int sceneId) => sceneList?.GetValueOrDefault(sceneId);

    public static Scene? GetCurrentScene() => GetScene(CurrentSceneId);

    /// <summary>Returns an attribute of the class of a scene, or null.</summary>
    public static T? GetSceneAttribute<T>(int sceneId)
        where T : Attribute =>
        GetScene(sceneId) is { } scene ? (T?)Attribute.GetCustomAttribute(scene.GetType(), typeof(T)) : null;

    /// <summary>Adds an action that runs late in every frame while a scene is running.</summary>
    public static void AddGlobalTask(Action task)
    {
        if (IsAlive)
            globalTasks.Add(task);
    }

    public static void RemoveGlobalTask(Action task) => globalTasks.Remove(task);

    public static void ClearGlobalTasks() => globalTasks.Clear();

    public static bool IsAddedGlobalTask(Action task) => globalTasks.Contains(task);
}
