using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Asks before new stars come whether there is room for them, and helps the player to make some.</summary>
/// <param name="userCharacterMapper">Not needed where the server has already said that it is full.</param>
public sealed class CharacterInvenChecker(
    IUserCharacterMapper? userCharacterMapper,
    IUserStatusMapper userStatusMapper,
    ICharacterInvenMapper characterInvenMapper
)
{
    public bool Check(int needsCount)
    {
        if (userCharacterMapper?.GetEmptyInvenCount() >= needsCount)
            return true;
        ShowAlertPopup();
        return false;
    }

    /// <summary>Offers more room, or the way to the star room once all of it was bought.</summary>
    public void ShowAlertPopup()
    {
        var ui = WebRequest2.UI;
        if (characterInvenMapper.GetBuyInvenBase(userStatusMapper.Asset.CharacterInvenBuyCount) != null)
            ui.ShowChoice("LACK_CHARACTER_INVEN", () => ui.OpenPopup("PopUpStarSlotExtend"));
        else
            ui.ShowChoice("CHARACTER_HAVE_MAX_NOT_PLAY", () => ui.OpenScene(GameDefine.ENUM_SCENE_STARROOM));
    }
}
