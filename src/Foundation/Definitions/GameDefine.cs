using System.ComponentModel;

namespace Orrik.Foundation;

/// <summary>Definitions that hold for the whole game: the kind of build, and the numbers by which scenes are opened.</summary>
public static class GameDefine
{
    public const int
        ENUM_SCENE_EMPTY = 0,
        ENUM_SCENE_PROLOGUE = 2,
        ENUM_SCENE_TITLE = 3,
        ENUM_SCENE_MAIN = 4,
        ENUM_SCENE_STANDALONE = 5,
        ENUM_SCENE_INGAME = 6,
        ENUM_SCENE_INGAME_LOADING = 7,
        ENUM_SCENE_PERMISSIONGUIDE = 8,
        ENUM_SCENE_LOADING = 16,
        ENUM_SCENE_PTFILEVIEWER = 17,
        ENUM_SCENE_STAR_CASTING = 20,
        ENUM_SCENE_SHOP = 21,
        ENUM_SCENE_CHARACTER_COLLECTION = 24,
        ENUM_SCENE_PVP = 26,
        ENUM_SCENE_PVP_LOADING = 27,
        ENUM_SCENE_PVP_REHEARSAL = 28,
        ENUM_SCENE_LUCKYBOX = 29,
        ENUM_SCENE_SPLASH = 31,
        ENUM_SCENE_STARROOM = 32,
        ENUM_SCENE_STAR_DECK_SETTING = 33,
        ENUM_SCENE_QUICK_PLAY = 36,
        ENUM_SCENE_QUICK_STAGE_CLEAR = 37,
        ENUM_SCENE_STORY_PLAYER = 39,
        ENUM_SCENE_GP_RANK_PLAY = 40,
        ENUM_SCENE_TUTORIAL_STAGE_CLEAR = 42,
        ENUM_SCENE_MAIN_QUEST = 43,
        ENUM_SCENE_STAFF_TRAINING = 45,
        ENUM_SCENE_TOTAL_SCHEDULE = 46,
        ENUM_SCENE_PVP_SHOP = 47,
        ENUM_SCENE_LIVE_PVP = 48,
        ENUM_SCENE_LIVE_PVP_ROOM = 49,
        ENUM_SCENE_SECTOR_SELECT = 50,
        ENUM_SCENE_MUSIC_SHOP = 51,
        ENUM_SCENE_AWAKE_TOUR = 52,
        ENUM_SCENE_COSTUME_SHOP = 53,
        ENUM_SCENE_ADVENTURE_SELECT = 54,
        ENUM_SCENE_ADVENTURE_MAIN = 55;

    [TypeConverter(typeof(ServerTypeConverter))]
    public enum ServerType { DEV, QA, LIVE }

    /// <summary>Start-up takes it from the build settings.</summary>
    public static ServerType BuildType { get; set; }

    public static string LangStr => LanguageDefine.LanguageString;
    public static string FallbackLangStr => LanguageDefine.FallbackLanguageString;
    public static bool NeedFallbackLang => LanguageDefine.Language != LanguageDefine.FallbackLanguage;

    public sealed class ServerTypeConverter : TypeConverterBase<ServerType>
    {
        public override ServerType DoConvertFrom(string? text) => text switch
        {
            "DEV" => ServerType.DEV,
            "QA" => ServerType.QA,
            _ => ServerType.LIVE,
        };

        public override string DoConvertTo(ServerType value) => value.ToString();
    }
}
