using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class PopUpStarSlotExtend
{
    const float CountSize = 84;

    readonly Label before = Text("", CountSize, Theme.SoftInk);
    readonly Label after = Text("", CountSize, Theme.Pink);
    readonly Label prismPrice = Text("", Theme.Text.Tab);
    readonly Label goldPrice = Text("", Theme.Text.Tab);

    protected override void Build()
    {
        var window = PopupCard(
            "deck",
            Title("STAR_ROOMS_TITLE".UiLocalize()),
            Row(Theme.Gap, before, new Icon("next", Theme.Buttons.RoundIcon, Theme.Lists.Arrow), after),
            Message("STAR_ROOMS_TEXT".UiLocalize(), InnerWidth),
            Row(
                    Theme.Popups.ButtonGap,
                    Offer("gem", Theme.Gem, prismPrice, AssetType.Cash),
                    Offer("G", Theme.Gold, goldPrice, AssetType.Gold)
                )
                .Padded(0, TextDown, 0, 0)
        );
        CloseButton(window).Sounding(eSoundList.SFX_Com_Btn_Back).Then(Close);
        Dress(window);

        Column Offer(string icon, SKColor color, Label price, AssetType currency) =>
            Column(
                Theme.ListGap,
                new Mark(Theme.Marks.PriceSize, Theme.Box, Dot(icon, color, Theme.Marks.PriceDot), price),
                Button(
                        "STAR_ROOMS_BUY".UiLocalize(),
                        currency == AssetType.Cash ? Look.Go : Look.Cool,
                        Theme.Popups.ButtonWidth
                    )
                    .Then(() => Buy(currency))
            );
    }
}
