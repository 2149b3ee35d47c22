using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class LoadingIndicator
{
    /// <summary>Over popups, covers and toasts.</summary>
    internal const int Depth = 9000;
    const float Disc = 200;
    const float Star = 112;
    const float WordsDown = 140;
    const float WordsWidth = 220;
    const float WordsHeight = 48;
    const double FadeSeconds = 0.3;

    readonly Shape words = new Shape(WordsWidth, WordsHeight, Theme.Marks.Toast, Shape.Round).With(
        Text("", Theme.Text.Tab, SKColors.White).Localized("COMMON_TEXT_CONNECTING")
    );
    ZQ2_Loading_Indicator m_indicator = null!;

    protected override void Build()
    {
        Object.Add<Panel>().Depth = Depth;
        m_indicator = new()
        {
            o_BG = new Shape(Disc, Disc, Theme.Marks.Toast.WithAlpha(255), Shape.Round),
            o_Sprite3 = new Icon("star", Star),
            o_Sprite1 = new Icon("star", Star),
            Col1 = Theme.Pink.WithAlpha(0),
            Col2 = Theme.Cool.Stops[0].Color.WithAlpha(0),
            f_ScaleMin1 = 0.3f,
        };
        Object.With(
            m_indicator.o_BG,
            m_indicator.o_Sprite3,
            m_indicator.o_Sprite1,
            m_indicator,
            words.At(0, -WordsDown)
        );
        words.Alpha = 0;
    }

    protected override void Started() => words.FadeTo(1, FadeSeconds, m_indicator.f_WaitingTime);
}
