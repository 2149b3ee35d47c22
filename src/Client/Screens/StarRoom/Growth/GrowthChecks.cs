using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Checks and confirmations before a star is improved. Each method either calls a callback to continue, or another one
/// if the player cancels or can't continue.
/// </summary>
static class GrowthChecks
{
    const int RareGrade = 4;

    static IWebUI UI => WebRequest2.UI;

    /// <summary>Asks for a confirmation if rare stars would be used up.</summary>
    /// <param name="grades">Grades of the stars that would be used up.</param>
    public static void ConfirmRareHelpers(IEnumerable<int> grades, Action confirmed, Action canceled)
    {
        if (grades.Any(static grade => grade >= RareGrade))
            UI.ShowChoice("TRAINING_CONFIIRM_FOURSTARS", confirmed, canceled);
        else
            confirmed();
    }

    /// <summary>Checks whether the player has enough gold. Otherwise, offers to open the shop.</summary>
    public static void CheckGold(IUserStatusMapper player, int price, Action confirmed, Action canceled)
    {
        if (player.GetAssetCount(AssetType.Gold) >= price)
            confirmed();
        else
            UI.ShowChoice(
                "TRAINING_ERROR_GOLD",
                () =>
                {
                    canceled();
                    UI.OpenScene(GameDefine.ENUM_SCENE_SHOP, param: ShopTabType.Gold);
                },
                canceled
            );
    }

    /// <summary>Shows a message that tells why a star can't be improved.</summary>
    public static void ShowRejection(string popupKey, Action closed) => UI.ShowMessage(popupKey, closed);
}
