/*
 * Paints a fixed number of lit lanterns whose places follow from the clock, their index and the
 * widget's size, so no state is kept between frames. LateFrame refits the widget to the window,
 * and Paint spreads the lanterns over that size. LanternBody.Draw makes the drawing itself.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Paper lanterns that sway and fall slowly behind a dialogue. Close ones are larger and faster.</summary>
[TemplatePath("Prefabs/Scenario/FallingLanterns")]
sealed class FallingLanterns : Widget
{
    const int Count = 16;
    /// <summary>
    /// Has to exceed the largest glow, just under 70 * 1.2 = 84 units, so that a lantern is out of
    /// sight when it jumps from the bottom back to the top.
    /// </summary>
    const float Margin = 90;
    const float MinSpeed = 50;
    const float MaxSpeed = 120;
    const float SwayDistance = 30;
    const double FadeSeconds = 0.6;

    protected override void Build()
    {
        IsTouchable = false;
        FitToWindow();
        var panel = Object.Add<Panel>();
        panel.Depth = ScenarioLayer.Objects;
        panel.Alpha = 0;
    }

    protected override void Started() => this.FadeTo(1, FadeSeconds);

    protected override void LateFrame() => FitToWindow();

    protected override void Paint(SKCanvas canvas)
    {
        float time = (float)Clock.Time;
        float distance = Height + 2 * Margin;
        for (int i = 0; i < Count; i++)
        {
            // The fractional parts of multiples of an irrational number are distributed evenly, whatever the number of
            // lanterns.
            float closeness = GetFraction(i * 0.7548777f);
            // For i = 1 the closeness is about 0.755, which gives a speed of 103 and a scale of
            // 1.03.
            float speed = MinSpeed + (MaxSpeed - MinSpeed) * closeness;
            float swing = MathF.Sin(time * (0.6f + closeness / 2) + i * 2);
            int saveCount = canvas.Save();
            canvas.Translate(
                PaintBounds.Left + GetFraction(0.13f + i * 0.618034f) * Width + SwayDistance * swing,
                PaintBounds.Top + GetFraction(0.4f + i * 0.5698403f + time * speed / distance) * distance - Margin
            );
            // Rotating after the translation tilts each lantern around its own center.
            canvas.RotateDegrees(6 * swing);
            canvas.Scale(0.5f + 0.7f * closeness);
            PaperLantern.LanternBody.Draw(canvas, PaintColor, isLit: true);
            canvas.RestoreToCount(saveCount);
        }

        static float GetFraction(float value) => value - MathF.Floor(value);
    }

    void FitToWindow() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);
}
