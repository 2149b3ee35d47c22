using Orrik.Host;
using SkiaSharp;
using static Velmora.InGameLayout;
using static Velmora.Layout;

namespace Velmora;

partial class UIInGame_HP
{
    const float BarLeft = 78, BarWidth = 362, BarMiddle = -56, BarHeight = 16;
    static readonly SKColor ShadowColorUp = Theme.Rgb(0xd9ffe9), ShadowColorDown = Theme.Bad;

    Bar hpGauge = null!, hpShadow = null!;
    Label hpText = null!, hpTextMax = null!;
    Icon hpMaxSprite = null!;

    protected override void Build() => Object.With(InGamePanel(464, 80).From(1308, 28).With(
        new Icon("heart", 40, Theme.Rgb(0xff6fae)).At(40, -40),
        hpMaxSprite = new Icon("star", 18, SKColors.White).At(40, -38),
        hpText = Number(Theme.Text.Input, SKColors.White).At(BarLeft, -25),
        hpTextMax = Number(Theme.Text.Input, Theme.White(0xa6), Pivot.Right).At(BarLeft + BarWidth, -25),
        hpShadow = Gauge(BarWidth, BarHeight, Theme.White(0x2e), SKColors.White, 1).At(BarLeft + BarWidth / 2, BarMiddle),
        hpGauge = Gauge(BarWidth, BarHeight, SKColors.Transparent, new Gradient(90, (0, Theme.Rgb(0x7df0b4)), (1, Theme.Good)), 1).At(BarLeft + BarWidth / 2, BarMiddle)));
}
