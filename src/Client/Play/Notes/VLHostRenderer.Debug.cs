namespace Velmora;

// Turns the gear as swings would, for developers.
partial class VLHostRenderer
{
    public void Debug_SuperFlick_LToggle() => m_Gear.SuperFlick_LToggle(0);
    public void Debug_SuperFlick_RToggle() => m_Gear.SuperFlick_RToggle(0);
    public void Debug_SuperFlick_CenterMode() => m_Gear.SuperFlick_CenterMode(true, 0);
    public void Debug_SuperFlick_CenterModeOff() => m_Gear.SuperFlick_CenterMode(false, 0);
}
