using Orrik.Host;

namespace Velmora;

/// <summary>Holds what belongs to a star of the deck: it stands where her panel does, and grows with it.</summary>
sealed class StarStand : Widget
{
    readonly int slot;

    public StarStand(int slot)
    {
        this.slot = slot;
        Object.Position = CharacterSystem7.PlaceOf(slot);
    }

    protected override void LateFrame()
    {
        if (VLHostRenderer.GetInstance() is { Alive: true } field)
            Object.Scale = field.m_CharacterSystem.StandOf(slot).Scale;
    }
}
