using Orrik.Host;

namespace Velmora;

/// <summary>The gift for a first purchase.</summary>
public sealed class FirstChargeEventPopupParam : PopupParam
{
    /// <summary>Null when it couldn't be fetched.</summary>
    public Texture? BackgroundTexture { get; init; }

    /// <summary>The gift was taken.</summary>
    public Action? EventStatusChangeListener { get; init; }
}
