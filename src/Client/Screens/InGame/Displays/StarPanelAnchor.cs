using Orrik.Host;

namespace Velmora;

/// <summary>Container for the displays of a star in the deck. Has the position and the scale of her panel.</summary>
sealed class StarPanelAnchor : Widget
{
    readonly int slot;

    public StarPanelAnchor(int slot)
    {
        this.slot = slot;
        Object.Position = CharacterSystem7.GetPosition(slot);
    }

    protected override void LateFrame()
    {
        if (VLHostRenderer.GetInstance() is { IsAlive: true } renderer)
            Object.Scale = renderer.m_CharacterSystem.GetPanelRoot(slot).Scale;
    }
}
