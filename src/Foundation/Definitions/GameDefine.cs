/*
 * Gives scenes fixed numbers, holds the build type as shared state and forwards language queries
 * to LanguageDefine. The nested converter turns text into a build type and back, and the attribute
 * on the enum lets TypeDescriptor find it. BuildType has to be set before code that depends on it
 * runs.
 */
using System.ComponentModel;

namespace Orrik.Foundation;

/// <summary>Definitions for the whole game: the type of the build and the IDs of the scenes.</summary>
public static class GameDefine
{
    /// <summary>
    /// The numbers have gaps, so they can't serve as indexes of a dense array. As constants they
    /// are compiled into the assemblies that use them, which need a rebuild after a change.
    /// </summary>
    public const int ENUM_SCENE_EMPTY = 0;
    public const int ENUM_SCENE_PROLOGUE = 2;
    public const int ENUM_SCENE_TITLE = 3;
    public const int ENUM_SCENE_MAIN = 4;
    public const int ENUM_SCENE_STANDALONE = 5;
    public const int ENUM_SCENE_INGAME = 6;
    public const int ENUM_SCENE_INGAME_LOADING = 7;
    public const int ENUM_SCENE_PERMISSIONGUIDE = 8;
    public const int ENUM_SCENE_LOADING = 16;
    public const int ENUM_SCENE_PTFILEVIEWER = 17;
    public const int ENUM_SCENE_STAR_CASTING = 20;
    public const int ENUM_SCENE_SHOP = 21;
    public const int ENUM_SCENE_CHARACTER_COLLECTION = 24;
    public const int ENUM_SCENE_PVP = 26;
    public const int ENUM_SCENE_PVP_LOADING = 27;
    public const int ENUM_SCENE_PVP_REHEARSAL = 28;
    public const int ENUM_SCENE_LUCKYBOX = 29;
    public const int ENUM_SCENE_SPLASH = 31;
    public const int ENUM_SCENE_STARROOM = 32;
    public const int ENUM_SCENE_STAR_DECK_SETTING = 33;
    public const int ENUM_SCENE_QUICK_PLAY = 36;
    public const int ENUM_SCENE_QUICK_STAGE_CLEAR = 37;
    public const int ENUM_SCENE_STORY_PLAYER = 39;
    public const int ENUM_SCENE_GP_RANK_PLAY = 40;
    public const int ENUM_SCENE_TUTORIAL_STAGE_CLEAR = 42;
    public const int ENUM_SCENE_MAIN_QUEST = 43;
    public const int ENUM_SCENE_STAFF_TRAINING = 45;
    public const int ENUM_SCENE_TOTAL_SCHEDULE = 46;
    public const int ENUM_SCENE_PVP_SHOP = 47;
    public const int ENUM_SCENE_LIVE_PVP = 48;
    public const int ENUM_SCENE_LIVE_PVP_ROOM = 49;
    public const int ENUM_SCENE_SECTOR_SELECT = 50;
    public const int ENUM_SCENE_MUSIC_SHOP = 51;
    public const int ENUM_SCENE_AWAKE_TOUR = 52;
    public const int ENUM_SCENE_COSTUME_SHOP = 53;
    public const int ENUM_SCENE_ADVENTURE_SELECT = 54;
    public const int ENUM_SCENE_ADVENTURE_MAIN = 55;

    [TypeConverter(typeof(ServerTypeConverter))]
    public enum ServerType
    {
        /// <summary>
        /// As the zero value, this is what BuildType returns until it is set, whereas the converter
        /// falls back to LIVE.
        /// </summary>
        DEV,
        QA,
        LIVE,
    }

    /// <summary>Type of the build. Set from the settings of the program at start-up.</summary>
    public static ServerType BuildType { get; set; }

    /// <summary>
    /// Evaluated on every read, so the result follows a later call of DetermineLanguage.
    /// </summary>
    public static string LangStr => LanguageDefine.LanguageString;
    public static string FallbackLangStr => LanguageDefine.FallbackLanguageString;
    /// <summary>
    /// False while the current language is cn, because cn is also the fallback.
    /// </summary>
    public static bool NeedFallbackLang => LanguageDefine.Language != LanguageDefine.FallbackLanguage;

    public sealed class ServerTypeConverter : TypeConverterBase<ServerType>
    {
        /// <summary>
        /// Matching is case-sensitive: "QA" gives QA, but "qa", null and an empty text give LIVE
        /// without an error.
        /// </summary>
        public override ServerType DoConvertFrom(string? text) =>
            text switch
            {
                "DEV" => ServerType.DEV,
                "QA" => ServerType.QA,
                _ => ServerType.LIVE,
            };

        /// <summary>
        /// Writes the member's name, so renaming DEV or QA also requires changing the strings in
        /// DoConvertFrom, or the text would be read back as LIVE.
        /// </summary>
        public override string DoConvertTo(ServerType value) => value.ToString();
    }
}
