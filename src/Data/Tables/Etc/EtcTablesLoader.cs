namespace Velmora.Data;

/// <summary>Small tables that belong to no other group.</summary>
public sealed partial class EtcTablesLoader() : TableManager("Etc"),
    IIconPathMapper, IAssetMapper, IUserExpMapper, IUserLevelRewardMapper, IMenuContentsMapper, IHelpLinkUrlMapper, ISectorInfoMapper, IOutGameTutorialKeyMapper, IPopupTutorialKeyMapper, IThemeDefineMapper, IManagerQuoteMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public IconPathBase? GetIconPath(IconType type, int id, IconSizeType size) => null;

    public AssetBase? GetAssetBase(int id) => null;
    public int GetAssetId(AssetType type) => 0;

    public int GetUserExp(int level) => 0;
    public int GetUserLevel(int exp) => 0;
    public bool IsUserLevelChanged(int level, int newExp) => false;
    public float GetUserExpRatio(int level, int exp) => 0;
    public int GetMaxLevel() => 0;
    public int GetRemainExp(int level, int exp) => 0;

    public UserLevelReward? GetUserLevelReward(int level) => null;

    public IReadOnlyList<MenuContentsBase> GetAllMenuContents() => [];
    public MenuContentsBase? GetMenuContents(int contentsId) => null;
    public MenuContentsBase? GetMenuContents(string contentsName) => null;
    public MenuContentsBase? GetHiddenCommand(int songId) => null;

    public string GetHelpLinkUrl(int sceneId) => "";

    public IReadOnlyList<SectorInfoBase> GetSectorInfoList() => [];
    public SectorInfoBase GetSectorInfoBase(int id) => new() { Id = id };

    public string GetOutGameTutorialKey(int sceneId) => "";

    public string GetPopupTutorialKey(string popupClassName) => "";

    public string? GetThemeKey(int themeId) => null;

    public IReadOnlyList<ManagerQuoteContext> GetReadOnlyContextList(int priority) => [];
}
