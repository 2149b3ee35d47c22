using Velmora.Data;

namespace Velmora;

/// <summary>
/// Gives widgets access to the tables and to the player's account. Read the properties again for each use: a story can
/// replace some of them to show other values, and null restores those of the player.
/// </summary>
public static class ScreenMappers
{
    static VL2DataManager? Tables => VL2Util.tableDataManager;
    static VL2UserManager? Player => VL2Util.userDataManager;

    public static IUserStatusMapper? UserStatusMapper
    {
        get => field ?? Player?.User;
        set;
    }
    public static IUserItemMapper? UserItemMapper
    {
        get => field ?? Player?.ItemManager;
        set;
    }
    public static IUserShopMapper? UserShopMapper
    {
        get => field ?? Player?.ShopManager;
        set;
    }

    public static IUserCharacterMapper? UserCharacterMapper => Player?.CharacterManager;
    public static IUserMenuContentsMapper? UserMenuContentsMapper => Player?.MenuContentsManager;
    public static IUserMainQuestMapper? UserMainQuestMapper => Player?.MainQuestManager;
    public static IUserGhostPVPMapper? UserGhostPVPMapper => Player?.GhostPVPManager;
    public static IUserChatMapper? UserChatMapper => Player?.ChatManager;
    public static IUnlockConditionChecker? ConditionChecker => Player?.UnlockManager.GetConditionChecker();

    public static IAssetMapper? AssetMapper => Tables?.AssetLoader;
    public static IItemMapper? ItemMapper => Tables?.ItemManager;
    public static IIconPathMapper? IconPathMapper => Tables?.IconPathLoader;
    public static IShopMapper? ShopMapper => Tables?.ShopManager;
    public static IUserExpMapper? UserExpMapper => Tables?.UserExpLoader;
    public static ISectorInfoMapper? SectorInfoMapper => Tables?.SectorInfoLoader;
    public static IHelpLinkUrlMapper? HelpLinkMapper => Tables?.HelpLinkUrlLoader;
    public static IMenuContentsMapper? MenuContentsMapper => Tables?.MenuContentsLoader;
}
