using Orrik.Host;

namespace Velmora;

/// <summary>A notice on a layout, with a button that hides it.</summary>
public sealed class PanelCollector : Component
{
    public SceneObject? popup { get; set; }
    public Label? contentLabel { get; set; }

    public void ClosePopup() => popup?.Active = false;
}
