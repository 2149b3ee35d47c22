using Orrik.Host;

namespace Velmora;

/// <summary>A flip-book on the image of its object: all sprites of the atlas whose names begin alike.</summary>
public partial class VL2SpriteAnimation : Component
{
    public string namePrefix { get; set; } = "";
}
