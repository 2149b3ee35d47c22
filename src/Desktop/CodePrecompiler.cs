using System.Reflection;
using System.Runtime.CompilerServices;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Desktop;

/// <summary>
/// Compiles the game's code in the background while the player looks at the title screen. Otherwise, each screen would
/// stutter when it opens for the first time.
/// </summary>
static class CodePrecompiler
{
    const BindingFlags DeclaredMembers =
        BindingFlags.DeclaredOnly
        | BindingFlags.Instance
        | BindingFlags.Static
        | BindingFlags.Public
        | BindingFlags.NonPublic;

    static readonly Assembly[] gameAssemblies =
    [
        typeof(GameProcess).Assembly,
        typeof(GameHost).Assembly,
        typeof(RoutineTaskManager).Assembly,
    ];

    /// <summary>
    /// Waits for the title screen, because the start-up itself already keeps a slow device busy, and then compiles on a
    /// thread of the lowest priority.
    /// </summary>
    public static void Start() => RoutineTaskManager.RunDeferred(Wait.Until(HasReachedTitle), StartThread);

    static bool HasReachedTitle() => SceneManager.IsStarted && !IsStartupScene(SceneManager.CurrentSceneId);

    static void StartThread()
    {
        var thread = new Thread(static () => Log.TryRun(Compile, "compiling ahead"))
        {
            IsBackground = true,
            Priority = ThreadPriority.Lowest,
        };
        thread.Start();
    }

    /// <summary>Returns whether the scene is shown before the title screen.</summary>
    static bool IsStartupScene(int scene) =>
        scene is GameDefine.ENUM_SCENE_SPLASH or GameDefine.ENUM_SCENE_PERMISSIONGUIDE or GameDefine.ENUM_SCENE_LOADING;

    /// <summary>
    /// Compiles all methods without running them. Generic ones are skipped, because their type arguments are not known
    /// yet.
    /// </summary>
    static void Compile()
    {
        foreach (var type in gameAssemblies.SelectMany(static assembly => assembly.GetTypes()))
        {
            if (type.ContainsGenericParameters || type.IsSubclassOf(typeof(Delegate)))
                continue;
            foreach (var method in type.GetMembers(DeclaredMembers).OfType<MethodBase>())
                if (!method.IsAbstract && !method.ContainsGenericParameters)
                    TryCompile(method);
        }
    }

    /// <summary>Compiles a method. Skips a native function that this system does not have.</summary>
    internal static void TryCompile(MethodBase method)
    {
        try
        {
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // The game runs without it, for example on a system without a sound server.
        }
    }
}
