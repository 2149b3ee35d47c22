namespace Velmora;

// For developers.
partial class VLHostRenderer
{
    /// <summary>Draws the touch areas, or hides them.</summary>
    public void ShowTouchAreas(bool isShown) => m_TouchUnit.ShowDebugState(isShown);

    public void Debug_SuperFlick_LToggle() => m_Gear.SuperFlick_LToggle(0);
    public void Debug_SuperFlick_RToggle() => m_Gear.SuperFlick_RToggle(0);
    public void Debug_SuperFlick_CenterMode() => m_Gear.SuperFlick_CenterMode(true, 0);
    public void Debug_SuperFlick_CenterModeOff() => m_Gear.SuperFlick_CenterMode(false, 0);
}
