namespace Velmora;

/// <summary>Opens the star room.</summary>
public sealed class StarRoomSceneParam : SceneParam
{
    /// <summary>The mission that the player wants to work on; null for none.</summary>
    public QuestDataBase? QuestDataBase { get; init; }
}
