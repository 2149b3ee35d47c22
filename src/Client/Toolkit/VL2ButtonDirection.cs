using Orrik.Host;

namespace Velmora;

/// <summary>The game's standard button.</summary>
public partial class VL2ButtonDirection : Button
{
    public VL2ButtonDirection() { }
    public VL2ButtonDirection(string text, ButtonLook look, float width = 360, float height = Theme.Buttons.Height) : base(text, look, width, height) { }
}
