namespace Velmora;

/// <summary>Where the map of the story opens.</summary>
public sealed class MainQuestSceneParam : SceneParam
{
    /// <summary>The quest in its middle.</summary>
    public int InitialQuestCursor { get; init; }

    /// <summary>The chapter that opens; 0 for the one of last time.</summary>
    public int SelectedChapter { get; init; }
}
