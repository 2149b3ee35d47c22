/*
 * Lays out the controls for one type of sound and displays the state it is given. It stores no
 * setting and plays nothing: SoundSettingPopup listens to Slider and Switch, and calls Show or
 * ShowSwitch to display the result.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A row with the volume slider and the switch of a type of sound. The slider is gray while the sound is off.
/// </summary>
sealed class VolumeRow : Row
{
    const float NameWidth = 230;
    const float SliderWidth = 476;
    const float SliderGap = 32;
    const float PartGap = 22;
    const float RowHeight = 100;

    static readonly SKColor mutedColor = Theme.Rgb(0xcfc6e6);

    readonly Shape fill;
    readonly Shape thumb;

    public VolumeRow(string icon, SKColor color, string name)
    {
        // Slider exists here because property initializers run before the constructor body.
        // ShowSwitch recolours these two shapes later.
        fill = (Shape)Slider.Fill!;
        thumb = (Shape)Slider.Thumb!;
        Gap = PartGap;
        Height = RowHeight;
        this.With(
            IconTile(icon, color),
            new Label(name)
            {
                Size = Theme.FontSizes.Body,
                Color = Theme.TextColor,
                Align = TextAlign.Left,
                Width = NameWidth,
                Overflow = Overflow.Shrink,
            },
            Slider,
            new Widget().Sized(SliderGap - PartGap, 0),
            Switch.Object.GetOrAdd<Widget>()
        );
    }

    public Slider Slider { get; } = Velmora.Layout.Slider(SliderWidth);
    public VL2Checkbox Switch { get; } = Velmora.Layout.Switch();

    public void Show(float volume, bool on)
    {
        // Displays the volume without a notification, because this is a stored value and not a
        // change by the player.
        Slider.Set(volume, notify: false);
        ShowSwitch(on);
    }

    /// <summary>
    /// Changes only the display. The popup relies on this to show the hit sounds as off on wireless
    /// output while the player's own setting stays on.
    /// </summary>
    public void ShowSwitch(bool on)
    {
        Switch.SetCheck(on);
        fill.Fill = on ? Theme.ProgressGradient : mutedColor;
        thumb.Stroke = new(Theme.Controls.SliderKnobBorderWidth, on ? Theme.Pink : mutedColor);
    }
}
