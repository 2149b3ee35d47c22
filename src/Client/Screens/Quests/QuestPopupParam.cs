using Velmora.Data;

namespace Velmora;

/// <summary>Says which missions <see cref="QuestPopup"/> shows at first, and which scene has opened it.</summary>
public sealed class QuestPopupParam : PopupParam
{
    public PopupTrack? PopupTrack { get; init; }
    public SceneHost? Scene { get; init; }
    public QuestType PopupType { get; init; }

    /// <summary>The event whose missions are shown, or null for other missions.</summary>
    public HXEvent? CurEvent { get; init; }
}
