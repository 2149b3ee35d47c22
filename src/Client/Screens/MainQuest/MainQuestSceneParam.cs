namespace Velmora;

/// <summary>Where the map of the story opens.</summary>
public sealed class MainQuestSceneParam : SceneParam
{
    /// <summary>The quest in its middle.</summary>
    public int InitialQuestCursor { get; init; }
}

/// <summary>A new episode of the story has opened.</summary>
public sealed class MainQuestEpisodeUnlockPopupParam : PopupParam
{
    /// <summary>Its first quest.</summary>
    public required MainQuestData UnlockedData { get; init; }
}
