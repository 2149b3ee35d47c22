using Orrik.Host;

namespace Velmora;

/// <summary>A component that specifies where a film is shown.</summary>
public abstract class VL2VideoApplier : Component;

/// <summary>Shows a film in a widget.</summary>
public sealed class VL2VideoApplyToWidget : VL2VideoApplier
{
    public Image? TargetTexture { get; set; }
}
