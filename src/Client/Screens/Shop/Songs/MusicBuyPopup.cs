/*
 * Shows a song with its price and the player's charged currency, and runs the purchase. Build
 * creates the layout, then OnOpen fills it and refreshes the price every second. A click starts a
 * Checkout, which reports back through Finished. After a purchase the popup waits for the rewards
 * and closes itself, and OnClose informs the caller through the callbacks in the parameter.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Sells a song. It opens beside the list of songs, while the preview of the song continues.</summary>
[LoadingBlockDefinition(typeof(MusicBuyPopupLoadingBlock))]
public sealed class MusicBuyPopup : DataPopup
{
    const float Height = 894;
    const float Radius = 36;
    const float SideMargin = 40;
    const float ButtonHeight = 116;

    readonly SongPoster poster = new(Radius, Corners.Top);
    readonly Label currentChargedCashCount = Text("", Theme.FontSizes.Input);
    readonly BuyButton buyButton = new(
        SongPoster.PosterWidth - 2 * SideMargin,
        ButtonHeight,
        "MUSICSHOP_BUY".UiLocalize()
    );
    /// <summary>
    /// Remembers the purchase until OnClose, which reports it.
    /// </summary>
    bool isBought;

    public SongBase Song => Param.Data.SongBase;

    /// <summary>
    /// The cast requires the init data that MusicBuyPopupLoadingBlock is declared with.
    /// </summary>
    MusicBuyPopupParam Param => ((MusicBuyPopupInitData)InitData!).Param;

    protected override void Build()
    {
        var balance = Row(
            Theme.ListGap,
            SmallText("MUSICSHOP_CHARGED".UiLocalize()),
            RoundIcon("gem", Theme.Gem, Theme.BadgeStyles.PriceIconSize),
            currentChargedCashCount
        );
        var card = new Column { MainAlign = Align.Start }
            .Sized(SongPoster.PosterWidth, Height)
            .WithBackground(new(0, 0, SKColors.White, Radius) { Shadows = [Theme.Popups.SheetShadow] })
            .With(
                poster,
                new Column { Gap = 22 }
                    .Sized(SongPoster.PosterWidth, Height - SongPoster.PosterHeight)
                    .With(balance, buyButton.OnClick(OnClickBuyButton))
            );
        CloseButton(card).OnClick(Close);
        // In front of the picture in the shop.
        SetSlidingContent(
            card.AtTopLeft(Screen.Width - Theme.Margin - SongPoster.PosterWidth, Theme.ContentTop),
            Pivot.Right
        );
    }

    protected override void OnOpen()
    {
        poster.Show(Song);
        // RunEverySecond waits a second before its first call, so the price is shown once
        // directly.
        ShowPrice();
        Run(ShopConfig.RunEverySecond(ShowPrice));
    }

    protected override void OnClose()
    {
        // Runs however the popup is closed, with or without a purchase.
        Param.OnCloseAction?.Invoke();
        if (isBought)
            Param.OnPurchasedAction?.Invoke(Param.Data);
    }

    void ShowPrice()
    {
        // A negative balance is shown as 0.
        currentChargedCashCount.Text = $"{Math.Max(0, InitData!.Player.User.ChargedPrismPoint):N0}";
        buyButton.Show(Param.Data.ShopItemData);
    }

    /// <summary>Buys the song without a confirmation, because the button has no other purpose.</summary>
    void OnClickBuyButton() =>
        new Checkout(Param.Data.ShopItemData)
        {
            NeedsConfirmation = false,
            GoldMessageKey = "CLASSUP_ERROR_GOLD",
            RewardTrack = NestedTrack,
            Finished = isPurchased =>
            {
                // Comes before the check below, so the shop is also evaluated when the popup has
                // closed in the meantime.
                if (isPurchased)
                    InitData!.Player.ShopManager.EvaluateTicker();
                // The checkout can finish after the popup is gone. Its labels and coroutines must
                // not be used then.
                if (!IsAlive)
                    return;
                // Also after a failed or canceled purchase, since the balance or the offer may
                // have changed.
                ShowPrice();
                if (isPurchased)
                    Run(CloseAfterRewards());
            },
        }.Begin();

    IEnumerator<object?> CloseAfterRewards()
    {
        // Set before the wait, so that closing the popup during the rewards still reports the
        // purchase.
        isBought = true;
        // The rewards run on NestedTrack, which was given to the checkout, so closing earlier
        // would cut in on them.
        yield return Wait.Until(() => !NestedTrack.Running);
        Close();
    }
}

public sealed class MusicBuyPopupParam : PopupParam
{
    public required MusicShopItemData Data { get; init; }
    public Action? OnCloseAction { get; init; }

    /// <summary>Called after <see cref="OnCloseAction"/> if the player has bought the song.</summary>
    public Action<MusicShopItemData>? OnPurchasedAction { get; init; }
}

public sealed class MusicBuyPopupInitData : PopupInitData<MusicBuyPopupParam>;

public sealed class MusicBuyPopupLoadingBlock : PopupLoadingBlock<MusicBuyPopupParam, MusicBuyPopupInitData>;
