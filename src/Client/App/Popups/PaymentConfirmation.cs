using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Asks the player to confirm a purchase at the local publisher. If the popup closes without the positive button,
/// nothing is bought.
/// </summary>
public static class PaymentConfirmation
{
    /// <summary>Asks the player to confirm an order, or declines it if no screen can show the question.</summary>
    public static void Confirm(PublisherOrder order, Action<bool> answer)
    {
        if (SceneManager.GetCurrentScene() is SceneVL2)
            Create(order, answer).Open();
        else
            answer(false);
    }

    public static NewCommonPopup Create(PublisherOrder order, Action<bool> answer)
    {
        var texts = StringAccessor.Popup.GetPopupString("LOCAL_PAYMENT");
        var popup = NewCommonPopup.CreateTwoEx(
            texts.Title,
            texts.Text.Fill(GetProductName(order), VLUShopManager.FormatPrice(order.UnitPrice)),
            texts.PositiveButtonText,
            texts.NegativeButtonText,
            enableCloseButton: false,
            choice => answer(choice == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
        );

        // The game shows its busy indicator during the purchase, so the question must be above it.
        popup.Object.GetOrAdd<Panel>().Depth = LoadingIndicator.Depth + 1;
        return popup;
    }

    /// <summary>
    /// Returns the name of the product, and below it the amount that the shop shows on a line of its own.
    /// </summary>
    static string GetProductName(PublisherOrder order)
    {
        var entry = VL2Util
            .tableDataManager?.ShopManager.GetShopUIList()
            .FirstOrDefault(entry => PurchaseProcess.GetProductName(entry) == order.UnitName);
        return entry == null ? order.UnitName : $"{entry.Name}\n{entry.SubName}".TrimEnd();
    }
}
