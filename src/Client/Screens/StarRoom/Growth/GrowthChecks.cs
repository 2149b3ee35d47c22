using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// What the player is asked before a star grows. Each step goes on at a yes alone; whatever else happens gives the
/// button back.
/// </summary>
static class GrowthChecks
{
    const int RareGrade = 4;

    static IWebUI UI => WebRequest2.UI;

    /// <param name="grades">Those of the helpers, who will be gone.</param>
    public static void ConfirmRareHelpers(IEnumerable<int> grades, Action confirmed, Action cancelled)
    {
        if (grades.Any(static grade => grade >= RareGrade))
            UI.ShowChoice("TRAINING_CONFIIRM_FOURSTARS", confirmed, cancelled);
        else
            confirmed();
    }

    /// <summary>Offers the way to the shop when there is too little gold.</summary>
    public static void CheckGold(IUserStatusMapper player, int price, Action confirmed, Action cancelled)
    {
        if (player.GetAssetCount(AssetType.Gold) >= price)
            confirmed();
        else
            UI.ShowChoice(
                "TRAINING_ERROR_GOLD",
                () =>
                {
                    cancelled();
                    UI.OpenScene(GameDefine.ENUM_SCENE_SHOP, param: ShopTabType.Gold);
                },
                cancelled
            );
    }

    /// <summary>Tells why she can't grow like that.</summary>
    public static void ShowRejection(string popupKey, Action closed) => UI.ShowMessage(popupKey, closed);
}
