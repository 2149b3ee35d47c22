using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Sells a package: looks whether the player may buy it and can pay, asks her, and tells how it went. A refusal is
/// never called a success.
/// </summary>
/// <example><code>new Checkout(item) { Finished = _ => slot.InvalidateData() }.Begin();</code></example>
public sealed class Checkout(ShopItemData item)
{
    static IWebUI UI => WebRequest2.UI;

    /// <summary>Otherwise the player has seen the price on a button that can't mean anything else.</summary>
    public bool NeedsConfirmation { get; init; } = true;

    /// <summary>A last question after the price; it goes on with what it is given.</summary>
    public Action<Action>? ConfirmAgain { get; init; }

    /// <summary>The words for "sold out", where they are always the same.</summary>
    public string LimitMessageKey { get; init; } = "";

    /// <summary>What the player reads when her gold doesn't reach; such words lead to more of it.</summary>
    public string GoldMessageKey { get; init; } = "TRAINING_ERROR_GOLD";

    /// <summary>Shows there all that came, one thing after another. Without it a toast says thanks.</summary>
    public PopupTrack? RewardTrack { get; init; }

    /// <summary>It was sent and answered: whether the player has bought it. The item knows its new records.</summary>
    public Action<bool>? Finished { get; init; }

    /// <summary>
    /// Whether the player can hold the stamina in it. What is paid with money always comes, by mail if need be.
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

    /// <summary>Tells the player why she can't buy it now. What nobody sells is passed over in silence.</summary>
    public bool CanBegin()
    {
        if (item.PackageBase is not { } package)
            return false;
        if (item.IsSoldOut)
            ShowLimitMessage(package);
        else if (item.PackageCycleBase is { IsOpen: false })
            UI.ShowMessage("OVER_PURCHASE_LIMIT");
        else if (!HasSpaceFor(item))
            UI.ShowMessage("STAMINA_HAVE_MAX");
        else if (package.PaymentType is PaymentType.Money or PaymentType.Free)
            return true;
        else if (
            package.PaymentType
            is PaymentType.Cash
                or PaymentType.ChargedCash
                or PaymentType.PeakPoint
                or PaymentType.Gold
        )
        {
            var price = Price.Create(package);
            if (price.IsEnough)
                return true;
            price.ShowShortage(GoldMessageKey);
        }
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
        var request = new WebRequest2()
            .buyPackage(package.PackageId)
            .getPackageCycleStatus()
            .getFlatRateRecord()
            .getMailCount();
        request
            .getHoldings([RewardType.RT_ASSET, .. item.ProductBaseList.Select(ProductExtensions.GetRewardType)])
            .SendWithReply(isBought => OnCompleted(isBought, ShowReceived), rejectedPopupKey: "PURCHASE_REFUSED");
    }

    /// <summary>The publisher's own flow has said all there is to say.</summary>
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

    /// <summary>What has no picture of its own, such as a pass, isn't shown.</summary>
    static void ShowReward(ProductBase product, PopupTrack track)
    {
        if (
            ScreenMappers.UserShopMapper?.ConvertRewardFromGoods(
                product.GoodsType,
                product.GoodsId,
                product.GoodsValue + product.GoodsBonusValue
            )
            is not { Type: not RewardType.RT_NONE } reward
        )
            return;
        if (reward.Type == RewardType.RT_SONG)
        {
            track.Show<SongUnlockPopup>(new SongUnlockPopupParam { SongId = reward.Id });
            NewMaker.song.SetIsNew(reward.Id, true);
        }
        else
            track.ShowRewards([reward], NewCommonRewardPopup.PopupTextType.ToInventory);
    }

    /// <summary>When she can buy it again.</summary>
    void ShowLimitMessage(PackageBase package)
    {
        var (key, detail) = package.LimitType switch
        {
            _ when LimitMessageKey != "" => (LimitMessageKey, ""),
            LimitType.Day => ("OVER_PURCHASE_COUNT", TimeExtension.SecondsToHMSString(SecondsUntilTomorrow)),
            LimitType.DayLeft => (
                "PURCHASE_PACKAGE_LIMIT_AGAIN",
                $"{item.UserFlatRateRecord?.RemainDay ?? 0}{"DAY".UiLocalize()}"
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
            return (int)(now.Date.AddDays(1) - now.AddTicks(-now.Ticks % TimeSpan.TicksPerSecond)).TotalSeconds;
        }
    }
}
