/*
 * Builds a tall card for one offer and fills it with the offer's data. The constructor places the
 * parts once, measured from the center of the card with y pointing up, and Show then sets texts,
 * icon and colors. Show ends with ShowPrice, which can also be called alone to refresh what
 * changes while the card stays visible. The burst path of the discount badge is static and shared
 * by all cards, so it must not be modified.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Tall card for an offer, with its icon on a colored header, its name, the number of purchases and a button to buy
/// it.
/// </summary>
public sealed class ShopCard : Widget
{
    public const float CardWidth = 460;
    public const float CardHeight = 742;

    const float HeaderHeight = 316;
    const float IconSize = 232;
    /// <summary>
    /// Lowers the icon below the center of the header, so it spans from 108 down to -124 there. The
    /// elliptical shadow is centered at 8 - 116 - 22 = -130 and 36 high, so its upper part lies
    /// behind the icon.
    /// </summary>
    const float IconOffsetY = 8;
    const float IconShadowWidth = 320;
    /// <summary>
    /// Leaves 34 on each side of the card. The texts and the button share this width.
    /// </summary>
    const float InnerWidth = CardWidth - 68;
    const float BadgeMargin = 24;
    const float NameSize = 36;
    const float NameHeight = 76;
    const float TextMargin = 28;
    /// <summary>
    /// Gap between the lower edge of the card and the lower edge of the button.
    /// </summary>
    const float ButtonBottom = 40;
    const float DiscountSize = 128;
    const float DiscountTextSize = 30;

    /// <summary>
    /// Has a radius of 1, so the badge needs a PathBox from -1 to 1 to scale it to its own size.
    /// </summary>
    static readonly SKPath burstPath = CreateBurst(points: 12, outer: 1, inner: 0.8f);

    readonly Shape header = new(CardWidth, HeaderHeight, SKColors.White, Theme.Popups.Radius)
    {
        RoundedCorners = Corners.Top,
    };
    readonly Image icon = new() { Width = IconSize, Height = IconSize };
    readonly Label name = new()
    {
        Size = NameSize,
        Color = Theme.TextColor,
        MaxWidth = InnerWidth,
    };
    readonly Label subName = new()
    {
        Size = Theme.FontSizes.Small,
        Color = Theme.SecondaryTextColor,
        MaxWidth = InnerWidth,
    };
    readonly Label subText = new()
    {
        Size = Theme.FontSizes.Chip,
        Height = Theme.FontSizes.Chip * Theme.FontSizes.LineHeight, // Also without a text, so that all cards are aligned.
        Color = Theme.SecondaryTextColor,
        MaxWidth = InnerWidth,
    };
    readonly Label discount = Text("", DiscountTextSize, SKColors.White);
    readonly IconLabel eventLabel = Pill("clock", Theme.Elements.Session, "");
    /// <summary>
    /// Created in the constructor, because a field initializer can't refer to the discount label
    /// that it contains.
    /// </summary>
    readonly Shape discountBadge;

    /// <param name="middle">Widget between the name and the number of purchases.</param>
    public ShopCard(Component middle)
    {
        SetSize(CardWidth, CardHeight);
        discountBadge = new Shape(DiscountSize, DiscountSize, Theme.AlertColor)
        {
            Path = burstPath,
            PathBox = new(-1, -1, 1, 1),
            Stroke = new(4, SKColors.White),
        }.With(discount);
        discountBadge.Object.EulerAngles = new(0, 0, 10);
        // The lower edge of the header, 371 - 316 = 55 above the center. The name block follows
        // after TextMargin and spans from 27 to -49. The column with the middle widget fills the
        // rest down to the upper edge of the button, so its height and its center both depend on
        // Theme.Buttons.MainHeight. Change the two formulas together.
        const float top = CardHeight / 2 - HeaderHeight;
        this.With(
            new Shape(CardWidth, CardHeight, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] },
            header
                .WithGlow()
                .At(0, CardHeight / 2 - HeaderHeight / 2)
                .With(
                    new Shape(IconShadowWidth, 36, Theme.Night.WithAlpha(0x38)) { IsEllipse = true }.At(
                        0,
                        IconOffsetY - IconSize / 2 - 22
                    ),
                    icon.At(0, -IconOffsetY),
                    Sparkles.CreateStar(44).At(-158, 62),
                    Sparkles.CreateStar(34).At(162, -54),
                    Sparkles.CreateStar(22).At(132, 92)
                ),
            new Column { MainAlign = Align.Start, Gap = 2 }
                .Sized(CardWidth, NameHeight)
                .With(name, subName)
                .At(0, top - TextMargin - NameHeight / 2),
            new Column { Gap = 14 }
                .Sized(
                    CardWidth,
                    top + CardHeight / 2 - ButtonBottom - Theme.Buttons.MainHeight - TextMargin - NameHeight
                )
                .With(middle, subText)
                .At(0, (top - CardHeight / 2 + ButtonBottom + Theme.Buttons.MainHeight - TextMargin - NameHeight) / 2),
            Button.At(0, ButtonBottom - CardHeight / 2 + Theme.Buttons.MainHeight / 2),
            eventLabel.AnchoredInParent(left: BadgeMargin, top: BadgeMargin),
            discountBadge.AnchoredInParent(right: 14, top: 14)
        );
    }

    public BuyButton Button { get; } = new(InnerWidth);

    public void Show(ShopItemData item)
    {
        icon.ApplyIcon(item);
        name.ApplyName(item);
        subName.ApplySubName(item);
        // Adds the minus sign to the rate, so "30%" becomes "-30%". A missing ShopUI or an empty
        // rate gives an empty text, which hides the badge below.
        discount.Text = item.ShopUI is { DiscountRate: { Length: > 0 } rate } ? $"-{rate}" : "";
        eventLabel.Text = item.ShopUI?.EventText ?? "";
        // Visibility follows from the texts, so they have to be set before these lines. Both
        // outcomes are assigned, so a card can be shown again with another offer.
        discountBadge.Object.Active = discount.Text != "";
        eventLabel.Object.Active = eventLabel.Text != "";
        subName.Object.Active = subName.Text != "";
        header.Fill = GetHeaderColor(item);
        ShowPrice(item);
    }

    /// <summary>Updates the price and the number of purchases, which can change while the card is visible.</summary>
    public void ShowPrice(ShopItemData item)
    {
        subText.ApplySubText(item);
        Button.Show(item);
    }

    static Gradient GetHeaderColor(ShopItemData item)
    {
        // The first matching arm wins, so the packages for Money and Free must stay above the
        // general Package arm, which takes the other payment types. Without a ShopUI the value is
        // null and the last arm applies.
        var (from, to) = item.ShopUI?.ShopTabType switch
        {
            ShopTabType.Package when item.PackageBase?.PaymentType == PaymentType.Money => (0xc9a6ff, 0x6a3be0),
            ShopTabType.Package when item.PackageBase?.PaymentType == PaymentType.Free => (0x8fe8ff, 0x2f7de0),
            ShopTabType.Prism => (0xc9a6ff, 0x6a3be0),
            ShopTabType.Special => (0xff9fd0, 0x8a3dff),
            ShopTabType.Package => (0xffd75e, 0xff7f4d),
            ShopTabType.Stamina => (0xa8f0cc, 0x1fae86),
            ShopTabType.Gold => (0xfff0a8, 0xffa02e),
            ShopTabType.Staff => (0xffb8dc, 0xff4f9a),
            ShopTabType.Pvp => (0xffc27a, 0xe0457f),
            _ => (0x8fe8ff, 0x2f7de0),
        };
        return new(160, (0, Theme.Rgb((uint)from)), (1, Theme.Rgb((uint)to)));
    }

    /// <summary>
    /// Returns a closed star with two corners per point. The corners alternate between the outer
    /// and the inner radius, so 12 points give 24 corners that are 15 degrees apart.
    /// </summary>
    static SKPath CreateBurst(int points, float outer, float inner)
    {
        using var edge = new SKPathBuilder();
        edge.AddPoly([.. Enumerable.Range(0, 2 * points).Select(CreateCorner)], close: true);
        return edge.Detach();

        SKPoint CreateCorner(int index)
        {
            // Index 0 is at (0, -outer), the top in Skia's coordinates, where y points down. Index
            // 6 of 24 is at 90 degrees, which gives (outer, 0).
            var (sin, cos) = MathF.SinCos(index * MathF.PI / points);
            float radius = index % 2 == 0 ? outer : inner;
            return new(radius * sin, -radius * cos);
        }
    }
}
