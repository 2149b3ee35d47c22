namespace Velmora;

/// <summary>Knows all scenes and changes from one to the next.</summary>
public static partial class SceneManager
{
    public const int SCENEID_NONE = -1;

    public enum CHANGE_STATE { None, Preload, OpenStart, WaitEnd, EndAfter }
    public enum RUN_T { Main, Post }

    public static int PrevSceneId { get; private set; } = SCENEID_NONE;
    public static int CurrentSceneId { get; private set; } = SCENEID_NONE;
    public static int NextSceneId { get; private set; } = SCENEID_NONE;

    /// <summary>The first scene, to which a restart returns.</summary>
    public static int OpeningSceneId { get; private set; } = SCENEID_NONE;
    public static CHANGE_STATE ChangeState { get; private set; }

    /// <summary>What the last scene was asked for with.</summary>
    public static object?[] SceneParam { get; private set; } = [];

    public static bool IsSuspended { get; private set; }
    public static bool IsUpdateGC { get; private set; }
    public static bool IsStarted { get; private set; }

    /// <summary>The game is starting again after a restart, until the boot loading scene has seen it.</summary>
    public static bool IsRestart { get; set; }
    public static bool IsChanging => NextSceneId != SCENEID_NONE;

    /// <summary>Whether it is open.</summary>
    public static bool IsAlive => throw new NotImplementedException();

    /// <summary>Told when a change failed and there is no scene to go back to.</summary>
    public static Action<Exception>? Stranded { get; set; }

    public static void Open(IEnumerable<Scene?> scenes, int sceneId, params object?[] param) => throw new NotImplementedException();
    public static void Close() => throw new NotImplementedException();

    /// <summary>Asks for a change; refused while another one is on its way.</summary>
    public static bool OpenScene(int sceneId, bool isUpdateGC, params object?[] param) => throw new NotImplementedException();

    /// <summary>Asks for the scene that was opened first.</summary>
    public static void RestartGame() { }

    /// <summary>The layout of the scene that opens has started: the old scene closes and the new one runs.</summary>
    public static void CloseScene() => throw new NotImplementedException();

    /// <summary>One step of the frame.</summary>
    public static void Run(RUN_T runType) => throw new NotImplementedException();

    public static void Suspend() => throw new NotImplementedException();

    /// <summary>It goes on with the next main run.</summary>
    public static void Resume() => throw new NotImplementedException();

    public static Scene? GetScene(int sceneId) => throw new NotImplementedException();
    public static Scene? GetCurrentScene() => throw new NotImplementedException();

    /// <summary>An attribute of the class of a scene.</summary>
    public static T? GetSceneAttribute<T>(int sceneId) where T : Attribute => throw new NotImplementedException();

    /// <summary>Runs late in every frame while a scene is started.</summary>
    public static void AddGlobalTask(Action task) => throw new NotImplementedException();
    public static void RemoveGlobalTask(Action task) => throw new NotImplementedException();
    public static void ClearGlobalTasks() => throw new NotImplementedException();
    public static bool IsAddedGlobalTask(Action task) => throw new NotImplementedException();
}
