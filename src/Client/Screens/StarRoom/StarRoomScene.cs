using Orrik.Foundation;

namespace Velmora;

/// <summary>Scene in which the player manages and improves their stars.</summary>
[Scene(GameDefine.ENUM_SCENE_STARROOM)]
[LoadingBlockDefinition(typeof(StarRoomSceneLoadingBlock))]
[TransitionOverride("TYPE_B")]
public sealed class StarRoomScene : SceneVL2<StarRoomSceneConfig>
{
    protected override string GetSceneName(object?[] param) => "StarRoomScene3";
}

/// <summary>Activities in the star room. Each one has a page of its own.</summary>
public enum StarRoomMode
{
    None,
    List,

    /// <summary>Boosts, which increase the note value of a star.</summary>
    StatUp,

    /// <summary>Practice, in which a star gains experience.</summary>
    Training,

    /// <summary>Raises the grade of a star.</summary>
    ClassUp,

    /// <summary>Lessons with a teacher.</summary>
    Schedule,
    Awaken,
    SuperStatUp,
    Costume,

    /// <summary>Duets, which exchange two stars for a new one.</summary>
    Combination,
}

/// <summary>Parameters for opening the star room.</summary>
public sealed class StarRoomSceneParam : SceneParam
{
    /// <summary>
    /// The mission that the player wants to work on, or null. Its goal determines the page that opens first.
    /// </summary>
    public QuestDataBase? QuestDataBase { get; init; }

    /// <summary>The page that opens first, unless a mission determines it.</summary>
    public StarRoomMode RecentMode { get; init; }
}

public sealed class StarRoomSceneInitData : SceneInitData
{
    // During a story quest, these provide the star, the gold and the items of the quest instead of the player's own.
    public required IUserStatusMapper UserStatusMapper { get; set; }
    public required IUserCharacterMapper UserCharacterMapper { get; set; }
    public required IUserAwakeningMapper UserAwakeningMapper { get; set; }
    public required IUserItemMapper UserItemMapper { get; set; }

    /// <summary>The mission whose page opens first. The scene resets it to null after the first use.</summary>
    public QuestDataBase? QuestData { get; set; }

    /// <summary>The page that was opened last. It opens again when the player returns to the star room.</summary>
    public StarRoomMode RecentMode { get; set; }
}

public sealed class StarRoomSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var sceneParam = param.FirstOrDefault() as StarRoomSceneParam;
        var data = new StarRoomSceneInitData
        {
            UserStatusMapper = userDataManager.User,
            UserCharacterMapper = userDataManager.CharacterManager,
            UserAwakeningMapper = userDataManager.AwakeningManager,
            UserItemMapper = userDataManager.ItemManager,
            QuestData = sceneParam?.QuestDataBase,
            RecentMode = sceneParam?.RecentMode ?? StarRoomMode.None,
        };
        if (ScenarioPlayer.Inst?.MainQuestData is { } quest)
            MainQuestProcess(data, quest);
        return data;
    }

    /// <summary>
    /// Replaces the data of the player if one of the two story quests that take place in the star room is running. The
    /// quest provides a star, and the gold and the items that she needs.
    /// </summary>
    static void MainQuestProcess(StarRoomSceneInitData data, MainQuestData quest)
    {
        const int awakeningQuestId = 19;
        const int lessonQuestId = 21;
        const int awakeningStarId = 103;
        const int lessonStarId = 146;
        const int awakeningPrice = 37_500;
        const int lessonPrice = 2750;
        int questId = quest.MainQuestBase.MainQuestID;
        if (questId is not (awakeningQuestId or lessonQuestId))
            return;

        var account = new MainQuestUserStatusWrapper(userDataManager.User, tableDataManager.AssetLoader)
        {
            DummyGold = questId == lessonQuestId ? lessonPrice : awakeningPrice,
        };
        var items = new MainQuestUserItemWrapper(data.UserItemMapper);
        if (questId == awakeningQuestId)
        {
            // The small, medium and large stones that the awakening costs.
            items.AddDummyItem(1001, 135);
            items.AddDummyItem(1002, 80);
            items.AddDummyItem(1003, 45);
        }
        var star = data.UserCharacterMapper.GetDummyCharacterData(
            questId == lessonQuestId ? lessonStarId : awakeningStarId
        );

        data.UserStatusMapper = account;
        data.UserItemMapper = items;
        data.UserCharacterMapper = new MainQuestAwakeUserCharacterWrapper(data.UserCharacterMapper, star);
        data.UserAwakeningMapper = new MainQuestUserAwakeningWrapper(
            data.UserAwakeningMapper,
            star,
            account,
            items,
            tableDataManager.CostumeManager,
            quest,
            userDataManager
        );

        // The widgets for gold and items show the values of the quest, too. The end of the story resets this.
        ScreenMappers.UserStatusMapper = account;
        ScreenMappers.UserItemMapper = items;
    }
}
