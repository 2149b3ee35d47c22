using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A day of an event that rewards purchases. A check mark shows that its goal is reached, a badge that its rewards can
/// be claimed, and a glow that it is the current day.
/// </summary>
public sealed class ChargeEventSlot : Shape
{
    const float CardWidth = 164;
    const float CardHeight = 176;
    const float CircleSize = 76;

    static readonly Shadow glow = new(0, 20, Theme.Gold) { Spread = 2 };
    static readonly Shadow bottomEdge = new(6, 0, Theme.Rgb(0xe0d9f2));
    static readonly Shadow[] currentShadows = [bottomEdge, glow];
    static readonly Shadow[] otherShadows = [bottomEdge];

    readonly Label dayLabel = Text("", Theme.FontSizes.Input);
    readonly Shape circle = new(CircleSize, CircleSize, Theme.BoxColor, Round);
    readonly Icon icon = new("gift", CircleSize * 0.6f);
    readonly Shape badge = Layout.Badge();

    public ChargeEventSlot(Action<int> clicked)
        : base(CardWidth, CardHeight, SKColors.White, Theme.Cards.Radius)
    {
        this.With(Column(14, dayLabel, circle.With(icon))).WithBadge(badge, 6).OnClick(() => clicked(Day));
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

    public void Show(EventListDayPayment.DayInfo day)
    {
        Day = day.Day;
        dayLabel.Text = "HX_EVENT_ACHARGE_DAY".UiLocalize(day.Day);
        bool isReached = day.Status != RewardStatus.Open;
        circle.Fill = isReached ? Theme.SuccessColor : Theme.BoxColor;
        icon.Name = isReached ? "check" : "gift";
        icon.Color = isReached ? SKColors.White : Theme.Controls.CheckboxBorderColor;
        badge.Object.Active = day.Status == RewardStatus.Earned;
    }
}
