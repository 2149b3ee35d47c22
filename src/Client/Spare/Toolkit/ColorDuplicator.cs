using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Takes over the colour of another widget: when it is shown, or all the time.</summary>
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

/// <summary>Tints the widget on its object with a colour that a clip moves.</summary>
public class HostColorAnimation : Component
{
    SKColor originalColor;

    public SKColor m_RGBA { get; set; } = SKColors.White;
    public bool m_IsActivated { get; set; } = true;

    protected override void Created() => originalColor = Object.Get<Widget>()?.Color ?? SKColors.White;

    protected override void LateFrame() => Object.Get<Widget>()?.Color = m_IsActivated ? m_RGBA : originalColor;
}

/// <summary>The same for a material, and with it for all that wears it. It keeps the last colour.</summary>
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
