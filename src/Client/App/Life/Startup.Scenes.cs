using System.Reflection;
using static Orrik.Foundation.GameDefine;

namespace Velmora;

// The scenes of the game.
partial class Startup
{
    static readonly int[] sceneIds =
    [
        ENUM_SCENE_PROLOGUE,
        ENUM_SCENE_TITLE,
        ENUM_SCENE_MAIN,
        ENUM_SCENE_STANDALONE,
        ENUM_SCENE_INGAME,
        ENUM_SCENE_INGAME_LOADING,
        ENUM_SCENE_PERMISSIONGUIDE,
        ENUM_SCENE_LOADING,
        ENUM_SCENE_PTFILEVIEWER,
        ENUM_SCENE_STAR_CASTING,
        ENUM_SCENE_SHOP,
        ENUM_SCENE_CHARACTER_COLLECTION,
        ENUM_SCENE_PVP,
        ENUM_SCENE_PVP_REHEARSAL,
        ENUM_SCENE_SPLASH,
        ENUM_SCENE_STAR_DECK_SETTING,
        ENUM_SCENE_LUCKYBOX,
        ENUM_SCENE_QUICK_PLAY,
        ENUM_SCENE_QUICK_STAGE_CLEAR,
        ENUM_SCENE_STORY_PLAYER,
        ENUM_SCENE_GP_RANK_PLAY,
        ENUM_SCENE_MAIN_QUEST,
        ENUM_SCENE_STARROOM,
        ENUM_SCENE_STAFF_TRAINING,
        ENUM_SCENE_TOTAL_SCHEDULE,
        ENUM_SCENE_PVP_SHOP,
        ENUM_SCENE_LIVE_PVP,
        ENUM_SCENE_LIVE_PVP_ROOM,
        ENUM_SCENE_SECTOR_SELECT,
        ENUM_SCENE_MUSIC_SHOP,
        ENUM_SCENE_AWAKE_TOUR,
        ENUM_SCENE_COSTUME_SHOP,
        ENUM_SCENE_ADVENTURE_SELECT,
        ENUM_SCENE_ADVENTURE_MAIN,
    ];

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
        var classes = typeof(Scene)
            .Assembly.GetTypes()
            .Select(static type => (Type: type, type.GetCustomAttribute<SceneAttribute>()?.Id))
            .Where(static found => found.Id != null)
            .ToDictionary(static found => found.Id!.Value, static found => found.Type);
        return new SortedDictionary<int, Type>(sceneIds.ToDictionary(static id => id, id => classes[id]));
    }
}
