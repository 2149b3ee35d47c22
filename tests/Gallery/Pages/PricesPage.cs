using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>Prices in all currencies. The player can't pay some of them.</summary>
sealed class PricesPage : Page
{
    readonly SampleGame game = new();

    protected override void Build()
    {
        (PaymentType Type, int Cost)[] prices =
        [
            (PaymentType.Cash, 450),
            (PaymentType.Cash, 99_999),
            (PaymentType.ChargedCash, 200),
            (PaymentType.Gold, 3_000),
            (PaymentType.PeakPoint, 800),
            (PaymentType.Free, 0),
            (PaymentType.Mileage, 300),
        ];
        PackageBase package = new() { PaymentType = PaymentType.Cash, Cost = 30 };
        var closed = new PaymentComponent();
        closed.UpdatePaymentInfo(package, new() { DayOfWeek = "NNNNNNN" });
        Object.With(
            new NightSky(),
            Row(
                80,
                Card(420, 700, [.. prices.Select(static price => Show(new(), price.Type, price.Cost)), closed]),
                Column(
                    Theme.Gap,
                    [
                        .. prices.Select(static price =>
                        {
                            var button = new BuyButton(380);
                            Show(button.Payment, price.Type, price.Cost);
                            return button;
                        }),
                    ]
                )
            )
        );

        static PaymentComponent Show(PaymentComponent shown, PaymentType type, int cost)
        {
            shown.UpdatePaymentInfo(type, cost);
            return shown;
        }
    }

    protected override void Destroyed() => game.Dispose();
}

/// <summary>
/// Three offers of the shop: one without limits, one that isn't sold today, and one that is sold out. Above them are
/// tabs that consist of a separate widget for each state.
/// </summary>
sealed class OffersPage : Page
{
    readonly SampleGame game = new();

    protected override void Build()
    {
        ShopTabView[] tabs =
        [
            .. Enumerable
                .Range(0, 3)
                .Select(static _ => new ShopTabView
                {
                    Activate = Button("Selected", Theme.Buttons.Primary).Object,
                    Deactivate = Button("Other").Object,
                }),
        ];
        foreach (var (i, tab) in tabs.Index())
        {
            tab.Init(ShopTabType.Prism + i);
            tab.ApplyTab(ShopTabType.Stamina);
            tab.Object.Add<Row>();
            tab.Object.With(tab.Activate!.Get<Widget>()!, tab.Deactivate!.Get<Widget>()!);
        }
        ShopItemData unlimited = CreateOffer(411);
        ShopItemData closed = CreateOffer(411);
        ShopItemData soldOut = CreateOffer(412);
        unlimited.PackageCycleBase = null;
        closed.PackageCycleBase = new() { DayOfWeek = "NNNNNNN" };
        soldOut.UserPackageCycleRecord = new() { LimitCount = 1, Count = 1 };
        Object.With(
            new NightSky(),
            Column(
                Theme.Gap,
                Row(Theme.Gap, tabs),
                Row(
                    Theme.Gap,
                    [
                        .. new[] { unlimited, closed, soldOut }.Select(static offer =>
                        {
                            var slot = new ShopItemSlotN();
                            slot.SetData(offer);
                            return slot;
                        }),
                    ]
                )
            )
        );
    }

    protected override void Destroyed() => game.Dispose();

    ShopItemData CreateOffer(int package) => game.Player.ShopManager.CreateShopItemData(package)!;
}
