namespace Velmora;

/// <summary>Where the map of the story opens.</summary>
public sealed class MainQuestSceneParam : SceneParam
{
    /// <summary>The chapter that opens; 0 for the first one, or for that of the quest in the middle.</summary>
    public int SelectedChapter { get; init; }

    /// <summary>The quest in its middle; 0 for none.</summary>
    public int InitialQuestCursor { get; init; }

    /// <summary>That quest has just opened the next ones, and the map shows it.</summary>
    public bool UnlockScenario { get; init; }
}

/// <summary>A new episode of the story has opened.</summary>
public sealed class MainQuestEpisodeUnlockPopupParam : PopupParam
{
    /// <summary>Its first quest.</summary>
    public required MainQuestData UnlockedData { get; init; }
}
