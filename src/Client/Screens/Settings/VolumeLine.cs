/*
 * Lays out an icon, a name, a volume slider and a switch in one line, and keeps the slider's
 * colours in step with the switch. Show sets both values, while ShowSwitch changes only the on
 * state and leaves the volume as it is.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Something to hear, with a slider and a switch. While it is off, its slider is grey.</summary>
sealed class VolumeLine : Row
{
    const float NameWidth = 230;
    const float SliderWidth = 476;
    const float SliderGap = 32;
    const float Height_ = 100;

    static readonly SKColor mute = Theme.Rgb(0xcfc6e6);

    readonly Shape fill;
    readonly Shape thumb;

    /// <summary>
    /// The property initializers have already created Slider and Switch when this body runs, so it
    /// can keep the slider's fill and thumb for recolouring. A part of another type than Shape
    /// would make the cast throw.
    /// </summary>
    public VolumeLine(string icon, SKColor color, string name)
    {
        (fill, thumb) = ((Shape)Slider.Fill!, (Shape)Slider.Thumb!);
        Gap = 22;
        Height = Height_;
        this.With(
            Tile(icon, color),
            new Label(name)
            {
                Size = Theme.Text.Body,
                Color = Theme.Ink,
                Align = TextAlign.Left,
                Width = NameWidth,
                Overflow = Overflow.Shrink,
            },
            Slider,
            new Widget().Sized(SliderGap - 22, 0),
            Switch.Object.Need<Widget>()
        );
    }

    public Slider Slider { get; } = Velmora.Layout.Slider(SliderWidth);
    public VL2Checkbox Switch { get; } = Velmora.Layout.Switch();

    public void Show(float volume, bool on)
    {
        Slider.Set(volume, tell: false);
        ShowSwitch(on);
    }

    public void ShowSwitch(bool on)
    {
        Switch.SetCheck(on);
        fill.Fill = on ? Theme.Progress : mute;
        thumb.Stroke = new(Theme.Controls.SliderKnobRing, on ? Theme.Pink : mute);
    }
}
