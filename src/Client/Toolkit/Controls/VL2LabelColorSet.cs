using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Named sets of colors for labels and images, for example one for each element or state.</summary>
public class VL2LabelColorSet : Component
{
    /// <summary>
    /// The available sets, by default those of the theme. If several have the same name, the first one is used.
    /// </summary>
    public ColorSet[] colorPalette { get; set; } = Theme.ColorSets.Default;

    /// <summary>Colors of a label. Those for a gradient, an outline or a shadow are only used if it has one.</summary>
    public sealed record ColorSet(string Name, SKColor ColorTint)
    {
        public SKColor Outline8 { get; init; } = SKColors.Black;
        public SKColor Shadow { get; init; } = SKColors.Black;
        public SKColor GradientTop { get; init; } = SKColors.White;
        public SKColor GradientBottom { get; init; } = SKColors.White;
    }

    /// <summary>
    /// Applies a set to a label. Returns false, and changes nothing, if there is no set of this name.
    /// </summary>
    public bool ApplyColorSet(Label target, string name)
    {
        if (Find(name) is not { } set)
            return false;
        target.Color = set.ColorTint;
        if (target.Gradient != null)
            target.Gradient = (set.GradientTop, set.GradientBottom);
        if (target.Outline is { } outline)
            target.Outline = outline with { Color = set.Outline8 };
        if (target.Shadow is { } shadow)
            target.Shadow = shadow with { Color = set.Shadow };
        return true;
    }

    /// <summary>
    /// Applies the main color of a set to a widget. Returns false, and changes nothing, if there is no set of this
    /// name.
    /// </summary>
    public bool ApplyColorSet(Widget target, string name)
    {
        if (Find(name) is not { } set)
            return false;
        target.Color = set.ColorTint;
        return true;
    }

    /// <summary>
    /// Sets the current value of a tween to the main color of a set. Returns false, and changes nothing, if there is
    /// no set of this name.
    /// </summary>
    public bool ApplyColorSet(ColorTween target, string name)
    {
        if (Find(name) is not { } set)
            return false;
        target.Value = set.ColorTint;
        return true;
    }

    ColorSet? Find(string name) => Array.Find(colorPalette, set => set.Name == name);
}
