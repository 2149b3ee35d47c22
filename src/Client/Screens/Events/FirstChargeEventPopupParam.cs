using Orrik.Host;

namespace Velmora;

/// <summary>Parameters of the popup with the rewards for the first purchase.</summary>
public sealed class FirstChargeEventPopupParam : PopupParam
{
    /// <summary>The background image, or null if it could not be downloaded.</summary>
    public Texture? BackgroundTexture { get; init; }

    /// <summary>Called after the player has claimed the rewards.</summary>
    public Action? EventStatusChangeListener { get; init; }
}
