using System.Reflection;
using static Orrik.Foundation.GameDefine;

namespace Velmora;

// The scenes of the game.
partial class Startup
{
    /// <summary>Scenes that the history doesn't record, so the player never returns to them.</summary>
    static readonly int[] unrecordedScenes =
    [
        ENUM_SCENE_TITLE,
        ENUM_SCENE_SPLASH,
        ENUM_SCENE_PERMISSIONGUIDE,
        ENUM_SCENE_LOADING,
        ENUM_SCENE_INGAME,
        ENUM_SCENE_INGAME_LOADING,
        ENUM_SCENE_QUICK_STAGE_CLEAR,
        ENUM_SCENE_PVP_LOADING,
        ENUM_SCENE_STORY_PLAYER,
        ENUM_SCENE_PROLOGUE,
        ENUM_SCENE_TUTORIAL_STAGE_CLEAR,
        ENUM_SCENE_SECTOR_SELECT,
    ];

    /// <summary>The scenes of a normal start. They lead to the login by themselves.</summary>
    static readonly int[] scenesBeforeLogin = [ENUM_SCENE_SPLASH, ENUM_SCENE_PERMISSIONGUIDE, ENUM_SCENE_LOADING];

    /// <summary>Creates the scenes when the game starts. Tests replace this function.</summary>
    internal static Func<IEnumerable<Scene>> Scenes { get; set; } = CreateScenes;

    /// <summary>
    /// Whether the game starts directly in a scene that needs an account, and there is a server for the login.
    /// </summary>
    static bool UsesDirectLogin => VL2Settings.ServerURL != "" && !scenesBeforeLogin.Contains(VL2Settings.StartScene);

    public static IEnumerable<Scene> CreateScenes() =>
        FindSceneTypes().Values.Select(static type => (Scene)Activator.CreateInstance(type)!);

    /// <summary>
    /// Returns the classes of the game's scenes by ID, in ascending order. The <see cref="SceneAttribute"/> of a class
    /// names its ID.
    /// </summary>
    public static IReadOnlyDictionary<int, Type> FindSceneTypes()
    {
        var scenes = new SortedDictionary<int, Type>();
        foreach (var type in typeof(Scene).Assembly.GetTypes())
            if (type.GetCustomAttribute<SceneAttribute>() is { } attribute)
                scenes.Add(attribute.Id, type);
        return scenes;
    }
}
