/*
 * Wires the managers held by the player object to the table managers and to one another, so that
 * each gets its collaborators through its Initialize call instead of looking them up. Connect does
 * this in one pass and also links level-ups of the account to the unlocking of content.
 * ConnectNotifications is a separate step that hooks some of the same managers to events of the
 * UI. Both keep no state of their own and work on the objects that the caller passes in.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>Connects the managers of the player's data to the tables and to each other.</summary>
public static class PlayerDependencySetup
{
    /// <summary>
    /// Passed along with the key SNS_MAX_FRIEND_COUNT when the limit is looked up, so changing it
    /// does not override a value from the config table.
    /// </summary>
    const int FriendLimit = 100;

    /// <summary>
    /// Initializes all managers. The badge tree is built first, because the managers register their evaluators on its
    /// nodes.
    /// </summary>
    public static void Connect(VL2UserManager player, VL2DataManager tables)
    {
        BadgeTree.Build();
        var config = tables.ConfigManager;
        var songs = tables.SongManager;
        var stars = tables.CharacterManager;
        var items = tables.ItemManager;
        var account = player.User;
        var menu = player.MenuContentsManager;

        // The account receives the quest manager here, and the quest manager receives the account
        // further down. As they refer to each other, one of them has to be handed over before its
        // own Initialize has run.
        account.Initialize(
            config,
            tables.UserExpLoader,
            tables.UserLevelRewardLoader,
            tables.ShopManager,
            tables.AssetLoader,
            player.QuestManager,
            tables.ThemeDefineLoader
        );
        menu.Initialize(tables.MenuContentsLoader);
        player.CharacterManager.Initialize(tables);
        player.ItemManager.Initialize(items);
        player.MailManager.Initialize(tables, player);
        player.DeckManager.Initialize(stars, tables.SkillManager);
        player.GachaManager.Initialize(tables.GachaManager, tables.GachaManager, stars, config);
        player.RankPlayManager.Initialize(config, songs, songs, menu);
        player.UnlockManager.Initialize(account, player.MainQuestManager, player.QuickPlayManager);
        player.UnlockManager.AddUnlockableContents(UnlockableContentsType.MainQuest, player.MainQuestManager);
        player.UnlockManager.AddUnlockableContents(UnlockableContentsType.MenuContents, menu);
        // The level itself is ignored: each level-up makes the unlock manager go through its
        // contents again.
        account.RegisterOnLevelUpCallback(_ => player.UnlockManager.ProcessUnlock());
        player.QuickPlayManager.Initialize(songs, tables.QuickPlayManager, tables.QuickPlayManager, config, menu);
        player.ShopManager.Initialize(player.QuickPlayManager, menu, tables.ShopManager);
        // The method is handed over, not called. The event manager gets its own Initialize only
        // further down, so its events are to be asked for later, when the quest manager needs
        // them.
        player.QuestManager.MissionEvents = player.EventManager.GetMissionEvents;
        player.QuestManager.Initialize(
            stars,
            stars,
            tables.MainQuestManager,
            tables.QuestManager,
            account,
            player.QuickPlayManager,
            player.AdventureManager,
            menu
        );
        player.RouletteManager.Initialize(config, menu);
        player.AwakeningManager.Initialize(items, stars, player.CharacterManager, player.ItemManager, account);
        player.MainQuestManager.Initailize(tables.MainQuestManager, songs, songs, account);
        player.StaffManager.Initialize(tables.StaffManager, player.QuestManager);
        player.GhostPVPManager.Initialize(
            songs,
            songs,
            stars,
            tables.GhostPVPManager,
            config,
            player.DeckManager,
            player.CharacterManager,
            menu
        );
        player.ChatManager.Initialize(player.CharacterManager, stars, tables.StringManager, account);
        // The limit is read right here and passed as a plain number, so the config table must be
        // loaded before Connect is called.
        player.SocialManager.Initialize(
            player.QuestManager,
            config.GetConfigValue("SNS_MAX_FRIEND_COUNT", FriendLimit)
        );
        player.TourManager.Initialize(tables.AwakeTourManager);
        player.EventManager.Initialize(menu);
        player.CharacterCollectionManager.Initialize(tables.CostumeManager);
        player.AdventureManager.Initialize(tables.AdventureManager);
    }

    /// <summary>
    /// Lets the managers schedule their local notifications when the game is paused or ends, and cancel them when it
    /// resumes.
    /// </summary>
    public static void ConnectNotifications(VL2UserManager player, IWebUI ui)
    {
        ILocalPushReserveDataMapper[] managers =
        [
            player.User,
            player.RouletteManager,
            player.GachaManager,
            player.CharacterManager,
            player.TourManager,
        ];
        foreach (var manager in managers)
        {
            // Handlers add up, so a second call with the same objects would run each manager twice
            // per event.
            ui.ReserveLocalPush += manager.ReserveLocalPush;
            ui.CancelLocalPush += manager.CancelLocalPush;
        }
    }
}
