namespace Velmora;

/// <summary>Selects the story to play: a quest of the main story, or a script by its name.</summary>
public sealed class StoryPlayerSceneParam : SceneParam
{
    public int MainQuestEpisodeId { get; init; }

    /// <summary>Whether to show only the end of the quest, because its story was already played.</summary>
    public bool ForEndProcess { get; init; }

    /// <summary>Name of the script, or empty for a quest.</summary>
    public string ScenarioResourceKey { get; init; } = "";

    /// <summary>Whether the player can skip the script. Quests can always be skipped.</summary>
    public bool ShowSkipButton { get; init; }

    /// <summary>Called when the script has ended or the player has left it.</summary>
    public Action? ScenarioPlayEndEvent { get; init; }
}
