namespace Velmora;

/// <summary>Specifies which part of the story the map shows first.</summary>
public sealed class MainQuestSceneParam : SceneParam
{
    /// <summary>The chapter to show. Ignored if a quest is given. 0 for the first chapter.</summary>
    public int SelectedChapter { get; init; }

    /// <summary>ID of the quest to select, or 0 for none.</summary>
    public int InitialQuestCursor { get; init; }

    /// <summary>Whether that quest has just opened the next one, which the map offers to the player.</summary>
    public bool UnlockScenario { get; init; }
}
