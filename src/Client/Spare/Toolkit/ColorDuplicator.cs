using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Copies the color of another widget, either when the component is enabled or in every frame.</summary>
public class ColorDuplicator : Component
{
    public Widget? referenceWidget { get; set; }
    public bool onLateUpdate { get; set; }

    public void Duplicate()
    {
        if (referenceWidget != null)
            Object.Get<Widget>()?.Color = referenceWidget.Color;
    }

    protected override void Enabled() => Duplicate();

    protected override void LateFrame()
    {
        if (onLateUpdate)
            Duplicate();
        else
            IsEnabled = false;
    }
}

/// <summary>Tints the widget on its object with an animated color.</summary>
public class HostColorAnimation : Component
{
    SKColor originalColor;

    public SKColor m_RGBA { get; set; } = SKColors.White;
    public bool m_IsActivated { get; set; } = true;

    protected override void Created() => originalColor = Object.Get<Widget>()?.Color ?? SKColors.White;

    protected override void LateFrame() => Object.Get<Widget>()?.Color = m_IsActivated ? m_RGBA : originalColor;
}

/// <summary>
/// Tints a material with an animated color, and thus all effects that use it. Afterwards, the material keeps the last
/// color.
/// </summary>
public class HostColorAnimationShared : Component
{
    public required EffectMaterial Material { get; set; }
    public SKColor m_RGBA { get; set; } = SKColors.White;
    public bool m_AnimationFlag { get; set; }

    public void ResetColor() => Material.Color = SKColors.White;

    protected override void Created() => ResetColor();

    protected override void LateFrame()
    {
        if (m_AnimationFlag)
            Material.Color = m_RGBA;
    }
}
