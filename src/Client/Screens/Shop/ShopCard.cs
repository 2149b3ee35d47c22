using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Something on sale as a tall card: its picture in bright light, what it is, and the button that buys it.
/// </summary>
public sealed class ShopCard : Widget
{
    public const float CardWidth = 460;
    public const float CardHeight = 742;

    const float PictureHeight = 316;
    const float IconSize = 232;
    const float IconDown = 8;
    const float GroundWidth = 320;
    const float Inner = CardWidth - 68;
    const float Corner = 24;
    const float NameSize = 36;
    const float BurstSize = 128;
    const float BurstText = 30;

    static readonly SKPath burst = BurstOf(points: 12, outer: 1, inner: 0.8f);

    readonly Shape light = new(CardWidth, PictureHeight, SKColors.White, Theme.Popups.Radius) { Rounded = Corners.Top };
    readonly Image icon = new() { Width = IconSize, Height = IconSize };
    readonly Label name = new()
    {
        Size = NameSize,
        Color = Theme.Ink,
        MaxWidth = Inner,
    };
    readonly Label subName = new()
    {
        Size = Theme.Text.Small,
        Color = Theme.SoftInk,
        MaxWidth = Inner,
    };
    readonly Label subText = new()
    {
        Size = Theme.Text.Chip,
        Color = Theme.SoftInk,
        MaxWidth = Inner,
    };
    readonly Label discount = Text("", BurstText, SKColors.White);
    readonly Mark news = Pill("clock", Theme.Elements.Session, "");
    readonly Shape bargain;

    /// <param name="middle">Stands between what it is and how many there are.</param>
    public ShopCard(Component middle)
    {
        SetSize(CardWidth, CardHeight);
        bargain = new Shape(BurstSize, BurstSize, Theme.Alert)
        {
            Path = burst,
            PathBox = new(-1, -1, 1, 1),
            Stroke = new(4, SKColors.White),
        }.With(discount);
        bargain.Object.Angles = new(0, 0, 10);
        const float top = CardHeight / 2 - PictureHeight;
        this.With(
            new Shape(CardWidth, CardHeight, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] },
            light
                .Lit()
                .At(0, CardHeight / 2 - PictureHeight / 2)
                .With(
                    new Shape(GroundWidth, 36, Theme.Night.WithAlpha(0x38)) { Oval = true }.At(
                        0,
                        IconDown - IconSize / 2 - 22
                    ),
                    icon.At(0, -IconDown),
                    Sparkles.One(44).At(-158, 62),
                    Sparkles.One(34).At(162, -54),
                    Sparkles.One(22).At(132, 92)
                ),
            new Column { Gap = 14 }
                .Sized(CardWidth, top + CardHeight / 2 - Theme.Buttons.MainHeight - 60)
                .With(Column(2, name, subName), middle, subText)
                .At(0, (top - CardHeight / 2 + Theme.Buttons.MainHeight + 36) / 2),
            Button.At(0, -CardHeight / 2 + 40 + Theme.Buttons.MainHeight / 2),
            news.Inside(left: Corner, top: Corner),
            bargain.Inside(right: 14, top: 14)
        );
    }

    public BuyButton Button { get; } = new(Inner);

    public void Show(ShopItemData item)
    {
        icon.ApplyIcon(item);
        name.ApplyName(item);
        subName.ApplySubName(item);
        discount.Text = item.ShopUI is { DiscountRate: { Length: > 0 } rate } ? $"-{rate}" : "";
        news.Text = item.ShopUI?.EventText ?? "";
        (bargain.Object.Active, news.Object.Active, subName.Object.Active) = (
            discount.Text != "",
            news.Text != "",
            subName.Text != ""
        );
        light.Fill = LightOf(item);
        ShowPrice(item);
    }

    /// <summary>What changes while it is on sale.</summary>
    public void ShowPrice(ShopItemData item)
    {
        subText.ApplySubText(item);
        subText.Object.Active = subText.Text != "";
        Button.Show(item);
    }

    static Gradient LightOf(ShopItemData item)
    {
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

    static SKPath BurstOf(int points, float outer, float inner)
    {
        using var edge = new SKPathBuilder();
        edge.AddPoly(
            [
                .. Enumerable
                    .Range(0, 2 * points)
                    .Select(i =>
                    {
                        var (sin, cos) = MathF.SinCos(i * MathF.PI / points);
                        float reach = i % 2 == 0 ? outer : inner;
                        return new SKPoint(reach * sin, -reach * cos);
                    }),
            ],
            close: true
        );
        return edge.Detach();
    }
}
