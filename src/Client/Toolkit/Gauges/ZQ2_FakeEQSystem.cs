using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Equalizer whose bars jump to random heights and sink again, as if they reacted to music.</summary>
public class ZQ2_FakeEQSystem : Component
{
    /// <summary>Seconds by which a frame advances the timers, regardless of its real duration.</summary>
    const float TimerStep = 0.01f;
    const int MinHeight = 2;

    float x_CurrentTime;
    float x_baseCurrentTime;

    /// <summary>A bar and its weight. With a weight of 1, it jumps up to 100 units.</summary>
    public readonly record struct c_Spectrum(Widget Sprite, float f_DummyPower);

    public List<c_Spectrum> Spectrums { get; } = [];
    public int i_MaxHeight { get; set; } = 100;
    public int i_Width { get; set; } = 8;

    /// <summary>Seconds between two jumps.</summary>
    public float f_UpdateSpeed { get; set; } = 0.12f;

    /// <summary>Seconds between additional jumps, which only happen while the main timer is running.</summary>
    public float f_BaseUpdateSpeed { get; set; } = 0.06f;

    // A bar has a color between these two, depending on its height.
    public SKColor col_colorLow { get; set; } = SKColors.White;
    public SKColor col_colorHigh { get; set; } = SKColors.White;

    /// <summary>Simulated volume from 0 to 1.</summary>
    public float DummyValue { get; private set; }

    protected override void LateFrame()
    {
        if (x_CurrentTime <= 0)
            Jump(ref x_CurrentTime, f_UpdateSpeed);
        else
        {
            x_CurrentTime -= TimerStep;
            Sink();
            if (x_baseCurrentTime <= 0)
                Jump(ref x_baseCurrentTime, f_BaseUpdateSpeed);
            else
            {
                x_baseCurrentTime -= TimerStep;
                Sink();
            }
        }
        foreach (var (sprite, _) in Spectrums)
            sprite.Color = Blend.Lerp(col_colorLow, col_colorHigh, Math.Clamp(sprite.Height / i_MaxHeight, 0, 1));
    }

    void Jump(ref float timer, float seconds)
    {
        timer = seconds;
        DummyValue = GameRandom.NextFloat();
        foreach (var (sprite, power) in Spectrums)
            sprite.SetSize(i_Width, Math.Min((int)(power * DummyValue * 100), i_MaxHeight));
    }

    void Sink()
    {
        foreach (var (sprite, _) in Spectrums)
            sprite.Height = Math.Max(sprite.Height - 1, MinHeight);
    }
}
