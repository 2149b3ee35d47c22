using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Asks before the shop of this machine sells. Only "Buy" is a yes, not a question that went away.</summary>
public static class PaymentQuestion
{
    /// <summary>Where no screen can show it, nothing is bought.</summary>
    public static void Ask(PublisherOrder order, Action<bool> answer)
    {
        if (SceneManager.GetCurrentScene() is SceneVL2)
            Create(order, answer).Open();
        else
            answer(false);
    }

    public static NewCommonPopup Create(PublisherOrder order, Action<bool> answer)
    {
        var words = StringAccessor.Popup.GetPopupString("LOCAL_PAYMENT");
        var popup = NewCommonPopup.CreateTwoEx(
            words.Title,
            words.Text.Fill(order.UnitName, VLUShopManager.PriceOf(order.UnitPrice)),
            words.PositiveButtonText,
            words.NegativeButtonText,
            enableCloseButton: false,
            choice => answer(choice == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
        );
        popup.Object.Need<Panel>().Depth = LoadingIndicator.Depth + 1; // the game waits below
        return popup;
    }
}
