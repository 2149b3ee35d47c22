using Velmora.Data;

namespace Velmora;

/// <summary>Says which missions <see cref="QuestPopup"/> shows at first, and which scene has opened it.</summary>
public sealed class QuestPopupParam : PopupParam
{
    /// <summary>The track of the scene. The popup doesn't use it, because its own popups open inside it.</summary>
    public PopupTrack? PopupTrack { get; init; }
    public SceneHost? Scene { get; init; }
    public QuestType PopupType { get; init; }

    /// <summary>The event whose missions are shown, or null for other missions.</summary>
    public HXEvent? CurEvent { get; init; }
}
