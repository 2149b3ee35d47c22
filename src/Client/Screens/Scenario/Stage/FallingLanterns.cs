using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Paper lanterns that sink slowly through a talk, swaying, the near ones larger and faster.</summary>
[TemplatePath("Prefabs/Scenario/FallingLanterns")]
sealed class FallingLanterns : Widget
{
    const int Count = 16;
    const float Margin = 90;
    const float Slowest = 50;
    const float Fastest = 120;
    const float Sway = 30;
    const double FadeSeconds = 0.6;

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
        float time = (float)Clock.Time;
        float way = Height + 2 * Margin;
        for (int i = 0; i < Count; i++)
        {
            // Odd steps spread any number of lanterns evenly.
            float near = Share(i * 0.7548777f);
            float pace = Slowest + (Fastest - Slowest) * near;
            float swing = MathF.Sin(time * (0.6f + near / 2) + i * 2);
            int saved = canvas.Save();
            canvas.Translate(
                Box.Left + Share(0.13f + i * 0.618034f) * Width + Sway * swing,
                Box.Top + Share(0.4f + i * 0.5698403f + time * pace / way) * way - Margin
            );
            canvas.RotateDegrees(6 * swing);
            canvas.Scale(0.5f + 0.7f * near);
            PaperLantern.Paper.Draw(canvas, Shade, isLit: true);
            canvas.RestoreToCount(saved);
        }

        static float Share(float value) => value - MathF.Floor(value);
    }

    void Fit() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);
}
