using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Checks whether the player has space for more stars, and helps them to get some.</summary>
/// <param name="userCharacterMapper">Only required by <see cref="Check"/>.</param>
public sealed class CharacterInvenChecker(
    IUserCharacterMapper? userCharacterMapper,
    IUserStatusMapper userStatusMapper,
    ICharacterInvenMapper characterInvenMapper
)
{
    /// <summary>Returns whether there is enough space. If not, shows a message.</summary>
    /// <param name="needsCount">Number of stars to add.</param>
    public bool Check(int needsCount)
    {
        if (userCharacterMapper?.GetEmptyInvenCount() >= needsCount)
            return true;
        ShowAlertPopup();
        return false;
    }

    /// <summary>
    /// Tells the player that there is no space, and offers to buy more. If they have bought all of it, offers to open
    /// the star room instead.
    /// </summary>
    public void ShowAlertPopup()
    {
        var ui = WebRequest2.UI;
        bool canBuySpace = characterInvenMapper.GetBuyInvenBase(userStatusMapper.Asset.CharacterInvenBuyCount) != null;
        if (canBuySpace)
            ui.ShowChoice("LACK_CHARACTER_INVEN", () => ui.OpenPopup("PopUpStarSlotExtend"));
        else
            ui.ShowChoice("CHARACTER_HAVE_MAX_NOT_PLAY", () => ui.OpenScene(GameDefine.ENUM_SCENE_STARROOM));
    }
}
