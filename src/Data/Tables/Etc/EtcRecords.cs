namespace Velmora.Data;

/// <summary>Something that is locked until the player has met all of its conditions.</summary>
public interface IUnlockCondition
{
    IReadOnlyDictionary<ConditionType, int> UnlockConditions { get; }
}

/// <summary>A part of the game that the player has to unlock.</summary>
public interface IMenuContentsBase
{
    int ContentsId { get; }
    string ContentsName { get; }
    int ConditionClearCount { get; }
    int ConditionUserLevel { get; }
    int ConditionStoryEpisodeComplete { get; }
    string UnlockPopupStringKey { get; }
}

// csharpier-ignore-start
/// <summary>An icon in one size.</summary>
public sealed class IconPathBase
{
    [CsvColumn("type")] public IconType IconType { get; set; }
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("size")] public IconSizeType IconSizeType { get; set; }
    [CsvColumn("atlas_name")] public string AtlasName { get; set; } = "";
    [CsvColumn("sprite_name")] public string SpriteName { get; set; } = "";
}

/// <summary>A currency with the ID that rewards use.</summary>
public sealed class AssetBase
{
    [CsvColumn("asset_type_id")] public int Id { get; set; }
    [CsvColumn("type")] public AssetType Type { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
}

/// <summary>The experience that the player's account needs to complete a level.</summary>
public sealed class UserExp
{
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
}

/// <summary>What a level of the player's account gives.</summary>
public sealed class UserLevelReward
{
    [CsvColumn("user_level")] public int UserLevel { get; set; }
    [CsvColumn("hp")] public int HP { get; set; }
    [CsvColumn("max_stamina")] public int MaxStamia { get; set; }
    [CsvColumn("bonus_stamina")] public int BonusStamia { get; set; }
}
// csharpier-ignore-end

/// <summary>A part of the game that the player has to unlock.</summary>
public sealed class MenuContentsBase : IMenuContentsBase, IUnlockCondition
{
    // csharpier-ignore-start
    [CsvColumn("contents_id")] public int ContentsId { get; set; }
    [CsvColumn("contents_name")] public string ContentsName { get; set; } = "";
    [CsvColumn("condition_clear_count")] public int ConditionClearCount { get; set; }
    [CsvColumn("condition_user_level")] public int ConditionUserLevel { get; set; }
    [CsvColumn("condition_episode_complete")] public int ConditionStoryEpisodeComplete { get; set; }
    [CsvColumn("unlock_popup_string_key")] public string UnlockPopupStringKey { get; set; } = "";
    // csharpier-ignore-end

    /// <summary>The values that the player must have reached. Set after loading.</summary>
    public IReadOnlyDictionary<ConditionType, int> UnlockConditions { get; set; } =
        new Dictionary<ConditionType, int>();
}

// csharpier-ignore-start
/// <summary>The addresses of a screen's help pages.</summary>
public sealed class HelpLinkUrlBase
{
    [CsvColumn("scene_id")] public int SceneId { get; set; }
    [CsvColumn("url_kr")] public string Url_KR { get; set; } = "";
    [CsvColumn("url_jp")] public string Url_JP { get; set; } = "";
    [CsvColumn("desc")] public string Desc { get; set; } = "";
}

/// <summary>A region of the game world. Each player belongs to one.</summary>
public sealed class SectorInfoBase
{
    [CsvColumn("item_id")] public int Id { get; set; }
    [CsvColumn("name")] public string SectorName { get; set; } = "";
    [CsvColumn("character_path")] public string CharacterPath { get; set; } = "";
    [CsvColumn("icon_path")] public string IconPath { get; set; } = "";
    [CsvColumn("description")] public string Description { get; set; } = "";
}

/// <summary>The script of a screen's tutorial.</summary>
public sealed class OutGameTutorialKey
{
    [CsvColumn("scene_id")] public int SceneId { get; set; }
    [CsvColumn("res_key")] public string ResKey { get; set; } = "";
    [CsvColumn("desc")] public string Desc { get; set; } = "";
}

/// <summary>The script of a popup's tutorial.</summary>
public sealed class PopupTutorialKey
{
    [CsvColumn("popup_class_name")] public string PopupClassName { get; set; } = "";
    [CsvColumn("res_key")] public string ResKey { get; set; } = "";
    [CsvColumn("desc")] public string Desc { get; set; } = "";
}

/// <summary>A theme of the lobby.</summary>
public sealed class ThemeDefineBase
{
    [CsvColumn("theme_id")] public int Id { get; set; }
    [CsvColumn("theme_key")] public string ThemeKey { get; set; } = "";
}

/// <summary>A line that the player's manager says.</summary>
public sealed class ManagerQuoteContext
{
    [CsvColumn("priority")] public int PriorityKey { get; set; }
    [CsvColumn("text")] public string Text { get; set; } = "";
    [CsvColumn("repeat")] public bool Repeat { get; set; }
    [CsvColumn("time")] public bool Time { get; set; }
}

/// <summary>Another game of the publisher.</summary>
public sealed class MoreGames
{
    [CsvColumn("app_id")] public int AppId { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("description")] public string Description { get; set; } = "";
}
// csharpier-ignore-end
