using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Sells an offer to the player: checks whether they can buy and pay it, asks for a confirmation, sends the purchase to
/// the server and shows the result.
/// </summary>
/// <example><code>new Checkout(item) { Finished = _ => slot.InvalidateData() }.Begin();</code></example>
public sealed class Checkout(ShopItemData item)
{
    static IWebUI UI => WebRequest2.UI;

    /// <summary>
    /// Whether the player has to confirm the price. This is not necessary after a click on a button that shows the
    /// price and has no other purpose than this purchase.
    /// </summary>
    public bool NeedsConfirmation { get; init; } = true;

    /// <summary>
    /// Asks an additional question after the price is confirmed. The argument continues the purchase.
    /// </summary>
    public Action<Action>? ConfirmAgain { get; init; }

    /// <summary>
    /// The key of the message for an offer that is sold out. If it is empty, the message depends on the type of the
    /// limit.
    /// </summary>
    public string LimitMessageKey { get; init; } = "";

    /// <summary>
    /// The key of the message for a player with too little gold, which offers to open the shop. If it is empty, a
    /// message without this offer appears.
    /// </summary>
    public string GoldMessageKey { get; init; } = "TRAINING_ERROR_GOLD";

    /// <summary>
    /// The track that shows the received products one after another. If it is null, a toast confirms the purchase.
    /// </summary>
    public PopupTrack? RewardTrack { get; init; }

    /// <summary>
    /// Called with whether the player has bought the offer, after the offer has been updated with their purchases. Not
    /// called if the player declines the confirmation.
    /// </summary>
    public Action<bool>? Finished { get; init; }

    /// <summary>
    /// Returns whether the player has space for the stamina in an offer. Offers for real money can always be bought,
    /// because the server delivers them by mail if necessary.
    /// </summary>
    public static bool HasSpaceFor(ShopItemData item) =>
        item.PackageBase?.PaymentType == PaymentType.Money
        || !item.ProductBaseList.Any(static product =>
            product is { GoodsType: GoodsType.Stamina, GiveType: not GiveType.Mail }
            && product.GoodsValue + product.GoodsBonusValue > ScreenMappers.UserStatusMapper?.GetStaminaCapacity()
        );

    public void Begin()
    {
        if (!CanBegin())
            return;
        var package = item.PackageBase!;
        if (package.PaymentType == PaymentType.Money)
            PayWithMoney();
        else if (NeedsConfirmation && package.PaymentType != PaymentType.Free)
            ConfirmPrice(package);
        else
            OnPriceConfirmed(package);
    }

    /// <summary>
    /// Returns whether the player can buy the offer now. If not, a message explains why, unless the offer has no
    /// package or is not for sale.
    /// </summary>
    public bool CanBegin()
    {
        if (item.PackageBase is not { } package)
            return false;
        if (item.IsSoldOut)
        {
            ShowLimitMessage(package);
            return false;
        }
        if (item.PackageCycleBase is { IsOpen: false })
        {
            UI.ShowMessage("OVER_PURCHASE_LIMIT");
            return false;
        }
        if (!HasSpaceFor(item))
        {
            UI.ShowMessage("STAMINA_HAVE_MAX");
            return false;
        }
        return package.PaymentType switch
        {
            PaymentType.Money or PaymentType.Free => true,
            PaymentType.Cash or PaymentType.ChargedCash or PaymentType.PeakPoint or PaymentType.Gold => HasEnough(
                Price.Create(package)
            ),
            _ => false,
        };
    }

    bool HasEnough(Price price)
    {
        if (price.IsEnough)
            return true;
        price.ShowShortage(GoldMessageKey);
        return false;
    }

    void ConfirmPrice(PackageBase package)
    {
        string key = package.PaymentType switch
        {
            PaymentType.Gold => "PURCHASE_QUESTION_GOLD",
            PaymentType.PeakPoint => "PURCHASE_QUESTION_PEAKPOINT",
            _ => "PURCHASE_QUESTION_PRISMPOINT",
        };
        UI.ShowChoice(
            key,
            StringAccessor.Popup.GetPopupString(key).Text.Fill(package.Cost),
            () => OnPriceConfirmed(package)
        );
    }

    void OnPriceConfirmed(PackageBase package)
    {
        if (ConfirmAgain == null)
            Send(package);
        else
            ConfirmAgain(() => Send(package));
    }

