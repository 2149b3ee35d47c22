using Velmora.Data;

namespace Velmora;

/// <summary>Which play is loaded, and how.</summary>
public sealed class IngameLoadingSceneParam : SceneParam
{
    public required StageKey StageKey { get; init; }
    public required StageData StageData { get; init; }

    /// <summary>Of the notes.</summary>
    public float Speed { get; init; } = 1;

    /// <summary>The play tells the server what happens in it.</summary>
    public bool WriteLog { get; init; }

    /// <summary>The recorded play of an opponent; empty without one.</summary>
    public string PlayData { get; init; } = "";
}
