/*
 * Loads ten small, unrelated tables in one batch and answers the lookups of many mapper interfaces
 * from them. Most lookups go straight to a table by its key. Account levels and menu contents
 * instead use the fields levels and menuContents, which GetLoadBatches fills after its batch has
 * been loaded. The caller must therefore run that sequence to its end, or both stay empty.
 */
namespace Velmora.Data;

/// <summary>The small tables that belong to no other group.</summary>
public sealed class EtcTablesLoader()
    : TableManager("Etc"),
        IIconPathMapper,
        IAssetMapper,
        IUserExpMapper,
        IUserLevelRewardMapper,
        IMenuContentsMapper,
        IHelpLinkUrlMapper,
        ISectorInfoMapper,
        IOutGameTutorialKeyMapper,
        IPopupTutorialKeyMapper,
        IThemeDefineMapper,
        IManagerQuoteMapper
{
    readonly GameTable<(IconType, int, IconSizeType), IconPathBase> icons = new(
        "Etc/icon_path",
        static row => (row.IconType, row.Id, row.IconSizeType),
        DuplicateKeys.KeepFirst
    );

    readonly GameTable<int, AssetBase> assets = new(
        "Etc/vl2_bt_asset_type",
        static row => row.Id,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, UserExp> exps = new("Etc/vl2_bt_exp", static row => row.Level);
    readonly GameTable<int, UserLevelReward> levelRewards = new(
        "Etc/vl2_bt_user_level_reward",
        static row => row.UserLevel,
        DuplicateKeys.KeepFirst
    );

    readonly GameTable<string, MenuContentsBase> menuEntries = new(
        "Etc/unlock_contents",
        static row => row.ContentsName,
        DuplicateKeys.KeepFirst
    )
    {
        DuplicateKeyMessage = "Already contains key : {0}",
    };

    readonly GameTable<int, HelpLinkUrlBase> helpLinks = new(
        "Etc/helpLinkUrl",
        static row => row.SceneId,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, SectorInfoBase> sectors = new(
        "Etc/vl2_bt_area_table_",
        static row => row.Id,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, OutGameTutorialKey> sceneTutorials = new(
        "Etc/OutGameTutorialKey",
        static row => row.SceneId,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<string, PopupTutorialKey> popupTutorials = new(
        "Etc/PopupTutorialKey",
        static row => row.PopupClassName,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, ThemeDefineBase> themes = new("Etc/theme_define", static row => row.Id);

    /// <summary>
    /// Starts without rows, so level lookups return 0 before loading.
    /// </summary>
    UserLevels levels = new(new Dictionary<int, UserExp>());
    MenuContentsBase[] menuContents = [];

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return
        [
            icons,
            assets,
            exps,
            levelRewards,
            menuEntries,
            helpLinks,
            sectors,
            sceneTutorials,
            popupTutorials,
            themes,
        ];
        // UserLevels sorts the rows when it is created, so it has to be built after the table has
        // its rows.
        levels = new(exps.ByKey);
        // Taken from the keyed entries, so a repeated name appears once, with its first row.
        menuContents = [.. menuEntries.ByKey.Values];
        // Each entry gets all three conditions, even those whose value is 0.
        foreach (var entry in menuContents)
            entry.UnlockConditions = new Dictionary<ConditionType, int>
            {
                [ConditionType.CT_Level] = entry.ConditionUserLevel,
                [ConditionType.CT_ClearCount] = entry.ConditionClearCount,
                [ConditionType.CT_ClearStoryEpisodeNo] = entry.ConditionStoryEpisodeComplete,
            };
    }

    public IconPathBase? GetIconPath(IconType type, int id, IconSizeType size) => icons.Find((type, id, size));

    public AssetBase? GetAssetBase(int id) => assets.Find(id);

    /// <summary>
    /// Searches by type, which is not the key, and takes the first match in row order.
    /// </summary>
    public int GetAssetId(AssetType type) => assets.Rows.FirstOrDefault(row => row.Type == type)?.Id ?? 0;

    public int GetUserExp(int level) => levels.GetRequiredExp(level);

    /// <summary>
    /// If level 1 needs 100 and level 2 needs 250, then 101 gives level 2, and 251 gives 0 when no
    /// level needs more.
    /// </summary>
    public int GetUserLevel(int exp) => levels.FindLevel(exp);

    public bool IsUserLevelChanged(int level, int newExp) => newExp >= GetUserExp(level);

    public float GetUserExpRatio(int level, int exp)
    {
        int requiredExp = GetUserExp(level);
        // The required experience is 0 at the highest level and for unknown levels, so this check
        // avoids a division by zero. The cast keeps the fraction: 50 of 200 gives 0.25. The result
        // stays between 0 and 1 only while exp lies between 0 and the required value.
        return requiredExp > 0 ? (float)exp / requiredExp : 0;
    }

    public int GetMaxLevel() => levels.MaxLevel;

    public int GetRemainExp(int level, int exp)
    {
        int requiredExp = GetUserExp(level);
        // Without the check for 0, the highest level would give a negative number, -exp.
        // Otherwise, 50 of 200 leaves 150.
        return requiredExp == 0 ? 0 : requiredExp - exp;
    }

    public UserLevelReward? GetUserLevelReward(int level) => levelRewards.Find(level);

    public IReadOnlyList<MenuContentsBase> GetAllMenuContents() => menuContents;

    /// <summary>
    /// The table is keyed by name, so a search by ID goes through the array and returns the first
    /// match.
    /// </summary>
    public MenuContentsBase? GetMenuContents(int contentsId) =>
        Array.Find(menuContents, entry => entry.ContentsId == contentsId);

    public MenuContentsBase? GetMenuContents(string contentsName) => menuEntries.Find(contentsName);

    /// <summary>
    /// Hidden charts are stored as menu contents under a special name: song 12 is found as
    /// __HIDDEN_COMMAND_12__. The names in the table must match this pattern exactly.
    /// </summary>
    public MenuContentsBase? GetHiddenCommand(int songId) => menuEntries.Find($"__HIDDEN_COMMAND_{songId}__");

    public string GetHelpLinkUrl(int sceneId)
    {
        if (helpLinks.Find(sceneId) is not { } links)
            return "";
        // Lower case makes "KR" and "kr" equal, and the invariant form keeps this independent of
        // the system's language. Other countries get an empty text even if the screen has a row.
        return TableSource.GetCountry().ToLowerInvariant() switch
        {
            "kr" => links.Url_KR,
            "jp" => links.Url_JP,
            _ => "",
        };
    }

    public IReadOnlyList<SectorInfoBase> GetSectorInfoList() => sectors.Rows;

    public SectorInfoBase GetSectorInfoBase(int id) => sectors.Find(id) ?? new() { Id = id };

    public string GetOutGameTutorialKey(int sceneId) => sceneTutorials.Find(sceneId)?.ResKey ?? "";

    public string GetPopupTutorialKey(string popupClassName) => popupTutorials.Find(popupClassName)?.ResKey ?? "";

    /// <summary>
    /// Gives null for an unknown theme, whereas the tutorial lookups above give an empty text.
    /// </summary>
    public string? GetThemeKey(int themeId) => themes.Find(themeId)?.ThemeKey;

    /// <summary>Always returns an empty list, since no table has lines of the manager yet.</summary>
    public IReadOnlyList<ManagerQuoteContext> GetReadOnlyContextList(int priority) => [];
}
