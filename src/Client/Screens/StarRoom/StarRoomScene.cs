using Orrik.Foundation;

namespace Velmora;

/// <summary>Where the player looks after her stars and makes them grow.</summary>
[Scene(GameDefine.ENUM_SCENE_STARROOM), LoadingBlockDefinition(typeof(StarRoomSceneLoadingBlock)), TransitionOverride("TYPE_B")]
public sealed class StarRoomScene : SceneVL2<StarRoomSceneConfig>
{
    protected override string GetSceneName(object?[] param) => "StarRoomScene3";
}

/// <summary>What the player does in the star room.</summary>
public enum StarRoomMode { None, List, StatUp, Training, ClassUp, Schedule, Awaken, SuperStatUp, Costume, Combination }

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
    public required IUserStatusMapper UserStatusMapper { get; init; }
    public required IUserCharacterMapper UserCharacterMapper { get; init; }
    public required IUserAwakeningMapper UserAwakeningMapper { get; init; }
    public required IUserItemMapper UserItemMapper { get; init; }

    /// <summary>The mission that leads the player on, until it has done so.</summary>
    public QuestDataBase? QuestData { get; set; }

    /// <summary>What she did last. Coming back, she finds it open.</summary>
    public StarRoomMode RecentMode { get; set; }
}

public sealed class StarRoomSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var wish = param is [StarRoomSceneParam given, ..] ? given : null;
        return new StarRoomSceneInitData
        {
            UserStatusMapper = userDataManager.User, UserCharacterMapper = userDataManager.CharacterManager,
            UserAwakeningMapper = userDataManager.AwakeningManager, UserItemMapper = userDataManager.ItemManager,
            QuestData = wish?.QuestDataBase, RecentMode = wish?.RecentMode ?? StarRoomMode.None,
        };
    }
}
