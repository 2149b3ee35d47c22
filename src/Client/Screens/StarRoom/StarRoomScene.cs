using Orrik.Foundation;

namespace Velmora;

/// <summary>Where the player looks after her stars and makes them grow.</summary>
[
    Scene(GameDefine.ENUM_SCENE_STARROOM),
    LoadingBlockDefinition(typeof(StarRoomSceneLoadingBlock)),
    TransitionOverride("TYPE_B")
]
public sealed class StarRoomScene : SceneVL2<StarRoomSceneConfig>
{
    protected override string GetSceneName(object?[] param) => "StarRoomScene3";
}

/// <summary>What the player does in the star room.</summary>
public enum StarRoomMode
{
    None,
    List,
    StatUp,
    Training,
    ClassUp,
    Schedule,
    Awaken,
    SuperStatUp,
    Costume,
    Combination,
}

/// <summary>Opens the star room.</summary>
public sealed class StarRoomSceneParam : SceneParam
{
    /// <summary>The mission that the player wants to work on; null for none.</summary>
    public QuestDataBase? QuestDataBase { get; init; }
    public StarRoomMode RecentMode { get; init; }
}

public sealed class StarRoomSceneInitData : SceneInitData
{
    // A lesson has an account of its own.
    public required IUserStatusMapper UserStatusMapper { get; set; }
    public required IUserCharacterMapper UserCharacterMapper { get; set; }
    public required IUserAwakeningMapper UserAwakeningMapper { get; set; }
    public required IUserItemMapper UserItemMapper { get; set; }

    /// <summary>The mission that leads the player on, until it has done so.</summary>
    public QuestDataBase? QuestData { get; set; }

    /// <summary>What she did last. Coming back, she finds it open.</summary>
    public StarRoomMode RecentMode { get; set; }
}

public sealed class StarRoomSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var sceneParam = param is [StarRoomSceneParam given, ..] ? given : null;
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

    /// <summary>Two quests take place here. Each brings its star, and what she needs.</summary>
    static void MainQuestProcess(StarRoomSceneInitData data, MainQuestData quest)
    {
        const int awakeningQuestId = 19;
        const int lessonQuestId = 21;
        const int awakeningStarId = 103;
        const int lessonStarId = 146;
        int questId = quest.MainQuestBase.MainQuestID;
        if (questId is not (awakeningQuestId or lessonQuestId))
            return;

        var account = new MainQuestUserStatusWrapper(userDataManager.User, tableDataManager.AssetLoader)
        {
            DummyGold = questId == lessonQuestId ? 2750 : 37_500,
        };
        var items = new MainQuestUserItemWrapper(data.UserItemMapper);
        if (questId == awakeningQuestId)
            foreach (var (stone, AddDummyItem) in ((int, int)[])[(1001, 135), (1002, 80), (1003, 45)])
                items.AddDummyItem(stone, AddDummyItem);
        var star = data.UserCharacterMapper.GetDummyCharacterData(
            questId == lessonQuestId ? lessonStarId : awakeningStarId
        );

        (data.UserStatusMapper, data.UserItemMapper) = (account, items);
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
        (ScreenMappers.UserStatusMapper, ScreenMappers.UserItemMapper) = (account, items); // until the story is over
    }
}
