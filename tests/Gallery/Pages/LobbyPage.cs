using Orrik.Foundation;

namespace Velmora.Gallery;

/// <summary>Where the player comes to after the title.</summary>
sealed class LobbyPage() : ScenePage(GameDefine.ENUM_SCENE_MAIN);
