/*
 * Creates the managers of the player's features and connects those that depend on each other. The
 * constructor and later resets both go through ResetAll, which passes managers to the constructors
 * of others, so its order matters. The object itself survives a reset while its managers don't:
 * read them through the properties, because a stored reference still points to the data from
 * before the reset.
 */
namespace Velmora;

/// <summary>Holds the data of the logged-in player. There is one manager for each feature of the game.</summary>
public sealed class VL2UserManager
{
    public VL2UserManager() => ResetAll();

    /// <summary>
    /// The null! here and below only satisfies the compiler, as the constructor fills the
    /// properties through ResetAll.
    /// </summary>
    public VLUUserManager User { get; private set; } = null!;
    public VLUCharacterManager CharacterManager { get; private set; } = null!;
    public VLUDeckManager DeckManager { get; private set; } = null!;
    public VLUItemManager ItemManager { get; private set; } = null!;
    public VLUQuestManager QuestManager { get; private set; } = null!;
    public VLUMailManager MailManager { get; private set; } = null!;
    public VLUGachaManager GachaManager { get; private set; } = null!;
    public VLUAttendManager AttendManager { get; private set; } = null!;
    public VLUQuickPlayManager QuickPlayManager { get; private set; } = null!;
    public VLUMenuContentsManager MenuContentsManager { get; private set; } = null!;
    public VLUUnlockManager UnlockManager { get; private set; } = null!;
    public VLUShopManager ShopManager { get; private set; } = null!;
    public VLURouletteManager RouletteManager { get; private set; } = null!;
    public VLUCharacterCollectionManager CharacterCollectionManager { get; private set; } = null!;
    public VLURankPlayManager RankPlayManager { get; private set; } = null!;
    public VLUAwakeningManager AwakeningManager { get; private set; } = null!;
    public VLUMainQuestManager MainQuestManager { get; private set; } = null!;
    public VLUStaffManager StaffManager { get; private set; } = null!;
    public VLUGhostPVPManager GhostPVPManager { get; private set; } = null!;
    public VLUEventManager EventManager { get; private set; } = null!;
    public VLUChatManager ChatManager { get; private set; } = null!;
    public VLUSectorManager SectorManager { get; private set; } = null!;
    public VLUSocialManager SocialManager { get; private set; } = null!;
    public VLUTourManager TourManager { get; private set; } = null!;
    public VLUAdventureManager AdventureManager { get; private set; } = null!;

    /// <summary>The star whom the player has selected to represent them, or null if there is none.</summary>
    public CharacterData? MainStar =>
        CharacterManager.GetCharacterDataByInvenId(User.Asset.RepresentiveCharacterInvenId);

    /// <summary>
    /// Replaces all managers with new, empty ones. They must be initialized again before they are used.
    /// </summary>
    public void ResetAll()
    {
        // This manager and the next four come first because CharacterManager receives them. If one
        // were created later, CharacterManager would get null on the first run and the discarded
        // manager on a reset.
        User = new();
        MenuContentsManager = new();
        CharacterCollectionManager = new();
        QuestManager = new();
        AwakeningManager = new();
        CharacterManager = new(User, CharacterCollectionManager, QuestManager, MenuContentsManager, AwakeningManager);
        // Needs the new CharacterManager from the line above.
        DeckManager = new(User, CharacterManager);
        ItemManager = new();
        MailManager = new(MenuContentsManager);
        // Needs the new ItemManager, so it can't move above it.
        GachaManager = new(User, ItemManager, MenuContentsManager);
        AttendManager = new();
        QuickPlayManager = new();
        // Starts without a condition checker and without registered contents, so both Initialize
        // and the AddUnlockableContents calls have to be repeated after a reset.
        UnlockManager = new();
        ShopManager = new();
        RouletteManager = new();
        RankPlayManager = new();
        // Has no quests until its Initailize runs again.
        MainQuestManager = new();
        StaffManager = new();
        GhostPVPManager = new();
        EventManager = new();
        ChatManager = new();
        SectorManager = new();
        SocialManager = new();
        TourManager = new();
        AdventureManager = new();
    }
}
