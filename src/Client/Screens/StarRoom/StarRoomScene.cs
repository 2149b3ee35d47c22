namespace Velmora;

[Scene(32), TransitionOverride("TYPE_B")]
public sealed class StarRoomScene : PlaceholderScene;

/// <summary>Opens the star room.</summary>
public sealed class StarRoomSceneParam : SceneParam
{
    /// <summary>The mission that the player wants to work on; null for none.</summary>
    public QuestDataBase? QuestDataBase { get; init; }
    public StarRoomMode RecentMode { get; init; }
}

/// <summary>What the player does in the star room.</summary>
public enum StarRoomMode { None, List, StatUp, Training, ClassUp, Schedule, Awaken, SuperStatUp, Costume, Combination }
