using Orrik.Host;

namespace Velmora;

/// <summary>A notice in a layout, which the player can close with a button.</summary>
public sealed class PanelCollector : Component
{
    public SceneObject? popup { get; set; }
    public Label? contentLabel { get; set; }

    public void ClosePopup() => popup?.Active = false;
}
