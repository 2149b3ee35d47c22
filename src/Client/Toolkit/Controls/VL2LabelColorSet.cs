using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Colours by name, for labels and pictures that tell an element or a state.</summary>
public class VL2LabelColorSet : Component
{
    /// <summary>
    /// Those of the theme, unless a layout brings its own. Of two with the same name the first counts.
    /// </summary>
    public ColorSet[] colorPalette { get; set; } = Theme.ColorSets.Default;

    /// <summary>The colours of one name. Which of them count depends on the label's look.</summary>
    public sealed record ColorSet(string Name, SKColor ColorTint)
    {
        public SKColor Outline8 { get; init; } = SKColors.Black;
        public SKColor Shadow { get; init; } = SKColors.Black;
        public SKColor GradientTop { get; init; } = SKColors.White;
        public SKColor GradientBottom { get; init; } = SKColors.White;
    }

    /// <summary>False, and no change, for an unknown name.</summary>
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

    public bool ApplyColorSet(Widget target, string name)
    {
        if (Find(name) is not { } set)
            return false;
        target.Color = set.ColorTint;
        return true;
    }

    /// <summary>Where a tween colours the widget, it starts from there.</summary>
    public bool ApplyColorSet(ColorTween target, string name)
    {
        if (Find(name) is not { } set)
            return false;
        target.Value = set.ColorTint;
        return true;
    }

    ColorSet? Find(string name) => Array.Find(colorPalette, set => set.Name == name);
}
