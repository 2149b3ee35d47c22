namespace Velmora;

/// <summary>Checks whether the player can hold more stamina, before it is requested from the server.</summary>
public sealed class StaminaChecker(IUserStaminaMapper userStaminaMapper)
{
    /// <summary>Returns whether the player can hold this much more stamina. If not, shows a message.</summary>
    public bool Check(int amount)
    {
        if (userStaminaMapper.GetStaminaCapacity() >= amount)
            return true;
        WebRequest2.UI.ShowMessage("STAMINA_HAVE_MAX");
        return false;
    }
}
