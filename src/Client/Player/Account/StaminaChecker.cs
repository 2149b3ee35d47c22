namespace Velmora;

/// <summary>Asks before new stamina comes whether there is room for it.</summary>
public sealed class StaminaChecker(IUserStaminaMapper userStaminaMapper)
{
    public bool Check(int amount)
    {
        if (userStaminaMapper.GetStaminaCapacity() >= amount)
            return true;
        WebRequest2.UI.ShowMessage("STAMINA_HAVE_MAX");
        return false;
    }
}
