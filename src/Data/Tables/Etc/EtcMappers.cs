namespace Velmora.Data;

public interface IIconPathMapper
{
    IconPathBase? GetIconPath(IconType type, int id, IconSizeType size);
}

public interface IAssetMapper
{
    AssetBase? GetAssetBase(int id);

    /// <summary>The first row's id of that type; 0 when there is none.</summary>
    int GetAssetId(AssetType type);
}

public interface IUserExpMapper
{
    /// <summary>What the account needs within a level; 0 at the highest.</summary>
    int GetUserExp(int level);

    int GetUserLevel(int exp);
    bool IsUserLevelChanged(int level, int newExp);

    /// <summary>0 to 1.</summary>
    float GetUserExpRatio(int level, int exp);

    int GetMaxLevel();
    int GetRemainExp(int level, int exp);
}

public interface IUserLevelRewardMapper
{
    UserLevelReward? GetUserLevelReward(int level);
}

public interface IMenuContentsMapper
{
    IReadOnlyList<MenuContentsBase> GetAllMenuContents();
    MenuContentsBase? GetMenuContents(int contentsId);
    MenuContentsBase? GetMenuContents(string contentsName);

    /// <summary>The keys to press that open a song's hidden pattern.</summary>
    MenuContentsBase? GetHiddenCommand(int songId);
}

public interface IHelpLinkUrlMapper
{
    /// <summary>The page for the country that the player registered in; empty when there is none.</summary>
    string GetHelpLinkUrl(int sceneId);
}

public interface ISectorInfoMapper
{
    IReadOnlyList<SectorInfoBase> GetSectorInfoList();

    /// <summary>Never null: an unknown region has empty texts.</summary>
    SectorInfoBase GetSectorInfoBase(int id);
}

public interface IOutGameTutorialKeyMapper
{
    string GetOutGameTutorialKey(int sceneId);
}

public interface IPopupTutorialKeyMapper
{
    string GetPopupTutorialKey(string popupClassName);
}

public interface IThemeDefineMapper
{
    string? GetThemeKey(int themeId);
}

public interface IManagerQuoteMapper
{
    IReadOnlyList<ManagerQuoteContext> GetReadOnlyContextList(int priority);
}
