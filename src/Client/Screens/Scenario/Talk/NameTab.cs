using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The name of a character in a dialogue. It has the color of her element while she speaks, and is gray otherwise.
/// </summary>
sealed class NameTab : Row
{
    const float TabHeight = 76;
    const float MinWidth = 250;
    const float PaddingSide = 40;
    const float BorderWidth = 7;
    const float TextSize = 38;
    const float IconSize = 34;
    const float IconGap = 14;

    static readonly SKColor inactiveColor = Theme.Rgb(0xcfc6e6);
    static readonly SKColor inactiveTextColor = Theme.Rgb(0x6f6594);

    readonly Shape background = new(0, 0, SKColors.White, Shape.Round)
    {
        Shadows = [new(0, 0, SKColors.White) { Spread = BorderWidth }],
    };
    readonly Icon icon = new("", IconSize);
    readonly Label name = Text("", TextSize);
    ElementType? element;

    public NameTab()
    {
        Height = TabHeight;
        Gap = IconGap;
        BackgroundWidget = background;
        this.With(icon, name);
    }

    /// <summary>The color of the character's element.</summary>
    public SKColor ElementColor => (element ?? ElementType.EL_NONE).GetColor();

    /// <param name="starElement">The element of a star, or null for other characters.</param>
    public void Show(string characterName, ElementType? starElement)
    {
        name.Text = characterName;
        element = starElement;
        icon.Name = starElement?.GetIcon() ?? "";
        SetSpeaking(true);
    }

    public void SetSpeaking(bool isSpeaking)
    {
        icon.SetActive(isSpeaking && element != null);
        background.Color = isSpeaking ? ElementColor : inactiveColor;
        name.Color = icon.Color = isSpeaking
            ? Contrast.GetTextColor(ElementColor, Contrast.MinLargeTextRatio)
            : inactiveTextColor;
        float iconWidth = element == null ? 0 : IconSize + IconGap;
        Width = Math.Max(MinWidth, name.TextSize.Width + 2 * PaddingSide + iconWidth);
    }
}
