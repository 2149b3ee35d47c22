using Orrik.Foundation;

namespace Velmora;

/// <summary>Lets the player choose the region that she belongs to. The way back never leads to it.</summary>
[Scene(GameDefine.ENUM_SCENE_SECTOR_SELECT)]
public sealed class SectorSelectScene : PlaceholderScene;
