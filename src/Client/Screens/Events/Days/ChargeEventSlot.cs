using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A day of purchases: its number, a tick once its goal was reached, a badge while its gifts wait, and a glow under
/// today's.
/// </summary>
public sealed class ChargeEventSlot : Shape
{
    const float CardWidth = 164;
    const float CardHeight = 176;
    const float MarkSize = 76;

    static readonly Shadow glow = new(0, 20, Theme.Gold) { Spread = 2 };
    static readonly Shadow ground = new(6, 0, Theme.Rgb(0xe0d9f2));

    readonly Label number = Text("", Theme.Text.Input);
    readonly Shape mark = new(MarkSize, MarkSize, Theme.Box, Round);
    readonly Icon sign = new("gift", MarkSize * 0.6f);
    readonly Shape badge = Layout.Badge();

    public ChargeEventSlot(Action<int> clicked)
        : base(CardWidth, CardHeight, SKColors.White, Theme.Cards.Radius)
    {
        this.With(Column(14, number, mark.With(sign))).Badged(badge, 6).Then(() => clicked(Day));
        IsCurrent = false;
    }

    public int Day { get; private set; }
    public bool IsSelected
    {
        set => Stroke = value ? new(6, Theme.Pink) : default;
    }
    public bool IsCurrent
    {
        set => Shadows = value ? currentShadows : otherShadows;
    }

    static readonly Shadow[] currentShadows = [ground, glow];
    static readonly Shadow[] otherShadows = [ground];

    public void Show(EventListDayPayment.DayInfo shown)
    {
        Day = shown.Day;
        number.Text = "HX_EVENT_ACHARGE_DAY".UiLocalize(shown.Day);
        bool isReached = shown.Status != PaymentDays.Open;
        (mark.Fill, sign.Name, sign.Color) = isReached
            ? (Theme.Good, "check", SKColors.White)
            : (Theme.Box, "gift", Theme.Controls.CheckLine);
        badge.Object.Active = shown.Status == PaymentDays.Earned;
    }
}
