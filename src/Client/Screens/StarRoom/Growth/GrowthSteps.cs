using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// What the player is asked before a star grows. Each step goes on at a yes alone; whatever else happens gives the
/// button back.
/// </summary>
static class GrowthSteps
{
    const int RareGrade = 4;

    static IFront Front => WebRequest2.Front;

    /// <param name="grades">Those of the helpers, who will be gone.</param>
    public static void ConfirmRare(IEnumerable<int> grades, Action goOn, Action free)
    {
        if (grades.Any(static grade => grade >= RareGrade))
            Front.ShowChoice("TRAINING_CONFIIRM_FOURSTARS", goOn, free);
        else
            goOn();
    }

    /// <summary>Offers the way to the shop when there is too little gold.</summary>
    public static void Afford(IUserStatusMapper player, int price, Action goOn, Action free)
    {
        if (player.GetAssetCount(AssetType.Gold) >= price)
            goOn();
        else
            Front.ShowChoice(
                "TRAINING_ERROR_GOLD",
                () =>
                {
                    free();
                    Front.OpenScene(GameDefine.ENUM_SCENE_SHOP, param: ShopTabType.Gold);
                },
                free
            );
    }

    /// <summary>Tells why she can't grow like that.</summary>
    public static void Refuse(string popupKey, Action free) => Front.ShowMessage(popupKey, free);
}
