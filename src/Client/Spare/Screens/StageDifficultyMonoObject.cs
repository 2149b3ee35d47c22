using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;
using static Velmora.Layout;

namespace Velmora;

/// <summary>Says which difficulty a button or picture stands for.</summary>
public sealed class StageDifficultyMonoObject : Component
{
    public StageDifficulty Difficulty { get; set; }
}
