using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Sells one song, beside the list. Its preview goes on meanwhile.</summary>
[LoadingBlockDefinition(typeof(MusicBuyPopupLoadingBlock))]
public sealed class MusicBuyPopup : DataPopup
{
    const float Height = 894;
    const float Radius = 36;
    const float Side = 40;
    const float ButtonHeight = 116;

    readonly SongPoster poster = new(Radius, Corners.Top);
    readonly Label currentChargedCashCount = Text("", Theme.Text.Input);
    readonly BuyButton buyButton = new(SongPoster.PosterWidth - 2 * Side, ButtonHeight, "MUSICSHOP_BUY".UiLocalize());
    bool isBought;

    public SongBase Song => Param.Data.SongBase;

    MusicBuyPopupParam Param => ((MusicBuyPopupInitData)InitData!).Param;

    protected override void Build()
    {
        var charged = Row(
            Theme.ListGap,
            Small("MUSICSHOP_CHARGED".UiLocalize()),
            Dot("gem", Theme.Gem, Theme.Marks.PriceDot),
            currentChargedCashCount
        );
        var card = new Column { Along = Align.Start }
            .Sized(SongPoster.PosterWidth, Height)
            .On(new(0, 0, SKColors.White, Radius) { Shadows = [Theme.Popups.SheetShadow] })
            .With(
                poster,
                new Column { Gap = 22 }
                    .Sized(SongPoster.PosterWidth, Height - SongPoster.PosterHeight)
                    .With(charged, buyButton.Then(OnClickBuyButton))
            );
        CloseButton(card).Then(Close);
        SlideIn(card.Hung(right: Theme.Margin, level: Theme.ContentTop), Pivot.Right);
    }

    protected override void OnOpen()
    {
        poster.Show(Song);
        ShowPrice();
        Run(ShopConfig.Watch(ShowPrice));
    }

    protected override void OnClose()
    {
        Param.OnCloseAction?.Invoke();
        if (isBought)
            Param.OnPurchasedAction?.Invoke(Param.Data);
    }

    void ShowPrice()
    {
        currentChargedCashCount.Text = $"{Math.Max(0, InitData!.Player.User.ChargedPrismPoint):N0}";
        buyButton.Show(Param.Data.ShopItemData);
    }

    /// <summary>The button can't mean anything else, so nobody asks again.</summary>
    void OnClickBuyButton() =>
        new Checkout(Param.Data.ShopItemData)
        {
            Asks = false,
            GoldKey = "CLASSUP_ERROR_GOLD",
            Gifts = NestedTrack,
            Finished = done =>
            {
                if (done)
                    InitData!.Player.ShopManager.EvaluateTicker();
                if (!Alive)
                    return;
                ShowPrice();
                if (done)
                    Run(CloseAfterGifts());
            },
        }.Begin();

    IEnumerator<object?> CloseAfterGifts()
    {
        isBought = true;
        yield return Wait.Until(() => !NestedTrack.Running);
        Close();
    }
}

public sealed class MusicBuyPopupParam : PopupParam
{
    public required MusicShopItemData Data { get; init; }
    public Action? OnCloseAction { get; init; }

    /// <summary>Told after that, if she has bought it.</summary>
    public Action<MusicShopItemData>? OnPurchasedAction { get; init; }
}

public sealed class MusicBuyPopupInitData : PopupInitData<MusicBuyPopupParam>;

public sealed class MusicBuyPopupLoadingBlock : PopupLoadingBlock<MusicBuyPopupParam, MusicBuyPopupInitData>;
