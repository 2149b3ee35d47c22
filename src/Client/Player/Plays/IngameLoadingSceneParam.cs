using Velmora.Data;

namespace Velmora;

/// <summary>Parameters for loading a play.</summary>
public sealed class IngameLoadingSceneParam : SceneParam
{
    public required StageKey StageKey { get; init; }
    public required StageData StageData { get; init; }

    /// <summary>Speed of the notes.</summary>
    public float Speed { get; init; } = 1;

    /// <summary>Whether to report the player's progress to the server if the play is a lesson.</summary>
    public bool WriteLog { get; init; }

    /// <summary>Score history of the opponent, or an empty string.</summary>
    public string PlayData { get; init; } = "";
}
