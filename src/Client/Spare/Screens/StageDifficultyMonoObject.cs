using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Specifies which difficulty a button or an image represents.</summary>
public sealed class StageDifficultyMonoObject : Component
{
    public StageDifficulty Difficulty { get; set; }
}
