namespace Velmora.Content.Tables;

// The rules: which columns refer to other tables, and which rows must exist.
partial class TableCheck
{
    const string Stars = "character/vl2_bt_character.character_id";
    const string Songs = "Song/vl2_bt_song_cn.song_id";
    const string Patterns = "Song/vl2_bt_song_pattern.song_pattern_id";
    const string Items = "Item/vl2_bt_item_cn.item_id";
    const string Skills = "Skill/vl2_bt_skill.skill_id";
    const string Costumes = "Costume/vl2_bt_costume.costume_id";
    const string Staff = "Staff/vl2_bt_staff_cn.staff_id";
    const string Packages = "Shop/vl2_bt_package.package_id";
    const string Quests = "MainQuest/vl2_bt_main_quest.main_quest_id";
    const string Texts = "String/ui_strings_cn.id";
    const string Popups = "String/popup_strings_cn.id";
    const string SequenceFiles = "Scenario/Sequence/*_seq";
    const string ScriptFiles = "Scenario/Talk_cn/*_script";

    /// <summary>
    /// Columns, and the targets that must contain their cells. A column that ends with "#" stands for several columns
    /// with the numbers 1 to 9.
    /// </summary>
    static readonly (string Column, string Target)[] references =
    [
        (Stars, "character/characterName_cn.character_id"),
        ("character/characterName_cn.character_id", Stars),
        ("character/vl2_bt_character.skill_id", Skills),
        ("character/vl2_bt_character_awakening_material.base_character_id", Stars),
        ("character/vl2_bt_character_detail.character_id", Stars),
        ("character/vl2_bt_character_scenario_cn.character_id", Stars),
        ("character/character_scenario_expression.character_id", Stars),
        ("character/vl2_bt_character_group.character_id_#", Stars),
        ("character/vl2_bt_collection_group.character_id_#", Stars),
        ("character/vl2_bt_collection_group.theater_id", "Theater/theater_installation.theater_id"),
        (Skills, "Skill/skill_desc_cn.desc_id"),
        (Skills, "Skill/skill_level.skill_id"),
        ("Skill/skill_level.skill_id", Skills),
        ("Skill/vl2_bt_costume_skill.costume_id", Costumes),
        ("Costume/vl2_bt_costume.theme_id", "Costume/vl2_bt_costume_theme.theme_id"),
        ("Costume/vl2_bt_costume.character_id", Stars),
        ("Song/vl2_bt_song_pattern.song_id", Songs),
        ("Song/vl2_bt_song_country.song_id", Songs),
        ("QuickPlay/vl2_bt_quick_mission.song_id", Songs),
        ("QuickPlay/vl2_bt_quick_mission.quick_mission_id", "QuickPlay/quick_songMission_description_cn.id"),
        ("QuickPlay/vl2_bt_quick_mission.quick_mission_id", "QuickPlay/vl2_bt_quick_songmission_reward.id"),
        ("QuickPlay/vl2_bt_quick_mission_complete_reward.song_id", Songs),
        ("Item/vl2_bt_item_exchange.from_item_id", Items),
        ("Item/vl2_bt_item_exchange.to_item_id", Items),
        ("Item/vl2_bt_item_exchange.description", Texts),
        ("Tour/vl2_bt_tour.reward_id", Items),
        ("Shop/vl2_bt_package.shop_id", "Shop/vl2_bt_shop.shop_id"),
        ("Shop/vl2_bt_package_cycle.package_id", Packages),
        ("Shop/vl2_bt_package_store.package_id", Packages),
        ("Shop/vl2_bt_package_product.package_id", Packages),
        ("Shop/vl2_bt_package_product.product_id", "Shop/vl2_bt_product.product_id"),
        ("Shop/shopUI_cn.package_id", Packages),
        ("Shop/packageUI_cn.package_id", Packages),
        ("Gacha/gacha_ui.gacha_id", "Gacha/vl2_bt_gacha.gacha_id"),
        ("Gacha/gacha_ui.starcasting_name", Texts),
        (
            "MainQuest/vl2_bt_main_quest.main_quest_episode_id",
            "MainQuest/vl2_bt_main_quest_episode.main_quest_episode_id"
        ),
        ("MainQuest/vl2_bt_main_quest.song_pattern_id", Patterns),
        ("MainQuest/vl2_bt_main_quest.resource_key", SequenceFiles),
        ("MainQuest/vl2_bt_main_quest.resource_key", ScriptFiles),
        (Quests, "MainQuest/mainquest_string_cn.quest_id"),
        (Quests, "MainQuest/mainquest_quest_pos.main_quest_id"),
        ("MainQuest/mainquest_string_cn.quest_id", Quests),
        ("MainQuest/mainquest_quest_pos.main_quest_id", Quests),
        ("Quest/vl2_bt_achievement_detail.achievement_id", "Quest/vl2_bt_achievement.achievement_id"),
        ("Quest/vl2_bt_achievement_detail.name_id", Texts),
        ("Quest/vl2_bt_achievement_detail.description_id", Texts),
        ("Quest/vl2_bt_adventure_mission_detail.achievement_id", "Quest/vl2_bt_adventure_mission.achievement_id"),
        (
            "Quest/vl2_bt_sudden_mission.sudden_mission_id",
            "Quest/vl2_bt_sudden_mission_reward.sudden_mission_reward_id"
        ),
        ("Quest/vl2_bt_collection_group_quest.group_id", "character/vl2_bt_collection_group.group_id"),
        ("Quest/vl2_bt_collection_group_reward.group_id", "character/vl2_bt_collection_group.group_id"),
        ("Rank/vl2_bt_rank_tier.ui_string_key", Texts),
        ("GhostPVP/vl2_bt_pvp_rank.ranking_name", Texts),
        ("GhostPVP/vl2_bt_pvp_rank_reward.ranking_grade", "GhostPVP/vl2_bt_pvp_rank.ranking_grade"),
        ("Adventure/vl2_bt_adventure_stage.song_id", Songs),
        ("Adventure/vl2_bt_adventure_stage.character_id", Stars),
        ("Adventure/vl2_bt_adventure_stage.season_id", "Adventure/adventureUI_cn.season_id"),
        ("Adventure/vl2_bt_adventure_stage.season_id", "Adventure/Map/map_s*"),
        ("Adventure/vl2_bt_adventure_exchange.item_id", Items),
        ("Adventure/adventureUI_cn.legend_char_id", Stars),
        ("Adventure/AdventureTalk.RESOURCE_KEY", "Adventure/Talk_cn/*_script"),
        ("Scenario/Scenario.RESOURCE_KEY", SequenceFiles),
        ("Theater/theater_installation.character#", Stars),
        ("Theater/theater_installation.script_name", "Theater/theater_cn/*"),
        ("Etc/OutGameTutorialKey.res_key", SequenceFiles),
        ("Etc/PopupTutorialKey.res_key", SequenceFiles),
        ("String/svc_popup_strings.popup_string_key", Popups),
    ];

