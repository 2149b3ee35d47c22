using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A speech bubble with an icon that sways gently.</summary>
public sealed class SpeechBubble : Shape
{
    const float Size = 150;
    const float IconSize = 72;
    const float SwayDegrees = 8;
    const double PeriodSeconds = 1.6;

    static readonly SKPath outline = SKPath.ParseSvgPathData(
        "M50 4 C80 4 97 20 97 42 C97 64 80 80 50 80 C44 80 38 79 33 78 L12 96 L17 69 C8 62 3 53 3 42 C3 20 20 4 50 4 Z"
    );

    public SpeechBubble(string icon, SKColor color)
    {
        SetSize(Size, Size);
        Path = outline;
        PathBox = SKRect.Create(100, 100);
        Shadows = [new(10, 16, Theme.Night.WithAlpha(0x60))];
        this.With(new Icon(icon, IconSize, color).At(0, Size * 0.08f));
    }

    protected override void Frame() =>
        Object.EulerAngles = new(
            0,
            0,
            SwayDegrees / 2 * MathF.Sin((float)(Clock.UnscaledTime / PeriodSeconds * Math.Tau))
        );
}