    void Send(PackageBase package)
    {
        if (package.Cost > 0)
            AppsflyerInstance.OnBuyPackageSpentCreditEvent(package.Cost, package.PackageId);
        new WebRequest2()
            .buyPackage(package.PackageId)
            .getPackageCycleStatus()
            .getFlatRateRecord()
            .getMailCount()
            .getHoldings([RewardType.RT_ASSET, .. item.ProductBaseList.Select(ProductExtensions.GetRewardType)])
            .SendWithReply(isBought => OnCompleted(isBought, ShowReceived), rejectedPopupKey: "PURCHASE_REFUSED");
    }

    /// <summary>
    /// Buys the offer for real money. The purchase process tells the player the result, so no other message follows.
    /// </summary>
    void PayWithMoney() =>
        PurchaseProcess.Purchase(
            ScreenMappers.ShopMapper!,
            item.PackageStoreBase,
            item.ShopUI,
            item.Tab,
            result => OnCompleted(result == PurchaseProcess.Delivered)
        );

    void OnCompleted(bool isBought, Action? showReceived = null)
    {
        ScreenMappers.UserShopMapper?.AssignShopItemDataRecored(item);
        if (isBought)
            showReceived?.Invoke();
        Finished?.Invoke(isBought);
    }

    void ShowReceived()
    {
        if (RewardTrack is { } track)
        {
            foreach (var product in item.ProductBaseList)
                ShowReward(product, track);
            return;
        }
        var texts = StringAccessor.Popup.GetPopupString("PURCHASE_COMPLETE");
        UI.ShowBottomToast(texts.Title, texts.Text);
        UI.PlaySound(eSoundList.SFX_Buy_Cash);
    }

    /// <summary>
    /// Shows a received product in a popup. Products that are not a reward, such as a pass, are not shown.
    /// </summary>
    static void ShowReward(ProductBase product, PopupTrack track)
    {
        var receivedReward = ScreenMappers.UserShopMapper?.ConvertRewardFromGoods(
            product.GoodsType,
            product.GoodsId,
            product.GoodsValue + product.GoodsBonusValue
        );
        if (receivedReward is not { Type: not RewardType.RT_NONE } reward)
            return;
        if (reward.Type == RewardType.RT_SONG)
        {
            track.Show<SongUnlockPopup>(new SongUnlockPopupParam { SongId = reward.Id });
            NewMaker.song.SetIsNew(reward.Id, true);
        }
        else
            track.ShowRewards([reward], NewCommonRewardPopup.PopupTextType.ToInventory);
    }

    /// <summary>Tells the player that the offer is sold out and, if possible, when they can buy it again.</summary>
    void ShowLimitMessage(PackageBase package)
    {
        var (key, detail) = package.LimitType switch
        {
            _ when LimitMessageKey != "" => (LimitMessageKey, ""),
            LimitType.Day => ("OVER_PURCHASE_COUNT", TimeExtension.SecondsToHMSString(SecondsUntilTomorrow)),
            LimitType.DayLeft => (
                "PURCHASE_PACKAGE_LIMIT_AGAIN",
                $"{item.UserFlatRateRecord?.CurrentRemainDay ?? 0}{"DAY".UiLocalize()}"
            ),
            LimitType.Week => ("PURCHASE_PACKAGE_LIMIT_ONCE_WEEK", ""),
            LimitType.Month when package.LimitCount == 1 => ("PURCHASE_PACKAGE_LIMIT_ONCE_MONTH", ""),
            LimitType.Month when package.LimitCount > 1 => (
                "PURCHASE_PACKAGE_LIMIT_OVER_TWICE_MONTH",
                $"{package.LimitCount}"
            ),
            LimitType.Life => ("PURCHASE_PACKAGE_LIMIT_ONCE", ""),
            _ => ("OVER_PURCHASE_LIMIT", ""),
        };
        var texts = StringAccessor.Popup.GetPopupString(key);
        UI.ShowMessage(texts.Title, texts.Text.Fill(detail), texts.PositiveButtonText);
    }

    static int SecondsUntilTomorrow
    {
        get
        {
            var now = ServerTimeHelper.GetTime();
            var wholeSecond = now.AddTicks(-now.Ticks % TimeSpan.TicksPerSecond);
            return (int)(now.Date.AddDays(1) - wholeSecond).TotalSeconds;
        }
    }
}