    /// <summary>Columns that must contain the ID of each song in the game's list.</summary>
    static readonly string[] songReferences =
    [
        "Song/vl2_bt_song_country.song_id",
        "QuickPlay/vl2_bt_quick_mission.song_id",
        "QuickPlay/vl2_bt_quick_mission_complete_reward.song_id",
    ];

    /// <summary>Columns that must contain the ID of a reward or a cost, by its type. Other types have no ID.</summary>
    static readonly Dictionary<string, string> rewardTargets = new()
    {
        ["ASSET"] = "Etc/vl2_bt_asset_type.asset_type_id",
        ["ITEM"] = Items,
        ["STAFF"] = Staff,
        ["CHARACTER"] = Stars,
        ["CHARACTER_DETAIL"] = "character/vl2_bt_character_detail.character_detail_id",
        ["SONG"] = Songs,
        ["COSTUME"] = Costumes,
    };

    /// <summary>Rows that the game or its server refer to in their code, by the column that identifies them.</summary>
    static readonly (string Column, string Ids)[] requiredRows =
    [
        (Stars, "1 2 3 4 5 70 103 107 135 146 220 352"),
        (Songs, "1 2 3 4 5"),
        (Items, "1 2 9 1001 1002 1003 1004 1005 1006 1007 1008 1009"),
        (Costumes, "1 2"),
        (Staff, "136"),
        (Packages, "201 202 401 701 702 703 704"),
        (Quests, "1 2 3 4 5 19 21"),
        (Popups, "DEFAULT_BUTTON_TEXT"),
        ("Etc/vl2_bt_asset_type.type", "CASH GOLD STAMINA PEAK_POINT ACTION_POINT"),
        ("Etc/theme_define.theme_id", "0"),
        (
            "Etc/unlock_contents.contents_name",
            "QUICK_PLAY DAILY_MISSION MAILBOX ATTENDANCE STAR_ANTEROOM STAR_CASTING FREECASTING SHOP GP_SHOP GRANDPRIX GRANDPRIX_GHOSTPVP "
                + "GRANDPRIX_RANKING ADVENTURE COLLECTION HARD_PATTERN LUCKYBOX STORY TUTORIAL"
        ),
        (
            "Config/vl2_bt_config.type",
            "GACHA_BONUS_NORMAL GACHA_BONUS_SUPER GACHA_BONUS_MAX MAX_STAMINA NOTE_SCORE_RATE MAX_CHARACTER_GRADE"
        ),
    ];
}
