using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Paper lanterns that sink slowly through a talk, swaying, the near ones larger and faster.</summary>
[TemplatePath("Prefabs/Scenario/FallingLanterns")]
sealed class FallingLanterns : Widget
{
    const int Count = 16;
    const float Margin = 90, Slowest = 50, Fastest = 120, Sway = 30;
    const double FadeSeconds = 0.6;

    static readonly SKPath body = SKPath.ParseSvgPathData("M-22 -30 H22 C34 -12 34 12 22 30 H-22 C-34 12 -34 -12 -22 -30 Z"), caps = SKPath.ParseSvgPathData("M-15 -36 H15 V-29 H-15 Z M-15 29 H15 V36 H-15 Z M-1.5 36 H1.5 V56 H-1.5 Z");
    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKShader light = SKShader.CreateRadialGradient(default, 70, [Theme.Rgb(0xffd98a, 0xc0), Theme.Rgb(0xff9a3c, 0)], SKShaderTileMode.Clamp);

    protected override void Build()
    {
        Touchable = false;
        Fit();
        var panel = Object.Add<Panel>();
        (panel.Depth, panel.Alpha) = (ScenarioLayer.Instances, 0);
    }

    protected override void Started() => this.FadeTo(1, FadeSeconds);
    protected override void LateFrame() => Fit();

    protected override void Paint(SKCanvas canvas)
    {
        float time = (float)Clock.Time, way = Height + 2 * Margin;
        for (int i = 0; i < Count; i++)
        {
            // Odd steps spread any number of lanterns evenly.
            float near = Share(i * 0.618034f), pace = Slowest + (Fastest - Slowest) * near, swing = MathF.Sin(time * (0.6f + near / 2) + i * 2);
            int saved = canvas.Save();
            canvas.Translate(Box.Left + Share(0.13f + i * 0.7548777f) * Width + Sway * swing, Box.Top + Share(0.4f + i * 0.5698403f + time * pace / way) * way - Margin);
            canvas.RotateDegrees(6 * swing);
            canvas.Scale(0.5f + 0.7f * near);
            paint.Shader = light;
            paint.Color = Shade;
            canvas.DrawCircle(0, 0, 70, paint);
            paint.Shader = null;
            Fill(canvas, body, Theme.Rgb(0xffb84a));
            Fill(canvas, caps, Theme.Rgb(0x8a3a4a));
            canvas.RestoreToCount(saved);
        }

        static float Share(float value) => value - MathF.Floor(value);
    }

    void Fill(SKCanvas canvas, SKPath path, SKColor color)
    {
        paint.Color = color.WithAlpha(Shade.Alpha);
        canvas.DrawPath(path, paint);
    }

    void Fit() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);
}
