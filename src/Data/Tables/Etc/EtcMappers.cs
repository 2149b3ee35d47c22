namespace Velmora.Data;

/// <summary>Finds icons of items, currencies, songs and the like.</summary>
public interface IIconPathMapper
{
    IconPathBase? GetIconPath(IconType type, int id, IconSizeType size);
}

/// <summary>Finds currencies by the IDs that rewards use.</summary>
public interface IAssetMapper
{
    AssetBase? GetAssetBase(int id);

    /// <summary>Returns the ID of a currency, or 0 if the table has none.</summary>
    int GetAssetId(AssetType type);
}

/// <summary>Calculates levels of the player's account from experience.</summary>
public interface IUserExpMapper
{
    /// <summary>Returns the experience that completes a level, or 0 at the highest level.</summary>
    int GetUserExp(int level);

    /// <summary>Returns the lowest level that requires at least this experience, or 0 if there is none.</summary>
    int GetUserLevel(int exp);

    bool IsUserLevelChanged(int level, int newExp);

    /// <summary>Returns the progress within a level, from 0 to 1.</summary>
    float GetUserExpRatio(int level, int exp);

    int GetMaxLevel();

    /// <summary>Returns the experience that is still missing to complete a level.</summary>
    int GetRemainExp(int level, int exp);
}

/// <summary>Finds what a level of the player's account gives.</summary>
public interface IUserLevelRewardMapper
{
    UserLevelReward? GetUserLevelReward(int level);
}

/// <summary>Finds parts of the game and what the player needs to unlock them.</summary>
public interface IMenuContentsMapper
{
    IReadOnlyList<MenuContentsBase> GetAllMenuContents();
    MenuContentsBase? GetMenuContents(int contentsId);
    MenuContentsBase? GetMenuContents(string contentsName);

    /// <summary>
    /// Returns the entry of a song's hidden chart, or null if it has none.
    /// <see cref="MenuContentsBase.UnlockPopupStringKey"/> contains the keys that open it.
    /// </summary>
    MenuContentsBase? GetHiddenCommand(int songId);
}

/// <summary>Finds the help pages of screens.</summary>
public interface IHelpLinkUrlMapper
{
    /// <summary>
    /// Returns the address for the country in which the player has registered, or an empty text if there is none.
    /// </summary>
    string GetHelpLinkUrl(int sceneId);
}

/// <summary>Finds the regions to which players belong.</summary>
public interface ISectorInfoMapper
{
    IReadOnlyList<SectorInfoBase> GetSectorInfoList();

    /// <summary>Returns a region. An unknown one has empty texts.</summary>
    SectorInfoBase GetSectorInfoBase(int id);
}

/// <summary>Finds the tutorial of a screen.</summary>
public interface IOutGameTutorialKeyMapper
{
    string GetOutGameTutorialKey(int sceneId);
}

/// <summary>Finds the tutorial of a popup.</summary>
public interface IPopupTutorialKeyMapper
{
    string GetPopupTutorialKey(string popupClassName);
}

/// <summary>Finds the themes of the lobby.</summary>
public interface IThemeDefineMapper
{
    string? GetThemeKey(int themeId);
}

/// <summary>Finds what the player's manager says.</summary>
public interface IManagerQuoteMapper
{
    IReadOnlyList<ManagerQuoteContext> GetReadOnlyContextList(int priority);
}
