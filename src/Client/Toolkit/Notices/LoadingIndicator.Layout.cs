using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class LoadingIndicator
{
    /// <summary>Drawn above popups, transitions and toasts.</summary>
    internal const int Depth = 9000;
    const float BackgroundSize = 200;
    const float StarSize = 112;
    const float TextOffsetY = 140;
    const float TextWidth = 220;
    const float TextHeight = 48;
    const double FadeSeconds = 0.3;

    readonly Shape message = new Shape(TextWidth, TextHeight, Theme.BadgeStyles.ToastColor, Shape.Round).With(
        Text("", Theme.FontSizes.Tab, SKColors.White).Localized("COMMON_TEXT_CONNECTING")
    );
    ZQ2_Loading_Indicator m_indicator = null!;

    protected override void Build()
    {
        Object.Add<Panel>().Depth = Depth;
        m_indicator = new()
        {
            // Transparent from the start, because the indicator itself only starts in the next frame.
            o_BG = new Shape(BackgroundSize, BackgroundSize, Theme.BadgeStyles.ToastColor.WithAlpha(255), Shape.Round)
            {
                Alpha = 0,
            },
            o_Sprite3 = new Icon("star", StarSize) { Alpha = 0 },
            o_Sprite1 = new Icon("star", StarSize) { Alpha = 0 },
            Col1 = Theme.Pink.WithAlpha(0),
            Col2 = Theme.SecondaryGradient.Stops[0].Color.WithAlpha(0),
            f_ScaleMin1 = 0.3f,
        };
        Object.With(
            m_indicator.o_BG,
            m_indicator.o_Sprite3,
            m_indicator.o_Sprite1,
            m_indicator,
            message.At(0, -TextOffsetY)
        );
        message.Alpha = 0;
    }

    protected override void Started() => message.FadeTo(1, FadeSeconds, m_indicator.f_WaitingTime);
}
