using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Asks before the shop of this machine sells. Only "Buy" is a yes, not a question that went away.</summary>
public static class PaymentConfirmation
{
    /// <summary>Where no screen can show it, nothing is bought.</summary>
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
            texts.Text.Fill(order.UnitName, VLUShopManager.FormatPrice(order.UnitPrice)),
            texts.PositiveButtonText,
            texts.NegativeButtonText,
            enableCloseButton: false,
            choice => answer(choice == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
        );
        popup.Object.GetOrAdd<Panel>().Depth = LoadingIndicator.Depth + 1; // the game waits below
        return popup;
    }
}
