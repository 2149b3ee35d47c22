using Orrik.Host;

namespace Velmora;

/// <summary>Names a place for a film's picture.</summary>
public abstract class VL2VideoApplier : Component;

/// <summary>The picture goes into this widget.</summary>
public sealed class VL2VideoApplyToWidget : VL2VideoApplier
{
    public Image? TargetTexture { get; set; }
}
