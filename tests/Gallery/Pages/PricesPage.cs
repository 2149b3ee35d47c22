using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>Prices that the player can pay, and others.</summary>
sealed class PricesPage : Page
{
    readonly SampleWorld world = new();

    protected override void Build()
    {
        (PaymentType Type, int Cost)[] prices =
        [
            (PaymentType.Cash, 450), (PaymentType.Cash, 99_999), (PaymentType.ChargedCash, 200), (PaymentType.Gold, 3_000), (PaymentType.PeakPoint, 800), (PaymentType.Free, 0), (PaymentType.Mileage, 300),
        ];
        PackageBase package = new() { PaymentType = PaymentType.Cash, Cost = 30 };
        var closed = new PaymentComponent();
        closed.UpdatePaymentInfo(package, new() { DayOfWeek = "NNNNNNN" });
        Object.With(new NightSky(), Row(80,
            Card(420, 700, [.. prices.Select(static price => Show(new(), price.Type, price.Cost)), closed]),
            Column(Theme.Gap, [.. prices.Select(static price =>
            {
                var button = new BuyButton(380);
                Show(button.Payment, price.Type, price.Cost);
                return button;
            })])));

        static PaymentComponent Show(PaymentComponent shown, PaymentType type, int cost)
        {
            shown.UpdatePaymentInfo(type, cost);
            return shown;
        }
    }

    protected override void Destroyed() => world.Dispose();
}
