namespace Velmora.Data;

/// <summary>Small tables that belong to no other group.</summary>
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
        Repeated.FirstWins
    );

    readonly GameTable<int, AssetBase> assets = new("Etc/vl2_bt_asset_type", static row => row.Id, Repeated.FirstWins);
    readonly GameTable<int, UserExp> exps = new("Etc/vl2_bt_exp", static row => row.Level);
    readonly GameTable<int, UserLevelReward> levelRewards = new(
        "Etc/vl2_bt_user_level_reward",
        static row => row.UserLevel,
        Repeated.FirstWins
    );

    readonly GameTable<string, MenuContentsBase> menu = new(
        "Etc/unlock_contents",
        static row => row.ContentsName,
        Repeated.FirstWins
    )
    {
        Complaint = "Already contains key : {0}",
    };

    readonly GameTable<int, HelpLinkUrlBase> helpLinks = new(
        "Etc/helpLinkUrl",
        static row => row.SceneId,
        Repeated.FirstWins
    );
    readonly GameTable<int, SectorInfoBase> sectors = new(
        "Etc/vl2_bt_area_table_",
        static row => row.Id,
        Repeated.FirstWins
    );
    readonly GameTable<int, OutGameTutorialKey> sceneLessons = new(
        "Etc/OutGameTutorialKey",
        static row => row.SceneId,
        Repeated.FirstWins
    );
    readonly GameTable<string, PopupTutorialKey> popupLessons = new(
        "Etc/PopupTutorialKey",
        static row => row.PopupClassName,
        Repeated.FirstWins
    );
    readonly GameTable<int, ThemeDefineBase> themes = new("Etc/theme_define", static row => row.Id);

    UserLevels levels = new(new Dictionary<int, UserExp>());
    MenuContentsBase[] menuContents = [];

    public override IEnumerable<GameTable[]> Waves()
    {
        yield return [icons, assets, exps, levelRewards, menu, helpLinks, sectors, sceneLessons, popupLessons, themes];
        levels = new(exps.ByKey);
        menuContents = [.. menu.ByKey.Values];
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

    public int GetAssetId(AssetType type) => assets.Rows.FirstOrDefault(row => row.Type == type)?.Id ?? 0;

    public int GetUserExp(int level) => levels.ExpOf(level);

    public int GetUserLevel(int exp) => levels.LevelAt(exp);

    public bool IsUserLevelChanged(int level, int newExp) => newExp >= GetUserExp(level);

    public float GetUserExpRatio(int level, int exp) =>
        GetUserExp(level) is > 0 and var needed ? (float)exp / needed : 0;

    public int GetMaxLevel() => levels.Highest;

    public int GetRemainExp(int level, int exp) => GetUserExp(level) is not 0 and var needed ? needed - exp : 0;

    public UserLevelReward? GetUserLevelReward(int level) => levelRewards.Find(level);

    public IReadOnlyList<MenuContentsBase> GetAllMenuContents() => menuContents;

    public MenuContentsBase? GetMenuContents(int contentsId) =>
        Array.Find(menuContents, entry => entry.ContentsId == contentsId);

    public MenuContentsBase? GetMenuContents(string contentsName) => menu.Find(contentsName);

    public MenuContentsBase? GetHiddenCommand(int songId) => menu.Find($"__HIDDEN_COMMAND_{songId}__");

    public string GetHelpLinkUrl(int sceneId) =>
        helpLinks.Find(sceneId) is not { } links
            ? ""
            : TableSource.Nation().ToLowerInvariant() switch
            {
                "kr" => links.Url_KR,
                "jp" => links.Url_JP,
                _ => "",
            };

    public IReadOnlyList<SectorInfoBase> GetSectorInfoList() => sectors.Rows;

    public SectorInfoBase GetSectorInfoBase(int id) => sectors.Find(id) ?? new() { Id = id };

    public string GetOutGameTutorialKey(int sceneId) => sceneLessons.Find(sceneId)?.ResKey ?? "";

    public string GetPopupTutorialKey(string popupClassName) => popupLessons.Find(popupClassName)?.ResKey ?? "";

    public string? GetThemeKey(int themeId) => themes.Find(themeId)?.ThemeKey;

    /// <summary>The manager has no lines of his own yet.</summary>
    public IReadOnlyList<ManagerQuoteContext> GetReadOnlyContextList(int priority) => [];
}
