using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Says which difficulty a button or picture stands for.</summary>
public sealed class StageDifficultyMonoObject : Component
{
    public StageDifficulty Difficulty { get; set; }
}
