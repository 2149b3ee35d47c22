using Orrik.Host;

namespace Velmora;

/// <summary>Holds what belongs to a star of the deck: it stands where her panel does, and grows with it.</summary>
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
