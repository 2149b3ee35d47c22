using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>How an effect is drawn: its texture, tint, blend mode and position in the drawing order.</summary>
public sealed class EffectMaterial
{
    public Texture? Texture { get; set; }
    public SKColor Color { get; set; } = SKColors.White;
    public bool IsAdditive { get; set; }
    public int RenderQueue { get; set; }
}
