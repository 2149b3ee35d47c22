using Velmora.Data;

namespace Velmora;

/// <summary>Which missions are shown first, and where their short ways lead from.</summary>
public sealed class QuestPopupParam : PopupParam
{
    public PopupTrack? PopupTrack { get; init; }
    public SceneHost? Scene { get; init; }
    public QuestType PopupType { get; init; }

    /// <summary>For the missions of an event.</summary>
    public HXEvent? CurEvent { get; init; }
}
