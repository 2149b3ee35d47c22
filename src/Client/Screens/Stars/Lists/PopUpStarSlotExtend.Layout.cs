using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class PopUpStarSlotExtend
{
    const float CountSize = 84;

    readonly Label currentCount = Text("", CountSize, Theme.SecondaryTextColor);
    readonly Label newCount = Text("", CountSize, Theme.TextColors.Pink);
    readonly Label prismPrice = Text("", Theme.FontSizes.Tab);
    readonly Label goldPrice = Text("", Theme.FontSizes.Tab);

    protected override void Build()
    {
        var window = PopupCard(
            "deck",
            Title("STAR_ROOMS_TITLE".UiLocalize()),
            Row(
                Theme.Gap,
                currentCount,
                new Icon("next", Theme.Buttons.RoundIconSize, Theme.Lists.ArrowColor),
                newCount
            ),
            Message("STAR_ROOMS_TEXT".UiLocalize(), ContentWidth),
            Row(
                    Theme.Popups.ButtonGap,
                    CreateOffer("gem", Theme.Gem, prismPrice, AssetType.Cash),
                    CreateOffer("G", Theme.Gold, goldPrice, AssetType.Gold)
                )
                .Padded(0, TextGap, 0, 0)
        );
        CloseButton(window).WithSound(eSoundList.SFX_Com_Btn_Back).OnClick(Close);
        SetContent(window);

        Column CreateOffer(string icon, SKColor color, Label price, AssetType currency) =>
            Column(
                Theme.ListGap,
                new IconLabel(
                    Theme.BadgeStyles.PriceSize,
                    Theme.BoxColor,
                    RoundIcon(icon, color, Theme.BadgeStyles.PriceIconSize),
                    price
                ),
                Button(
                        "STAR_ROOMS_BUY".UiLocalize(),
                        currency == AssetType.Cash ? ButtonStyles.Primary : ButtonStyles.Secondary,
                        Theme.Popups.ButtonWidth
                    )
                    .OnClick(() => Buy(currency))
            );
    }
}
