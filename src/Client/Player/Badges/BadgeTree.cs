/*
 * Turns a flat table into the tree of badge nodes that TickerManager holds. Each row gives a
 * parent, a node kind and the keys to create below that parent, and Build adds them from top to
 * bottom. A row can therefore only use a parent that an earlier row has created. SOCIAL_NEW gets
 * its second parent after the loop, when both nodes of that link exist.
 */
using static Velmora.TickerNode.NodeType;

namespace Velmora;

/// <summary>Defines the tree of badges for new or unseen content.</summary>
public static class BadgeTree
{
    // csharpier-ignore
    /// <summary>The nodes with their parents, from top to bottom. An empty parent stands for the root.</summary>
    static readonly (string Parent, TickerNode.NodeType Kind, string[] Keys)[] nodes =
    [
        ("", None, ["MAIN_LEFT_MENU_NEW", "CHARACTER_BOOK"]),
        ("", Terminal, ["SOCIAL_NEW", "MAIL_POPUP", "EVENT_NEW"]),
        ("SOCIAL_NEW", Terminal, ["FRIEND_RECEIVE_GIFT_NEW", "FRIEND_REQUEST_NEW"]),
        ("MAIL_POPUP", Terminal, ["MAIL_GIFT_PAGE", "MAIL_SOCIAL_POINT_PAGE", "TEXT_NOTICE_PAGE"]),
        ("", None, ["QUEST_COMPLETE"]),
        ("QUEST_COMPLETE", Terminal, ["DAILY_MISSION", "ACHIEVEMENT"]),
        ("", Counter, ["LUCKYBOX"]),
        ("", Terminal, ["NEW_OPEN_STORY", "SOLOPLAY_NEWSONG", "SOLO_NEW", DefineTicker.MAIN_INGAMEEVENT_NEW, "GRANDPRIX_NEW", "TUTORIAL_NEW"]),
        ("NEW_OPEN_STORY", Terminal, ["STORYMODE_NEWEPISODE_1", "STORYMODE_NEWEPISODE_2", "STORYMODE_NEWEPISODE_101"]),
        ("SOLO_NEW", Terminal, ["SOLOPLAY_EVENT_DUNGEON_NEW", "SOLOPLAY_TOUR_COMPLETE"]),
        (DefineTicker.MAIN_INGAMEEVENT_NEW, Terminal, [DefineTicker.MAIN_PLAYEVENT_NEW, DefineTicker.MARIGO_NEW]),
        ("GRANDPRIX_NEW", Terminal, ["GP_RANKMODE_NEW", "GP_GHOSTPVP_NEW"]),
        ("GP_GHOSTPVP_NEW", Terminal, ["GO_GHOSTPVP_MATCH_NEW", "GO_GHOSTPVP_DEFENCE_NEW"]),
        ("TUTORIAL_NEW", Terminal, ["NEW_OPEN_TUTORIAL", "INGAME_TUTORIAL_NEW"]),
        ("", Terminal, ["MANAGEMENT_NEW", "COLLECTION_NEW", "GACHA_SCENE_FREE", "GACHA_SCENE"]),
        ("MANAGEMENT_NEW", Terminal, ["ANTEROOM_NEW"]),
        ("ANTEROOM_NEW", Terminal, ["ENHANCE_NEW", "CLASSUP_NEW", "AWAKENING_SCENE", "SCHEDULE_NEW", "SUPER_ENHANCE_NEW"]),
        ("COLLECTION_NEW", Terminal, ["COLLECTION_GROUP_REWARD_NEW", "COLLECTION_GROUP_STORY_NEW"]),
        ("GACHA_SCENE", Terminal, ["NEW_OPEN_STAR_CASTING"]),
        ("NEW_OPEN_STAR_CASTING", Terminal, ["GACHA_PAGE", "SCOUT_PAGE", "STAFFGACHA_PAGE"]),
        ("", Counter, ["CASTING_LEGEND_COUNT", "CASTING_PICKUP_COUNT", "CASTING_SUPER_COUNT", "CASTING_NORMAL_COUNT", "CASTING_TYPE_COUNT"]),
        ("", Terminal, ["SHOP_NEW", "ADVENTURE_NEW"]),
        ("SHOP_NEW", Terminal, ["SHOP_SCENE", "GP_SHOP_SCENE", "MUSIC_SHOP_SCENE"]),
        ("ADVENTURE_NEW", Terminal, ["ADVENTURE_MISSION_NEW"]),
    ];

    /// <summary>Replaces the current tree with a new one.</summary>
    public static void Build()
    {
        // Has to come before Instance is read, so that the nodes are added to the restarted tree.
        TickerManager.Restart();
        var tree = TickerManager.Instance;
        // The order of the rows matters: MANAGEMENT_NEW creates ANTEROOM_NEW, and only then can
        // the next row hang ENHANCE_NEW and its siblings below it. Moved up, that row would look
        // for a parent that is not there yet.
        foreach (var (parent, kind, keys) in nodes)
        foreach (string key in keys)
        {
            // Parents are looked up by key alone, without a path, so a key should occur only once
            // in the table. QUEST_COMPLETE, for example, is added at the root first, then found
            // again for DAILY_MISSION and once more for ACHIEVEMENT.
            if (parent == "")
                tree.AddChildNode(kind, key);
            else
                tree.FindNode(parent).AddChildNode(kind, key);
        }
        // The friends have a badge of their own, and are also part of the left menu.
        tree.FindNode("MAIN_LEFT_MENU_NEW").AddChileNode(tree.FindNode("SOCIAL_NEW"));
    }
}
