namespace Velmora;

/// <summary>Which story is played: a quest of the main story, or a script by its name.</summary>
public sealed class StoryPlayerSceneParam : SceneParam
{
    public int MainQuestEpisodeId { get; init; }

    /// <summary>The quest's story is over; what follows is its end.</summary>
    public bool ForEndProcess { get; init; }

    /// <summary>Empty for a quest.</summary>
    public string ScenarioResourceKey { get; init; } = "";

    public bool ShowSkipButton { get; init; }

    /// <summary>The script has ended, or the player left it.</summary>
    public Action? ScenarioPlayEndEvent { get; init; }
}
